namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A measuring bar. Whoever is put before it, young or old, gets a reading by chance.</summary>
public sealed class IOWeightBar : IEWall, IStartsAnew
{
    const float BeforeBar = 0.3f, ToTheLeft = 0.33f;

    /// <summary>The pictures of all readings.</summary>
    public List<Sprite> sprites = [];

    /// <summary>The sound of each reading.</summary>
    [SoundKey] public List<string> RandomSounds = [];

    /// <summary>How high people stand there.</summary>
    [Place] public float localY;

    /// <summary>Shows the reading.</summary>
    [Own] public SpriteRenderer mainSprite = null!;

    Link<IObject> child;
    [Own] Animator? animator;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.HEIGHT_MEASUREMENT;
        animator = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing.IsCharacter && thing.id is ID.CHARACTER or ID.BABY_CHARACTER;

    public override bool Accepts(IObject thing) => child.Value == null;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing) => iSystem.Audio.PlayOneShot(RandomSounds.ElementAtOrDefault(Measure(thing)));

    public override void PutBack(IObject thing) => Measure(thing);

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is not IObject someone || someone != child.Value) return;
        child = null;
        (someone.LocalRotation, someone.LocalScale) = (0, someone.OwnSize);
        animator?.Enabled = true;
        animator?.PlayIfItHas("anim0");
    }

    /// <summary>Has them stand there, and gives the number of the reading: -1 when there is none.</summary>
    int Measure(IObject someone)
    {
        Log.Info("OnHandle WeightBar");
        child = someone;
        someone.SetParent(this);
        var feet = someone.PositionAfterSettingBottom(Node.ToWorld(new(0, localY, 0)).Y);
        someone.MoveTo(new(Node.Position.X - ToTheLeft, feet.Y, Node.Position.Z - BeforeBar));
        animator?.Enabled = false;
        if (sprites.Count == 0) return -1;
        int reading = Stage.Random.Next(sprites.Count);
        mainSprite.sprite = sprites[reading];
        return reading;
    }
}
