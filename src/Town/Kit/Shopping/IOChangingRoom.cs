using Wuvi.Characters;
using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Shopping;

/// <summary>Shuts behind whoever steps in, puffs, and opens again on somebody in new clothes.</summary>
public sealed class IOChangingRoom : IOTapTarget
{
    const int PuffsAtOnce = 16;
    const float TimeToOpen = 0.5f;

    /// <summary>The curtain or door: state 0 is shut, 1 open.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>The place to step onto.</summary>
    [Own] public IECounterStandingSurface surface = null!;

    /// <summary>What there is to put on. Of each list that is not empty one is chosen.</summary>
    public List<Template> eyeWear = [];

    /// <summary>Hats to put on, of which one is chosen; may be empty.</summary>
    public List<Template> headWear = [];

    /// <summary>Outfits to put on, of which one is chosen; may be empty.</summary>
    public List<Template> bodyWear = [];

    /// <summary>The puff, while the clothes change.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>Heard with the puff.</summary>
    [SoundKey] public string? poofSound = "magical";

    /// <summary>Seconds from the shutting of the door to the puff.</summary>
    public float waitForSec = 0.5f;

    readonly Links<IObject> waiting = new();
    [Saved("changing", OnlyIfSet = true)] bool isChanging;

    public override void Init()
    {
        base.Init();
        id = ID.CHANGING_ROOM;
        surface.OnCharacterAttached += OnCharacterEntered;
        poofEffect?.playing = false;
    }

    /// <summary>Nobody who was left in the middle of a change is found behind a shut door.</summary>
    public override void OnRoomReady()
    {
        if (isChanging) door.ChangeTo(1);
        isChanging = false;
    }

    /// <summary>A second one who steps in during a change has her turn after it. Who was here yesterday has had his.</summary>
    public void OnCharacterEntered(IObject character)
    {
        if (Stage.IsCovered || character is not CharacterBehaviour) return;
        if (!waiting.Contains(character)) waiting.Add(character);
        if (!isChanging) Run(ChangeAll());
    }

    public Steps ApplyWearables(IObject character)
    {
        Link<IObject> inside = character;
        door.SwitchTo(0);
        SetTouchable(inside, false);
        try
        {
            yield return Wait.Seconds(waitForSec);
            poofEffect?.Burst(PuffsAtOnce);
            iSystem.Audio.PlayOneShot(poofSound);
            foreach (var choice in (List<Template>[])[bodyWear, headWear, eyeWear])
                if (choice.Count > 0 && inside.Value is CharacterBehaviour person) ApplyAccessories(choice, person);
            yield return Wait.Seconds(1);
        }
        finally
        {
            SetTouchable(inside, true);
        }
        door.SwitchTo(1);
    }

    /// <summary>
    /// Puts on one of a list of clothes, in place of what is worn there. Whom it does not fit keeps the old one. What she came in lies
    /// beside her, and what is borrowed goes home.
    /// </summary>
    public void ApplyAccessories(List<Template> choice, CharacterBehaviour character)
    {
        var garment = (IOSimple)this.Produce(choice.GetRandomElement(), Position);
        var slot = character.wearablesData.SlotFor(garment);
        var (old, own) = (slot?.current, slot?.ThingOfTown);
        bool fits = character.OnHandleInteractee(garment);
        if (fits) slot!.IsOfCatalogue = true;
        var left = fits ? old : garment;
        if (left?.Get<ITiedToRoom>() is { } borrowed) borrowed.GoHome();
        else if (left != own) left?.DestroySceneObject();
    }

    Steps ChangeAll()
    {
        isChanging = true;
        try
        {
            while (waiting.FirstOrDefault() is { } next)
            {
                waiting.Remove(next);
                yield return Wait.For(ApplyWearables(next));
            }
        }
        finally
        {
            isChanging = false;
        }
        // A friend who came meanwhile may stand right before her.
        yield return Wait.Seconds(TimeToOpen);
        OwnFloor.BringOutFromBehind(this);
    }

    void SetTouchable(Link<IObject> inside, bool isTouchable)
    {
        door.ToggleAllColliders(isTouchable);
        inside.Value?.ToggleAllColliders(isTouchable);
    }
}
