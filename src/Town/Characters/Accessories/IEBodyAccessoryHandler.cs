using Wuvi.Characters.Parts;

namespace Wuvi.Characters.Accessories;

/// <summary>A place on a person that holds ornaments of one kind. Its node is a joint of the rig, and they hang under it.</summary>
public abstract class IEBodyAccessoryHandler : CharacterPart
{
    public readonly Links<IOAccessory> handledAccessories = new();

    public override bool Suits(IObject thing) => IsItsKind(thing);

    public override bool Accepts(IObject thing) => !character.inPalette;

    protected override void Receive(IObject thing) => Take((IOAccessory)thing, Node.ToLocal(thing.Position).AsVector2(), atOnce: false);

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOAccessory accessory && handledAccessories.Remove(accessory))
            (accessory.LocalRotationLerped, accessory.LocalScaleLerped) = (0, Vector2.One);
    }

    public void ClearAll()
    {
        foreach (var accessory in handledAccessories) accessory.DestroySceneObject();
    }

    /// <summary>Nothing while it holds nothing.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        if (handledAccessories.Count == 0) return node;
        (node ??= new JsonObject())["children"] = new JsonArray(
            [.. handledAccessories.Select(worn => worn.ToJSON(new JsonObject { ["localPosition"] = Json.Vector(worn.LocalPosition) }))]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            iSystem.RestoreHeld(item, thing =>
            {
                if (IsItsKind(thing)) Take((IOAccessory)thing, item.Vector("localPosition")?.AsVector2() ?? default, atOnce: true);
                else character.Shed(thing);
            });
    }

    /// <summary>Where an ornament comes to sit that was let go at a place.</summary>
    protected virtual Vector2 PlaceFor(Vector2 dropped) => default;

    protected virtual void Take(IOAccessory accessory, Vector2 dropped, bool atOnce)
    {
        accessory.SetParent(this);
        accessory.GlideOnto(new(PlaceFor(dropped), 0), atOnce);
        accessory.OnPutOn(character, atOnce);
        handledAccessories.Add(accessory);
    }

    bool IsItsKind(IObject thing) => thing is IOAccessory accessory && accessory.HandlerKind == id;
}

/// <summary>The wrist, which takes bracelets.</summary>
public sealed class IEWristHandler : IEBodyAccessoryHandler
{
    public override void Init() => id = ID.WRIST_ACCESSORY_HANDLER;

    public override bool Accepts(IObject thing) => !IsHidden && base.Accepts(thing);
}

/// <summary>The hair, which takes clips: they stay where they are let go, or at the nearest spot that is neither air nor face.</summary>
public sealed class IEHairAccessoryHandler : IEBodyAccessoryHandler
{
    const float Hairline = -0.06f;

    static readonly Vector2 Reach = new(0.7f, 0.3f);

    public override void Init() => id = ID.HAIR_ACCESSORY_HANDLER;

    protected override Vector2 PlaceFor(Vector2 dropped)
    {
        var onHair = dropped.SetY(Math.Max(dropped.Y, Hairline));
        return onHair / Math.Max(1, (onHair / Reach).Length());
    }
}

/// <summary>The ear on the left of the picture, where a pair of earrings is touched; one ring goes over to the other ear.</summary>
public sealed class IEEarringHandler : IEBodyAccessoryHandler
{
    public override void Init() => id = ID.EARRING_ACCESSORY_HANDLER;

    protected override void Take(IOAccessory accessory, Vector2 dropped, bool atOnce)
    {
        base.Take(accessory, dropped, atOnce);
        ((IOEarringAccessory)accessory).SlideTo(Node, character.Rig["farEarring"].Node, atOnce);
    }
}
