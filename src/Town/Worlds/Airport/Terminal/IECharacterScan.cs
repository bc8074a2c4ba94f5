namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A gate that looks at one person at a time. Its clips are "anim0", at rest, and "anim1", with somebody in it.</summary>
public sealed class IECharacterScan : IEntity
{
    /// <summary>Where the person in it stands; a third number is the depth.</summary>
    [Place] public Vector3 holdPoint;

    /// <summary>Heard when somebody steps in.</summary>
    [SoundKey] public string? scanSound;

    [Own] Animator? animator;
    [Own] AudioSource voice = null!;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public bool IsOccupied => Node.HeldObjects().Exists(someone => someone.IsCharacter);

    public override void Init()
    {
        id = ID.CHARACTER_SCAN_MACHINE;
        animator = Get<Animator>();
        voice = Node.Add<AudioSource>();
    }

    public override bool Suits(IObject thing) => thing.IsCharacter;

    public override bool Accepts(IObject thing) => !IsOccupied;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        iSystem.Audio.PlayOn(voice, scanSound, endlessly: false);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        animator?.Restart("anim1");
        thing.MoveTo(holdPoint - new Vector3(0, thing.FinalBox.Bottom, 0), isLocal: true);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        animator?.Play("anim0");
        voice.Stop();
    }
}
