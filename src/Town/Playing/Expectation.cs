namespace Wuvi.Playing;

/// <summary>What a script expects of one thing. Each check throws when it is not so, and says what is so instead.</summary>
public sealed class Expectation(Playtime town, string name)
{
    const float Hair = 0.02f;

    IEntity Thing => town.Find<IEntity>(name);

    int State => town.Find<IOSimpleTap>(name).CurrentState;

    string Whereabouts => WhereIs(Thing);

    Vector2 Foot => FootOf(Thing);

    /// <summary>Such as "it is loose at" and a place.</summary>
    public static string WhereIs(IEntity thing) => thing switch
    {
        IOSimple { IsAway: true } => "it is away",
        IObject { IsSelected: true } => $"it is held at {FootOf(thing)}",
        { Parent: { } holder } => $"it is with {holder.Node} at {FootOf(thing)}",
        _ => $"it is loose at {FootOf(thing)}",
    };

    static Vector2 FootOf(IEntity thing) => SceneLayout.ToDrawing(new((thing.Left + thing.Right) / 2, thing.Bottom));

    public Expectation In(string holder) => Check(Thing.Parent == town.Find<IEntity>(holder), $"in {holder}", Whereabouts);

    /// <summary>Held by the surface, and standing on its upper edge.</summary>
    public Expectation On(string surface) =>
        In(surface).Check(Math.Abs(Thing.Bottom - town.Find<IEntity>(surface).Top) < Hair, $"standing on {surface}", Whereabouts);

    public Expectation OnTheFloor() =>
        Check(Thing.Parent == null && Thing.Bottom < Thing.OwnFloor.Top + Hair, "on the floor", Whereabouts);

    /// <summary>The middle of its lower edge, to within two drawing units.</summary>
    public Expectation At(float x, float y) => Check(Vector2.Distance(Foot, new(x, y)) < 2, $"at {x}, {y}", Whereabouts);

    public Expectation InState(int state) => Check(State == state, $"in state {state}", $"it is in state {State}");

    public Expectation IsOpen() => InState(1);

    public Expectation IsShut() => InState(0);

    public Expectation Shows(string layer) => Check(IsDrawn($"{name}/{layer}"), $"showing {layer}", "it does not");

    public Expectation Hides(string layer) => Check(!IsDrawn($"{name}/{layer}"), $"hiding {layer}", "it shows it");

    public Expectation IsWithinReach() =>
        Check(town.TryReach((IObject)Thing, toCarry: true) != null, "within reach", "no finger gets at it");

    public Expectation IsShutAway() => Check(!((IObject)Thing).TouchCollider.IsLive, "shut away", "it can be touched");

    /// <summary>The first animator at or below it is in that clip.</summary>
    public Expectation Plays(string clip) => Is(town.Find<Animator>(name).CurrentClip, clip, "playing");

    /// <summary>The first label at or below it.</summary>
    public Expectation Reads(string text) => Is(town.Find<Label>(name).text, text, "reading");

    /// <summary>The tint of the first sprite at or below it: "#RRGGBB", or with alpha.</summary>
    public Expectation HasColour(string colour) =>
        Is(town.Find<SpriteRenderer>(name).tint.ToHex(), Tint.Parse(colour)?.ToHex() ?? colour, "coloured");

    /// <summary>No thing of that name is in play: it was used up, thrown away or taken out of the scene.</summary>
    public Expectation IsGone() =>
        Check(town.Stage.Content.Files.All(AssetKind.Template).Any(file => file.Name == name), "gone", "no template has that name")
            .Check(town.HowMany(name) == 0, "gone", "it is still there");

    Expectation Is(string? found, string expected, string what) =>
        Check(found == expected, $"{what} \"{expected}\"", $"it is {what} \"{found}\"");

    bool IsDrawn(string part)
    {
        for (var node = town.Node(part); node != null; node = node.Parent)
            if (!node.ActiveSelf || !node.Visible || node.Pose.Alpha == 0) return false;
        return true;
    }

    Expectation Check(bool isSo, string expected, string instead) =>
        isSo ? this : throw new PlayException($"{name} should be {expected}, but {instead}");
}
