using Wuvi.Characters;
using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Sewing;

/// <summary>
/// A sewing machine. It sews when somebody has come to it and there is thread in it, or at a tap when there is only thread.
/// </summary>
public class Sewing_Machine : IOSimple
{
    const float SecondsOfSewing = 2, SecondsOfPride = 0.5f;

    /// <summary>Whoever is smaller, as a share of an adult, would be hidden by the table.</summary>
    const float SeesOverTable = 0.85f;

    /// <summary>Where the thread sits, and where the garment comes out.</summary>
    [Own] public Node thread_slot = null!, cloth_slot = null!;

    /// <summary>Where the one who sews has the feet; a third number is the depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>The same for whoever is small, on a step.</summary>
    [Place] public Vector3 stepPoint;

    /// <summary>Plays "anim1" while it sews, else "anim0".</summary>
    [Own] public Animator? anim;

    /// <summary>Puffs when the garment is there.</summary>
    [Own] public Particles? poof;

    /// <summary>One garment for each colour of thread.</summary>
    public List<Template> clothes = [];

    /// <summary>What somebody at the machine does while it sews.</summary>
    public string characterAnimationString = "";

    /// <summary>Heard while it sews.</summary>
    public AudioObject? gamesound;

    [Own] AudioSource audioSc = null!;

    Link<Thread_Balls> thread;
    Link<CharacterBehaviour> childCharacter;
    TimedTask? sewing;

    public CharacterBehaviour? ChildCharacter => childCharacter;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    bool IsSewing => sewing is { IsRunning: true };

    public override void Init()
    {
        (isStatic, id) = (true, ID.SEWING_MACHINE);
        anim ??= Get<Animator>();
        audioSc = Node.Add<AudioSource>();
    }

    public override bool Suits(IObject thing) => thing is Thread_Balls || thing.IsGrownCharacter;

    /// <summary>A ball that was left in it comes back to where it was, and would be sewn again for ever.</summary>
    public override bool Accepts(IObject thing) =>
        thing is Thread_Balls ? thread.Value == null && !thing.IsComingBack : ChildCharacter == null;

    protected override void Receive(IObject thing)
    {
        if (thing is Thread_Balls ball)
        {
            thread = ball;
            Place(ball, thread_slot, Vector3.Zero);
            return;
        }
        var tailor = (CharacterBehaviour)thing;
        childCharacter = tailor;
        Place(tailor, Node, tailor.Rig.Height < SeesOverTable ? stepPoint : restPoint);
    }

    public void OnIObjectPlaced(IObject placed)
    {
        // The next ball may come while the last garment is still being admired.
        if (IsSewing) this.WaitUntilAndInvoke(() => !IsSewing, () => OnIObjectPlaced(placed));
        else if (thread.Value is { } ball && ChildCharacter is { } tailor)
        {
            sewing = Run(SewedCloth(ball));
            tailor.SetCharacterAnimation(characterAnimationString, -1);
        }
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsSewing || thread.Value is not { } ball)
        {
            Squash();
            return base.OnTap(point, pointerId);
        }
        sewing = Run(SewedCloth(ball));
        return true;
    }

    /// <summary>The garment appears in the moment in which the thread is gone, so that no save finds both or neither.</summary>
    public Steps SewedCloth(Link<Thread_Balls> ball)
    {
        try
        {
            if (anim != null) MiniGameSound();
            anim?.Play("anim1");
            Log.Info("Making Clothes");
            yield return Wait.Seconds(SecondsOfSewing);
            if (ball.Value is not { } used || thread.Value != used) yield break;
            poof?.Burst(8);
            if (clothes.ElementAtOrDefault(used.colornumber) is { } garment) this.LetFallBefore(this.Produce(garment, cloth_slot.Position));
            thread = null;
            used.OnDump();
            yield return Wait.Seconds(SecondsOfPride);
        }
        finally
        {
            if (!IsDestroyed)
            {
                anim?.Play("anim0");
                audioSc.Stop();
                ChildCharacter?.SetCharacterAnimation("", 0);
            }
        }
    }

    public void MiniGameSound()
    {
        audioSc.Stop();
        if (iSystem.Audio.GetAudioClip(gamesound?.Key) is { } clip) audioSc.Play(clip, gamesound!.volume, gamesound.loop);
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == ChildCharacter)
        {
            Log.Info("Character Detached");
            ChildCharacter!.SetCharacterAnimation("", 0);
            childCharacter = null;
        }
        else if (child == thread.Value)
        {
            Log.Info("Thread Detached");
            thread = null;
        }
        else return;
        ((IObject)child).LocalScaleLerped = Vector2.One;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(thread.Value);
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    void Place(IObject thing, Node slot, Vector3 place)
    {
        thing.SetParent(this, slot);
        thing.MoveTo(place, new LerpFunction(Easing.Linear, 0.1f) { OnFinish = OnIObjectPlaced }, isLocal: true);
    }
}
