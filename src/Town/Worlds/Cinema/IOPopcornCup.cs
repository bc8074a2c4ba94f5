using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Cinema;

/// <summary>A cup that is filled by holding it to the popcorn machine, and eaten empty at a mouth.</summary>
public sealed class IOPopcornCup : IOSimple
{
    const string Filling = "filling", Reducing = "reducing";

    static readonly Tint Crumbs = Tint.Parse("#FFF3DC")!.Value;

    /// <summary>There is popcorn in it.</summary>
    public bool isFilled;

    /// <summary>Heard while somebody eats from it.</summary>
    [SoundKey] public string? eatingSound;

    [Own] Animator _animator = null!;

    public override void Init()
    {
        base.Init();
        (respawnable, id) = (false, ID.POPCORN_CUP);
        onReleaseFilter.AddInteractors(ID.POPCORN_MACHINE, ID.CHARACTER_MOUTH);
        eatingSound = iSystem.Audio.GetAudioKey(eatingSound);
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
        if (!isFilled) return true;
        isFilled = false;
        Show(atOnce: false);
        iSystem.Audio.PlayOneShot(eatingSound);
        mouth.Chew(Crumbs);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor switch
    {
        IOPopcornMachine => true,
        CharacterMouth mouth => mouth.OpenMouth(this),
        _ => base.OnHover(interactor),
    };

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        (node = base.ToJSON(node) ?? new JsonObject())["isFilled"] = isFilled;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node?["isFilled"] == null || node.Flag("isFilled") == isFilled) return;
        isFilled = !isFilled;
        Show(atOnce: true);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (string clip in (string[])[Filling, Reducing]) check.NeedsClip(nameof(_animator), Get<Animator>()!, clip);
    }

    void Show(bool atOnce)
    {
        _animator.Restart(isFilled ? Filling : Reducing);
        if (atOnce) _animator.SkipToEnd();
    }
}
