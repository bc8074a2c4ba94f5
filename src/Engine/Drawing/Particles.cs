namespace Wuvi.Engine.Drawing;

/// <summary>Lets small sprites rise, fall and fade. Once let go they stay in the world when the emitter moves on.</summary>
public sealed class Particles : Renderer, IUpdates
{
    /// <summary>What each particle looks like.</summary>
    public Sprite? sprite;

    /// <summary>Whether new ones come; a clip's "emit" sets it.</summary>
    public bool playing;

    /// <summary>How many new particles come in a second.</summary>
    public float rate = 4;

    /// <summary>How many seconds a particle lives.</summary>
    public float life = 1.5f;

    /// <summary>Their way in a second.</summary>
    [Span] public Vector2 velocity = new(0, 0.8f);

    /// <summary>How far the velocity may differ, to either side.</summary>
    [Span] public Vector2 spread;

    /// <summary>How far from the emitter they may begin, to either side: as wide as a shower's head.</summary>
    [Span] public Vector2 area;

    /// <summary>What a second adds to their speed downwards.</summary>
    [Span] public float gravity;

    /// <summary>Their scale at birth and at death.</summary>
    public Vector2 size = Vector2.One;

    /// <summary>The most degrees a second by which each turns.</summary>
    public float spin;

    readonly List<Particle> living = [];
    float owed = 1;

    readonly record struct Particle(Vector2 Start, Vector2 Velocity, float Spin, int BornAt);

    public int Count => living.Count;

    public override IEnumerable<Sprite> Sprites => sprite == null ? [] : [sprite];

    public void Emit(Vector2 at)
    {
        var own = velocity + spread * new Vector2(EitherWay(), EitherWay());
        if (area != default) at += area * new Vector2(EitherWay(), EitherWay());
        living.Add(new(at, Vector2.TransformNormal(own, Node.World), spin * EitherWay(), Stage.Frame));
    }

    /// <summary>Lets go of <paramref name="count"/> particles at once, from where the emitter is.</summary>
    public void Burst(int count)
    {
        while (count-- > 0) Emit(Node.DrawnInWorld.Translation);
    }

    /// <summary>Makes room for so many new ones a second, so that letting them go allocates nothing.</summary>
    public void ReserveFor(float perSecond) => living.EnsureCapacity((int)(perSecond * life) + 2);

    public void Clear() => living.Clear();

    public void Update()
    {
        while (living.Count > 0 && AgeOf(living[0]) >= life) living.RemoveAt(0);
        if (!playing) owed = 1;
        else
            for (owed += rate * Stage.TickSeconds; owed >= 1; owed--) Emit(Node.DrawnInWorld.Translation);
    }

    protected override void Awake() => ReserveFor(rate);

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        if (sprite == null || living.Count == 0) return;
        int firstCut = BeginCuts(picture);
        foreach (var particle in living)
        {
            float age = AgeOf(particle), lived = age / life;
            var at = particle.Start + particle.Velocity * age - Vector2.UnitY * (gravity * age * age / 2);
            float fade = Math.Clamp(Math.Min(lived / 0.12f, (1 - lived) / 0.35f), 0, 1);
            var place = Pose.Compose(new(float.Lerp(size.X, size.Y, lived)), particle.Spin * age, at);
            picture.Stamp(sprite, place, tint.Faded(alpha * fade), firstCut);
        }
    }

    float EitherWay() => 2 * Stage.Glitter.NextSingle() - 1;

    float AgeOf(in Particle particle) => (Stage.Frame - particle.BornAt) * Stage.TickSeconds;
}
