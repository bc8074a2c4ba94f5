namespace Wuvi.Worlds.Snow;

/// <summary>A ramp across a lane. In each race the first board that comes to it hops, and every rider does a trick.</summary>
public sealed class StuntPlace_SSA : IOTapTarget
{
    const float Speed = 5;

    /// <summary>The top of a hop; only its height counts.</summary>
    [Place] public Vector3 jumpHeight;

    /// <summary>The clip that a rider plays for the trick.</summary>
    public string StuntAnimName = "";

    /// <summary>Heard when a board takes off.</summary>
    [SoundKey] public string? hopSound;

    /// <summary>A race has begun, and nobody has hopped here yet.</summary>
    public bool stunt { get; set; }

    public override void IUpdate()
    {
        foreach (var board in iSystem.Node.All<SkateBoard_SSA>())
        {
            // The board itself counts, without its rider, who reaches over the lane behind.
            bool isHere = !board.IsSelected && board.TouchCollider.Bounds.Overlaps(MainCollider.Bounds);
            bool wasHere = board.Ramp.Value == this;
            if (isHere != wasHere) board.Ramp = isHere ? this : null;
            if (!isHere || wasHere) continue;
            DoStunt(board);
            if (board.Start != null) board.DoTrick(StuntAnimName);
        }
        base.IUpdate();
    }

    public void DoStunt(SkateBoard_SSA board)
    {
        if (!stunt) return;
        stunt = false;
        iSystem.Audio.PlayOneShot(hopSound);
        Run(Stunt(board));
    }

    /// <summary>The board goes on meanwhile, so this is an arc.</summary>
    Steps Stunt(SkateBoard_SSA board)
    {
        float ground = board.Position.Y, height = Math.Max(0, Node.ToWorld(jumpHeight).Y - ground);
        return IObject.Tween(Stage.TickSeconds * Speed / (2 * Math.Max(height, 0.1f)),
            progress => board.Position = board.Position.SetY(ground + 4 * height * progress * (1 - progress)));
    }
}
