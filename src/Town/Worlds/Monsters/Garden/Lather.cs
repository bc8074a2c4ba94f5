namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>Foam on somebody's fur. It goes along with them and melts after a while.</summary>
public sealed class Lather : Renderer, IUpdates, IStartsAnew
{
    const int MostDabs = 160;
    const float Swelling = 0.15f, Melting = 0.25f, Life = 9;

    /// <summary>The picture of one dab of foam.</summary>
    public Sprite sprite = null!;

    /// <summary>The smallest and the largest dab.</summary>
    public Vector2 size = new(0.6f, 1.2f);

    readonly List<(Vector2 Place, float Size, int BornAt)> dabs = new(MostDabs);

    public int Count => dabs.Count;

    public override IEnumerable<Sprite> Sprites => [sprite];

    /// <summary>Where there is some, in the world.</summary>
    public IEnumerable<Vector2> Places => dabs.Select(dab => Node.ToWorld(new(dab.Place, 0)).AsVector2());

    public void Dab(Vector2 place)
    {
        if (dabs.Count == MostDabs) dabs.RemoveAt(0);
        dabs.Add((Node.ToLocal(new(place, 0)).AsVector2(), float.Lerp(size.X, size.Y, Stage.Glitter.NextSingle()), Stage.Frame));
    }

    public void Update()
    {
        while (dabs.Count > 0 && AgeOf(dabs[0].BornAt) >= Life) dabs.RemoveAt(0);
    }

    protected override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        foreach (var (place, full, bornAt) in dabs)
        {
            float age = AgeOf(bornAt), grown = Math.Clamp(Math.Min(age / Swelling, (Life - age) / (Melting * Life)), 0, 1);
            picture.Stamp(sprite, Matrix3x2.CreateScale(full * grown) * Matrix3x2.CreateTranslation(place) * world, tint.Faded(alpha));
        }
    }

    float AgeOf(int bornAt) => (Stage.Frame - bornAt) * Stage.TickSeconds;
}
