using Wuvi.Characters.Accessories;
using Wuvi.Palette;

namespace Wuvi.Characters.Wearables;

/// <summary>Something that is worn as it is: its drawing's pivot goes onto a joint of the rig.</summary>
public abstract class Wearable : IOSimple
{
    /// <summary>Heard when it is put on.</summary>
    [SoundKey] public string? wearSound;

    Link<CharacterBehaviour> wearer;

    public bool IsWorn => Parent is PaletteObject or IEBodyAccessoryHandler;

    public CharacterBehaviour? Wearer => wearer;

    protected abstract int Kind { get; }

    /// <summary>Whether a hand takes it too.</summary>
    protected virtual bool CanBeHeld => false;

    public override void Init()
    {
        base.Init();
        id = Kind;
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        if (!CanBeHeld) onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
        ShowWorn(false);
        Get<Animator>()?.SkipToEnd();
    }

    /// <summary>Where it juts out over its wearer, a tap means her, and not what is behind them both.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => base.OnTap(point, pointerId)
        || (Wearer is { } person && !person.TouchCollider.Contains(point) && person.OnTap(point, pointerId));

    /// <summary>What is worn neither falls nor looks for a holder.</summary>
    public override void OnReleased()
    {
        if (!IsWorn) base.OnReleased();
    }

    /// <param name="atOnce">It has been worn all along.</param>
    public virtual void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        wearer = person;
        ShowWorn(true);
        if (atOnce) Get<Animator>()?.SkipToEnd();
        else iSystem.Audio.PlayOneShot(wearSound);
    }

    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        if (Wearer is { } person) OnTakenOff(person);
        base.SetParent(newParent, parentTransform);
        // Off a sleeper's head it would go on lying on its side.
        if (newParent == null && LocalRotation != 0) LocalRotationLerped = 0;
    }

    /// <summary>It comes off first, so that nothing it has done to its wearer outlasts it.</summary>
    public override void DestroySceneObject()
    {
        if (IsWorn) SetParent(null);
        base.DestroySceneObject();
    }

    protected virtual void OnTakenOff(CharacterBehaviour person)
    {
        wearer = null;
        ShowWorn(false);
    }

    /// <summary>For kinds that look different on somebody.</summary>
    protected virtual void ShowWorn(bool isWorn) { }

    protected void PlayWorn(bool isWorn) => Get<Animator>()!.Play(isWorn ? "anim1" : "anim0");
}
