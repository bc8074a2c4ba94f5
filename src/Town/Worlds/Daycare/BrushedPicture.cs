namespace Wuvi.Worlds.Daycare;

/// <summary>
/// A picture that is uncovered dab by dab: first where the brush goes, then all around, as the paint spreads. It costs no draw call.
/// </summary>
public sealed class BrushedPicture : Renderer
{
    const float Spacing = 0.42f, Radius = 0.36f, Reach = 0.5f;

    /// <summary>How late the last dab begins, and how long each takes to grow; together they end before 1.</summary>
    const float LastBegins = 0.8f, Growth = 0.18f;

    const int Corners = 12;

    static readonly Vector2[] Circle =
        [.. Enumerable.Range(0, Corners).Select(i => MathF.SinCos(MathF.Tau * i / Corners)).Select(way => new Vector2(way.Cos, way.Sin))];

    readonly List<(Vector2 At, float Begins)> dabs = [];
    Sprite? picture;

    /// <summary>From 0, when nothing of it is seen, to 1, when all is.</summary>
    public float Threshold { get; set; }

    public override IEnumerable<Sprite> Sprites => picture == null ? [] : [picture];

    /// <summary>Begins a new picture; none leaves the paper blank. The paint spreads from that place in the world.</summary>
    public void Begin(Sprite? sprite, Vector2 from = default)
    {
        (picture, Threshold) = (sprite, 0);
        dabs.Clear();
        if (sprite == null) return;
        var ink = sprite.Bounds;
        from = Vector2.Clamp(Node.ToLocal(new(from, 0)).AsVector2(), ink.Min, ink.Max);
        int row = 0;
        for (float y = ink.Bottom; y < ink.Top + Spacing; y += Spacing * 0.87f, row++)
            for (float x = ink.Left - row % 2 * Spacing / 2; x < ink.Right + Spacing; x += Spacing)
            {
                var at = new Vector2(x, y);
                float way = Vector2.Distance(at, from) / ink.Size.Length(), chance = Stage.Glitter.NextSingle();
                dabs.Add((at, Math.Min(1, way * 0.85f + chance * 0.15f) * LastBegins));
            }
    }

    /// <summary>The brush is there, in the world: what lies under it is uncovered now.</summary>
    public void Dab(Vector2 tip)
    {
        var at = Node.ToLocal(new(tip, 0)).AsVector2();
        for (int i = 0; i < dabs.Count; i++)
            if (Vector2.Distance(dabs[i].At, at) < Reach && dabs[i].Begins > Threshold) dabs[i] = (dabs[i].At, Threshold);
    }

    protected override void Draw(Picture view, in Matrix3x2 world, float alpha)
    {
        if (picture == null) return;
        if (Threshold >= 1)
        {
            view.Stamp(picture, world, tint.Faded(alpha), BeginCuts(view));
            return;
        }
        foreach (var (at, begins) in dabs)
        {
            float size = Radius * Math.Min(1, (Threshold - begins) / Growth);
            if (size <= 0) continue;
            int firstCut = BeginCuts(view);
            for (int i = 0; i < Corners; i++)
                view.KeepLeftOf(Vector2.Transform(at + size * Circle[i], world),
                    Vector2.Transform(at + size * Circle[(i + 1) % Corners], world));
            view.Stamp(picture, world, tint.Faded(alpha), firstCut);
        }
    }
}
