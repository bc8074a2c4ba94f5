namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A part that takes on, little by little, the colour with which it is painted.</summary>
public sealed class IOColourChange : IOTapTarget
{
    /// <summary>The picture that takes on the colour.</summary>
    [Own] public SpriteRenderer sp = null!;

    /// <summary>How much of the way to the new colour a second brings.</summary>
    public float perSecond = 0.2f;

    /// <summary>The colours in which the next planes have it, in turn, after the one in which it is drawn.</summary>
    public List<Tint> nextColours = [];

    Tint cl;
    float incTime;

    public Tint Colour => sp.tint;

    public override void Init()
    {
        base.Init();
        id = ID.COLORABLE;
        ResetColour();
    }

    /// <summary>For a plane that comes out of the works: no two in a row look alike.</summary>
    public void Paint(int numberOfPlane)
    {
        if (numberOfPlane % (nextColours.Count + 1) is > 0 and var number) sp.tint = nextColours[number - 1];
        ResetColour();
    }

    /// <summary>The next colour comes over the one that it has now.</summary>
    public void ResetColour() => (cl, incTime) = (sp.tint, 0);

    public Steps ColourChange(Tint target)
    {
        while (true)
        {
            sp.tint = Tint.Lerp(cl, target with { A = cl.A }, Math.Min(1, incTime));
            if (incTime >= 1) yield break;
            incTime += perSecond * Stage.TickSeconds;
            yield return Wait.Frame;
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithColour(sp.tint);

    public override void FromJSON(JsonNode? node)
    {
        sp.tint = node.Colour(sp.tint);
        ResetColour();
    }
}
