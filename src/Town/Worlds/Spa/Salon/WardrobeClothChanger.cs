using Wuvi.Characters;
using Wuvi.Characters.Variants;
using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Babies;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>
/// A booth with two arrows, which dress whoever stands in it in one outfit after the other. Its own clothes, which lie in no room, are
/// gone when the next come; whatever else somebody wore lands beside it.
/// </summary>
public sealed class WardrobeClothChanger() : PersonalBooth(ID.WARDROBE_CLOTH_CHANGER)
{
    const int PuffsAtOnce = 12;

    /// <summary>Outfits for grown-ups, and the hat that goes with each: there may be fewer hats.</summary>
    [OnDemand] public List<Template> adultBodyWears = [], adultHeadWears = [];

    /// <summary>Outfits for toddlers.</summary>
    [OnDemand] public List<Template> toddlerBodyWears = [];

    /// <summary>To the outfit before, and to the next.</summary>
    [Own] public Button LeftBtn = null!, RightBtn = null!;

    /// <summary>The puff in which the clothes change.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>Heard at each press.</summary>
    [SoundKey] public string? sound;

    /// <summary>Which outfit has its turn; 0 is the one in which nobody has pressed yet.</summary>
    public int CurrentOutfitIndex { get; private set; }

    /// <summary>All that it can give.</summary>
    public IEnumerable<Template> Clothes => [.. adultBodyWears, .. adultHeadWears, .. toddlerBodyWears];

    public override void Init()
    {
        base.Init();
        poofEffect?.playing = false;
        LeftBtn.Clicked += ApplyLeftBodyWear;
        RightBtn.Clicked += ApplyRightBodyWear;
        this.PaintAhead(needs => needs.Add(Clothes));
    }

    public void ApplyLeftBodyWear() => Change(-1);

    public void ApplyRightBodyWear() => Change(+1);

    /// <summary>The hat that goes with the outfit, or none. Toddlers wear no hats.</summary>
    public void ApplyHeadWear()
    {
        if (character?.wearablesData is not WearablesData wears) return;
        if (CurrentOutfitIndex < adultHeadWears.Count) PutOn(adultHeadWears[CurrentOutfitIndex]);
        else if (wears.headWearHandler.current is { } hat) TakeOff(hat);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (character == null) CurrentOutfitIndex = 0;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        Expect<BodyWear>(nameof(adultBodyWears), adultBodyWears);
        Expect<HeadWear>(nameof(adultHeadWears), adultHeadWears);
        Expect<BabyWear>(nameof(toddlerBodyWears), toddlerBodyWears);

        void Expect<T>(string field, List<Template> clothes) where T : Component
        {
            if (clothes.Find(template => template.Get<T>() == null) is { } other)
                check.Mistake(field, $"{other.Guid} is no {typeof(T).Name}");
        }
    }

    /// <summary>All in one tick, so that nobody can be taken out half dressed.</summary>
    void Change(int step)
    {
        iSystem.Audio.PlayOneShot(sound);
        if (character is not { } person) return;
        var outfits = person is BabyCharacterBehaviour ? toddlerBodyWears : adultBodyWears;
        if (outfits.Count == 0) return;
        // Past those that are made for another shape.
        for (int tried = 0; tried < outfits.Count; tried++)
        {
            CurrentOutfitIndex = outfits.InRound(CurrentOutfitIndex + step);
            if (Fits(outfits[CurrentOutfitIndex], person)) break;
        }
        PutOn(outfits[CurrentOutfitIndex]);
        ApplyHeadWear();
        poofEffect?.Burst(PuffsAtOnce);
    }

    static bool Fits(Template outfit, CharacterBehaviour person) =>
        outfit.Get<IOSimple>() is not BodyWear wear || wear.isPregnantCloth == person.isPregnant;

    void PutOn(Template template)
    {
        var garment = (IOSimple)this.Produce(template, Position);
        var old = character!.wearablesData.SlotFor(garment)?.current;
        if (!character!.OnHandleInteractee(garment)) garment.DestroySceneObject();
        else if (old != null && IsOwn(old)) old.DestroySceneObject();
    }

    void TakeOff(IOSimple worn)
    {
        if (IsOwn(worn)) worn.DestroySceneObject();
        else character!.Shed(worn);
    }

    /// <summary>What a child has painted is the only one of its kind.</summary>
    bool IsOwn(IOSimple worn) => worn is not BodyWear { CustomizedGuid: not "" }
        && Clothes.Any(template => template.Guid == worn.PrefabGuid);
}
