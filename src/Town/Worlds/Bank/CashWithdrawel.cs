namespace Wuvi.Worlds.Bank;

/// <summary>
/// The cash machine. A tap opens its slots, each of which gives one note; the next tap counts only when all have been pulled.
/// Its own clips are "anim0" (idle) and "anim1" (at work).
/// </summary>
public sealed class CashWithdrawel : IOSimpleTap, IStartsAnew
{
    const float SecondsOfRattling = 2, SecondsToPull = 0.2f;

    /// <summary>The slots, hidden until they have something to give.</summary>
    [Own] public List<Limited_instantiation> instantiate_objects = [];

    /// <summary>One for each slot: "anim1" opens it, "anim0" shuts it.</summary>
    [Own] public List<Animator> animators = [];

    /// <summary>Heard while it counts the notes out.</summary>
    [SoundKey] public string? atmSound;

    public override void Init()
    {
        base.Init();
        foreach (var slot in instantiate_objects) slot.Node.Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (CurrentState != 0)
        {
            ShowRefusal();
            return true;
        }
        iSystem.Audio.PlayOneShot(atmSound);
        Run(Dispense());
        return base.OnTap(point, pointerId);
    }

    /// <summary>Each visit finds it idle, whatever was saved.</summary>
    public override void FromJSON(JsonNode? node) { }

    /// <summary>Shuts a slot whose note has been pulled, and after the last one is ready again.</summary>
    public Steps InstantiateDisable(Limited_instantiation slot)
    {
        int place = instantiate_objects.IndexOf(slot);
        yield return Wait.Seconds(SecondsToPull);
        instantiate_objects[place].Node.Show(false);
        animators[place].Play("anim0");
        if (!instantiate_objects.Exists(other => other.Node.ActiveSelf)) ChangeTo(0);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (animators.Count != instantiate_objects.Count)
            check.Mistake(nameof(animators), $"it has {instantiate_objects.Count} slots: name one animator for each");
    }

    Steps Dispense()
    {
        yield return Wait.Seconds(SecondsOfRattling);
        foreach (var flap in animators) flap.Play("anim1");
        foreach (var slot in instantiate_objects) slot.Refill();
    }
}
