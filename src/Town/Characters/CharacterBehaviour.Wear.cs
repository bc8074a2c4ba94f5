using Wuvi.Characters.Accessories;
using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Eyes;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Palette;

namespace Wuvi.Characters;

// What is dropped on it is worn, or lands at its feet. What it takes off lands beside it.
public partial class CharacterBehaviour
{
    const float BeforeFeet = 0.1f, Elbowroom = 0.1f, BetweenPlaces = 0.75f;
    const int PlacesASide = 4;

    /// <summary>Such a bed has no room for things, and what falls past it would be hidden behind it.</summary>
    bool LiesOnNarrowBed => IsTuckedIn
        && !Node.SelfAndAncestors().TakeWhile(node => node != iSystem.Node).Last().All<IEGroundSurface>().Any();

    IEnumerable<IEBodyAccessoryHandler> AccessoryPlaces => parts.OfType<IEBodyAccessoryHandler>();

    Node headwearExtrasParent => Rig["headwearExtras"].Node;

    public override bool Suits(IObject thing) => thing is IOAccessory ornament
        ? AccessoryPlaces.Any(place => place.Suits(ornament)) : thing is IOSimple item && wearablesData.HasSlotFor(item);

    public override bool Accepts(IObject thing) =>
        !inPalette && (thing is not IOAccessory || AccessoryPlaces.Any(place => place.Suits(thing) && place.Accepts(thing)));

    protected override void Receive(IObject thing)
    {
        if (thing is IOAccessory ornament)
        {
            Adorn(ornament);
            return;
        }
        var item = (IOSimple)thing;
        wearablesData.SlotFor(item)!.Apply(item);
        if (IsIdle && item is { characterAnimNameOnHandleByCharacter: not "" and var admiring })
            SetCharacterAnimation(admiring, item.characterAnimDurationOnHandleByCharacter);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOSimple item) wearablesData.SlotHolding(item)?.OnRemoveExternally(item);
    }

    public override bool Obstructs(IObject interactee)
    {
        // A suit that is held onto a baby, on the floor or in her cot, would stay there and cover her.
        bool isTriedOn = interactee is Garment { IsCarried: true } && MainCollider.Bounds.Contains(interactee.MainCollider.Bounds.Centre);
        bool letsPass = inPalette || isInsideWater || (interactee.ReachesBelow(Bottom) && !isTriedOn)
            || interactee is { IsGrownCharacter: true } or IOWristAccessory
            || (Parent != null && !isTriedOn && interactee is not (HeadWear or EyeWear) && !LiesOnNarrowBed);
        return !letsPass;
    }

    protected override void SendAway(IObject thing)
    {
        if (thing is Garment) DropBeside(thing);
        else OwnFloor.LetFall(thing, FloorAtFeet());
    }

    /// <summary>Lets go of something that it wore or held.</summary>
    public void Shed(IObject thing)
    {
        thing.Node.SetActive(true);
        thing.SetParent(null);
        (thing.LocalRotation, thing.LocalScaleLerped) = (0, Vector2.One);
        // Behind a shut curtain it was out of reach.
        thing.ToggleAllColliders(true);
        DropBeside(thing);
    }

    /// <summary>Takes off all that no catalogue has made, and says what that was.</summary>
    public List<IObject> ShedThingsOfTown()
    {
        List<IObject> worn = [.. wearablesData.ThingsOfTown, .. AccessoryPlaces.SelectMany(place => place.handledAccessories)];
        worn.ForEach(Shed);
        return worn;
    }

    public void HandleHeadwearExtras(List<CharacterExtraDecor> decors)
    {
        foreach (var decor in decors)
        {
            var extra = decor.extraToSpawn.Instantiate(headwearExtrasParent);
            (extra.LocalPosition, extra.LocalTurn, extra.LocalScale) = (new(decor.localPosition, 0), 0, Vector2.One);
            extra.IsGroup = true;
        }
    }

    public void RemoveHeadwearExtras()
    {
        foreach (var extra in headwearExtrasParent.GetChildObjects())
        {
            extra.SetActive(false);
            extra.Destroy();
        }
    }

    /// <summary>A small hand need not aim: an ornament goes to the nearest place of its kind.</summary>
    bool Adorn(IOAccessory accessory) => AccessoryPlaces
        .OrderBy(place => Vector2.Distance(place.Node.Position.AsVector2(), accessory.Position.AsVector2()))
        .Any(place => place.OnHandleInteractee(accessory));

    /// <summary>To her left or right.</summary>
    void DropBeside(IObject thing)
    {
        float floor = FloorAtFeet(), arm = (Width + thing.FinalBox.Size.X) / 2 + Elbowroom;
        OwnFloor.LetFall(thing, Enumerable.Range(0, PlacesASide).Select(place => arm + place * BetweenPlaces)
            .SelectMany(way => (float[])[Position.X + way, Position.X - way]).Select(x => new Vector2(x, floor)));
    }

    /// <summary>On the floor, also where it sits, sleeps or is carried: then in front of whatever it is on.</summary>
    float FloorAtFeet()
    {
        float lowest = OwnFloor.Top;
        for (var node = Node; node != null && node != iSystem.Node; node = node.Parent)
            if (node.Get<IEntity>() is { } below) lowest = Math.Min(lowest, below.Bottom);
        return lowest - BeforeFeet;
    }
}
