using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A small robot that carries whatever is put on it, also into a lift and up to another floor. A tap gives it its next colour.
/// </summary>
public sealed class Robot_LoadScene : IOSimple
{
    const int Places = 5;

    /// <summary>Where a thing stands on it. Others come beside that one, where there is room.</summary>
    [Place] public Vector3 movePoint;

    /// <summary>The parts that change their colour.</summary>
    [Own] public List<SpriteRenderer> spriteRenderers = [];

    /// <summary>The colours that its parts take, in their order.</summary>
    public Tint[] colors = [];

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    int currentIndex;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.PATH_FOLLOW_ROBOT;
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND, ID.CHAIR, ID.TRASH, ID.BASKET, ID.DUSTBIN, ID.BALL_STAND);
        onReleaseFilter.AddInteractors(ID.PORTAL);
        ShowColour();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        currentIndex = (currentIndex + 1) % colors.Length;
        ShowColour();
        iSystem.Audio.PlayOneShot(tapSound);
        Get<Animator>()?.RestartIfItHas("tapped");
        return true;
    }

    public override bool Accepts(IObject thing) => true;

    /// <summary>A finger puts down beside it what only touches it.</summary>
    public override bool IsReachedBy(IObject thing) => base.IsReachedBy(thing) && (thing.HeldAt == null || thing.IsAimedAt(this));

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        thing.MoveTo(SeatOf(thing), isLocal: true);
        // By their exact size, for a drink is lost behind a case that is hardly larger.
        Holding.Spread([.. Node.HeldObjects().OrderByDescending(load => load.Width * load.Height)], movePoint.Z);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this, placesToo: true);
        node["colour"] = currentIndex;
        return node;
    }

    /// <summary>What it carried has its place on it again, wherever the robot is now.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Number("colour") is >= 0 and var colour && colour < colors.Length) currentIndex = (int)colour;
        ShowColour();
        this.RestoreChildren(node, thing => thing.SetParent(this));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (colors.Length == 0) check.Mistake(nameof(colors), "it needs at least one colour");
    }

    void ShowColour()
    {
        foreach (var part in spriteRenderers) part.tint = colors[currentIndex];
    }

    Vector3 SeatOf(IObject thing)
    {
        var box = thing.FinalBox;
        var others = Node.HeldObjects().FindAll(other => other != thing);
        float middle = Position.X + movePoint.X - box.Centre.X;
        float x = others.Count == 0 ? middle : thing.Beside(this, middle);
        return new(x - Position.X, movePoint.Y - box.Bottom, movePoint.Z);
    }
}
