namespace Wuvi.Core.Entities;

/// <summary>The look of one object while it is in water: a colour below the line, and foam along it.</summary>
public sealed class WaterData(IObject owner)
{
    const float FoamNearer = 0.0005f;

    [Own] readonly IObject thing = owner;

    /// <summary>Gathered anew in each tick, for a swimmer takes things and lets them go.</summary>
    [Own] readonly List<SpriteRenderer> spriteRenderersList = [];

    Link<Node> foam;
    Tint? tint;

    /// <summary>The height of the water around it; none while it is dry.</summary>
    public float? Line { get; private set; }

    public void Begin(Tint colour, Node? ownFoam)
    {
        End();
        (tint, foam) = (colour, ownFoam);
    }

    public void End()
    {
        Dry();
        foam.Value?.Destroy();
        (tint, foam, Line) = (null, null, null);
    }

    /// <summary>What lies below that height in the world is wet. Asked for in every tick; out of water it does nothing.</summary>
    public void SetWaterHeight(float line)
    {
        if (tint is not { } colour) return;
        Line = line;
        Dry();
        Wet(thing.Node, line, colour);
        if (foam.Value is not { } band) return;
        band.Visible = thing.ReachesBelow(line) && line < thing.Top;
        band.Position = new(thing.MainCollider.Bounds.Centre.X, line, thing.Position.Z - FoamNearer);
        band.LocalScale = new(thing.Width / band.Get<SpriteRenderer>()!.sprite!.Bounds.Size.X, 1);
    }

    /// <summary>The water around it has another colour now.</summary>
    public void SetWaterColor(Tint colour)
    {
        if (tint != null) tint = colour;
    }

    void Wet(Node node, float line, Tint colour)
    {
        if (node.Get<SpriteRenderer>() is { } part)
        {
            (part.WaterLine, part.waterTint) = (line, colour);
            spriteRenderersList.Add(part);
        }
        for (int i = 0; i < node.Children.Count; i++) Wet(node.Children[i], line, colour);
    }

    void Dry()
    {
        foreach (var part in spriteRenderersList) part.WaterLine = null;
        spriteRenderersList.Clear();
    }
}
