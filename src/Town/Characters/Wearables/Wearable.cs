namespace Wuvi.Characters.Wearables;

/// <summary>Something that is worn as it is: its drawing's pivot goes onto a joint of the rig.</summary>
public abstract class Wearable : IOSimple
{
    /// <summary>Heard when it is put on.</summary>
    [SoundKey] public string? wearSound;

    public bool IsWorn => Parent is PaletteObject;

    protected abstract int Kind { get; }

    /// <summary>Whether a hand takes it too.</summary>
    protected virtual bool CanBeHeld => false;

    public override void Init()
    {
        base.Init();
        id = Kind;
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        if (!CanBeHeld) onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
    }

    /// <summary>What is worn neither falls nor looks for a holder.</summary>
    public override void OnReleased()
    {
        if (!IsWorn) base.OnReleased();
    }
}
