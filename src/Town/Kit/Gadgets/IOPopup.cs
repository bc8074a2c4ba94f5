namespace Wuvi.Kit.Gadgets;

/// <summary>A surprise: a tap turns it into one of its things.</summary>
public sealed class IOPopup : IOWrapping
{
    const float PopSeconds = 0.15f, LeastSecondsToBeSeen = 0.6f;

    /// <summary>What it may turn into.</summary>
    public List<Template> objects = [];

    /// <summary>Heard when it pops.</summary>
    [SoundKey] public string? popSound;

    double arrival;

    public override void Init()
    {
        base.Init();
        arrival = Stage.Time;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // The tap that has taken it out of its box is not meant for it.
        if (IsOpened || IsAway || Stage.Time - arrival < LeastSecondsToBeSeen) return false;
        iSystem.Audio.PlayOneShot(popSound);
        Get<Animator>()?.PlayIfItHas("pop");
        Unwrap(objects.GetRandomElement(), PopSeconds);
        return false;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (objects.Count == 0) check.Mistake(nameof(objects), "it has nothing to turn into");
    }
}
