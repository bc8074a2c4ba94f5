namespace Wuvi.Characters;

// What is dropped on it is worn, or lands at its feet.
public partial class CharacterBehaviour
{
    const float BeforeFeet = 0.1f, Scatter = 0.5f;

    Node headwearExtrasParent => Rig["headwearExtras"].Node;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is IOAccessory accessory) return Adorn(accessory);
        if (inPalette || interactee is not IOSimple item || wearablesData.SlotFor(item) is not { } slot) return false;
        slot.Apply(item);
        if (IsIdle && item is { characterAnimNameOnHandleByCharacter: not "" and var admiring })
            SetCharacterAnimation(admiring, item.characterAnimDurationOnHandleByCharacter);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOSimple item) wearablesData.SlotHolding(item)?.OnRemoveExternally(item);
    }

    public override bool OnObstructInteractee(IObject interactee)
    {
        bool letsPass = inPalette || isInsideWater || interactee.ReachesBelow(Bottom)
            || interactee.id is ID.CHARACTER or ID.WRIST_ACCESSORY or ID.TOYCAR or ID.DASHINGCAR or ID.HAIRMACHINE
            || (Parent != null && interactee is not (HeadWear or EyeWear));
        if (!letsPass) DropAtFeet(interactee);
        return !letsPass;
    }

    /// <summary>Lets go of something that it wore or held.</summary>
    public void Shed(IObject thing)
    {
        thing.Node.SetActive(true);
        thing.SetParent(null);
        (thing.LocalRotation, thing.LocalScaleLerped) = (0, Vector2.One);
        thing.Position += Vector3.UnitX * Stage.RandomBetween(-Scatter, Scatter);
        DropAtFeet(thing);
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
    bool Adorn(IOAccessory accessory) => parts.OfType<IEBodyAccessoryHandler>()
        .OrderBy(place => Vector2.Distance(place.Node.Position.AsVector2(), accessory.Position.AsVector2()))
        .Any(place => place.OnHandleInteractee(accessory));

    /// <summary>On the floor, also where it sits, sleeps or is carried: then in front of whatever it is on.</summary>
    void DropAtFeet(IObject thing)
    {
        var ground = iSystem.mainGround;
        float lowest = ground.Top;
        for (var node = Node; node != null && node != iSystem.Node; node = node.Parent)
            if (node.Get<IEntity>() is { } below) lowest = Math.Min(lowest, below.Bottom);
        ground.LetFall(thing, lowest - BeforeFeet);
    }
}
