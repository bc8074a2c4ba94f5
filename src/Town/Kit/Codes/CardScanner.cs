namespace Wuvi.Kit.Codes;

/// <summary>
/// A scanner with a door: a card opens that for a while, which a display counts down. What is behind it can be reached only then.
/// </summary>
public class CardScanner : IOTapTarget, ICardReader, IShuts, IPuzzleLock, IStartsAnew
{
    const float SecondsUntilSlotsFollow = 1, ClosingSeconds = 1;

    /// <summary>The compartments behind the door.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>For how many seconds the door stays open.</summary>
    public int openTime = 10;

    /// <summary>Counts the seconds down for which the door stays open.</summary>
    [Own] public Label? count;

    /// <summary>None, or two lights: the first shines while the door is shut, the second while it is open.</summary>
    [Own] public Node[] indicators = [];

    /// <summary>The number that a special card must have.</summary>
    public int scannerNumber;

    /// <summary>Heard at a scan, when something else that it guards is opened, and when the door has shut.</summary>
    [SoundKey] public string? cardscanningsound, success_sound, door_sound;

    [Own] protected Animator? animator;

    TimedTask? cycle;
    int? followed;

    /// <summary>1 while the door is open.</summary>
    public int states { get; protected set; }

    bool IShuts.IsShut => states == 0;

    public override void Init()
    {
        (id, isStatic, animator) = (ID.CARDSCANEER, true, Get<Animator>());
        animator?.Play("anim2");
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        ShowLight(0);
    }

    /// <summary>A card that is let go over it lies below it, and not before what it has opened.</summary>
    public override bool Obstructs(IObject thing) => thing is Card && !thing.ReachesBelow(FootBelow(thing));

    protected override void SendAway(IObject thing) => OwnFloor.LetFall(thing, FootBelow(thing));

    /// <summary>The compartments follow the door a second later, when its clip has got that far.</summary>
    public override void IUpdate()
    {
        if (states != followed) Follow(states == 1);
        base.IUpdate();
    }

    /// <summary>A card reports a scan with 1. While the door is on its way or open, that only beeps.</summary>
    public virtual void StateChanged(int state)
    {
        iSystem.Audio.PlayOneShot(cardscanningsound);
        if (state == 1 && cycle is { IsRunning: true }) return;
        RunAnew(ref cycle, OpenForAWhile());
    }

    void ICardReader.ReadCard() => StateChanged(1);

    void IPuzzleLock.Solve() => StateChanged(1);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (indicators.Length is not (0 or 2)) check.Mistake(nameof(indicators), "it has two lights or none");
    }

    float FootBelow(IObject card) => OwnFloor.Top - card.Height;

    void Follow(bool isOpen)
    {
        followed = states;
        LateExec(() => slots.ForEach(slot => slot.Get<Compartment>()!.SetOpen(isOpen)), Wait.Seconds(SecondsUntilSlotsFollow));
    }

    /// <summary>With a card that it reads behind the door, nobody could open that again.</summary>
    void GiveCardsBack()
    {
        foreach (var card in slots.SelectMany(slot => slot.GetAllBelow<Card>()).Where(card => card.onReleaseFilter.IsMatch(id)).ToList())
            this.LetFallBefore(card);
    }

    void ShowLight(int lit) => indicators.ShowOnly(lit);

    Steps OpenForAWhile()
    {
        states = 1;
        animator?.Play("anim1");
        ShowLight(1);
        for (int seconds = openTime - 1; seconds >= 0; seconds--)
        {
            count?.Number = seconds;
            yield return Wait.Seconds(1);
        }
        GiveCardsBack();
        states = 0;
        animator?.Play("anim0");
        count?.text = "";
        ShowLight(0);
        yield return Wait.Seconds(ClosingSeconds);
        iSystem.Audio.PlayOneShot(door_sound);
        animator?.Play("anim2");
    }
}
