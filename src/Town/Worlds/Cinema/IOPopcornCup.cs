using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Cinema;

/// <summary>A cup that is filled by holding it to the popcorn machine, and eaten empty at a mouth.</summary>
public sealed class IOPopcornCup : IOSimple
{
    const string Filling = "filling", Reducing = "reducing";

    /// <summary>How long it is held to a mouth before it is eaten. On its way to the hall it only passes them.</summary>
    const float SecondsToBite = 0.4f;

    static readonly Tint Crumbs = Tint.Parse("#FFF3DC")!.Value;

    /// <summary>There is popcorn in it.</summary>
    public bool isFilled;

    /// <summary>Heard while somebody eats from it.</summary>
    [SoundKey] public string? eatingSound;

    [Own] Animator _animator = null!;

    double atMouthSince;

    public override void Init()
    {
        base.Init();
        (respawnable, id) = (false, ID.POPCORN_CUP);
        onReleaseFilter.AddInteractors(ID.POPCORN_MACHINE, ID.CHARACTER_MOUTH);
        _animator = Get<Animator>()!;
        if (isFilled) Show(atOnce: true);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is IOPopcornMachine machine)
        {
            if (isFilled || !machine.onPopCornCupHover()) return true;
            isFilled = true;
            Show(atOnce: false);
            return true;
        }
        if (interactor is not CharacterMouth mouth || !mouth.OpenMouth(this)) return base.OnHoverEnter(interactor);
        atMouthSince = Stage.Time;
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is IOPopcornMachine) return true;
        if (interactor is not CharacterMouth mouth) return base.OnHover(interactor);
        if (!mouth.OpenMouth(this)) return false;
        if (Stage.Time >= atMouthSince + SecondsToBite) FeedTo(mouth);
        return true;
    }

    /// <summary>Let go at a mouth it is eaten, too, and then goes on to a hand or down.</summary>
    public override void OnReleased()
    {
        if (!StaysWhereItWas && hoverInteractor.Value is CharacterMouth mouth && mouth.OpenMouth(this)) FeedTo(mouth);
        base.OnReleased();
    }

    [Saved("isFilled")]
    bool IsFull
    {
        get => isFilled;
        set
        {
            if (isFilled == value) return;
            isFilled = value;
            Show(atOnce: true);
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake(nameof(_animator), "nothing shows how it fills: give it \"clips\"");
        else check.NeedsClip(nameof(_animator), player, Filling, Reducing);
    }

    void FeedTo(CharacterMouth mouth)
    {
        if (!isFilled) return;
        isFilled = false;
        Show(atOnce: false);
        iSystem.Audio.PlayOneShot(eatingSound);
        mouth.Chew(Crumbs);
    }

    void Show(bool atOnce)
    {
        _animator.Restart(isFilled ? Filling : Reducing);
        if (atOnce) _animator.SkipToEnd();
    }
}
