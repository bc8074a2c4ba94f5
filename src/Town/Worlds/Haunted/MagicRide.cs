using Wuvi.Characters;
using Wuvi.Kit.Holders;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Haunted;

/// <summary>Takes people for a ride that ends in the drawer. Its clip "anim1" is the ride, and says when.</summary>
public abstract class MagicRide : IEGroundSurface, IRunsUntilStopped
{
    const float SecondsHome = 1.2f, SizeAtHome = 0.25f, InFrontOfAll = -40;

    /// <summary>Whoever a finger lets go with the feet this far before it steps onto it.</summary>
    const float Step = 1.2f;

    /// <summary>What riders move with; left out, the ride itself.</summary>
    [Own] public Node? charHolder;

    readonly Links<CharacterBehaviour> riders = new();

    /// <summary>Its clips are "anim1" and "anim0"; left out, its own.</summary>
    protected abstract Animator? Player { get; }

    /// <summary>The last one who got on.</summary>
    protected CharacterBehaviour? Rider => riders.LastOrDefault();

    /// <summary>Nobody stays on it.</summary>
    public override bool IsHolder => false;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    /// <summary>One ride at a time.</summary>
    public override bool Accepts(IObject thing) => !riders.Any() && base.Accepts(thing);

    /// <summary>It says no to pets.</summary>
    public override bool SeemsToTake(IObject thing) => thing.WantsToJoinIn(this);

    public override float LowestFootOf(IObject thing) => thing.HeldAt != null ? Bottom - Step : Bottom;

    protected override void Receive(IObject thing)
    {
        var someone = (CharacterBehaviour)thing;
        base.Receive(someone);
        riders.Add(someone);
        someone.EnableTouchCollider(false);
        Run(SetOut(someone));
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is CharacterBehaviour someone) riders.Remove(someone);
        base.OnChildRemoved(child);
    }

    /// <summary>
    /// For the clip's event at the end of the ride, when they are out of sight. They come back through the view and into the drawer's
    /// button, so that a child sees where they are.
    /// </summary>
    public void DropCharacterOnPallet()
    {
        foreach (var someone in riders.ToList()) Run(FlyHome(someone));
        Player?.Play("anim0");
    }

    /// <summary>Nobody is left in the air when the room is left.</summary>
    void IRunsUntilStopped.Stop()
    {
        foreach (var someone in riders.ToList())
        {
            someone.EnableTouchCollider(true);
            this.LetFallBefore(someone);
        }
        Player?.Play("anim0");
    }

    protected virtual void Begin(CharacterBehaviour someone) { }

    Steps FlyHome(Link<CharacterBehaviour> rider)
    {
        var someone = rider.Value!;
        if (iSystem.gameplay.palette is { toggleButton: { Node.ActiveInTree: true } button })
        {
            var (camera, gone) = (iSystem.Camera, someone.Node.GetBelow<SpriteRenderer>()!.SeenBounds.Centre);
            var (centre, edge) = (camera.Node.Position.AsVector2(), camera.Size / 2 + someone.MainCollider.Bounds.Size / 2);
            var start = Vector2.Clamp(gone - centre, -edge, edge);
            someone.Node.SetParent(Node);
            try
            {
                yield return Wait.For(IObject.Tween(Stage.TickSeconds / SecondsHome, progress =>
                {
                    var goal = camera.ViewToWorld(button.CentreInView) - camera.Node.Position.AsVector2();
                    var way = Vector2.Lerp(start * (1 - progress), goal, progress * progress);
                    if (rider.Value is not { } flying) return;
                    flying.Node.Position = new(camera.Node.Position.AsVector2() + way, InFrontOfAll);
                    flying.Node.Flourish.Stretch = Vector2.One * float.Lerp(1, SizeAtHome, progress * progress);
                }));
            }
            finally
            {
                rider.Value?.Node.Flourish = Pose.Rest;
            }
        }
        if (rider.Value is not { } back) yield break;
        riders.Remove(back);
        Log.Info($"setting char back{back.Name}");
        back.EnableTouchCollider(true);
        new List<Palette.PaletteObject> { back }.SendHome();
    }

    /// <summary>As soon as they stand on it.</summary>
    Steps SetOut(Link<CharacterBehaviour> rider)
    {
        while (rider.Value is { IsMoving: true }) yield return Wait.Frame;
        if (rider.Value is not { } someone || someone.Parent != this) yield break;
        if (charHolder != null) someone.Node.SetParent(charHolder);
        Begin(someone);
        Player?.Restart("anim1");
    }
}
