/*
 * Keeps the ornaments worn at one spot of the body, from drop or load until they leave. Receive
 * glides them in and FromJSON sets them at once, but both end in Take, which hangs the ornament
 * under the handler and lists it. OnChildRemoved takes it off the list. Subclasses set id, which
 * decides the kind taken, and may override PlaceFor or Take.
 */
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
        // Only a listed ornament has its turn and scale reset; other children leave as they are.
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
        // The caller's node comes back untouched, even null, so no empty "children" is written.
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
                // A thing of another kind is shed, not worn; a missing position counts as (0, 0).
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

    /// <summary>
    /// Compares with id, so Init must run before a drop or load.
    /// </summary>
    bool IsItsKind(IObject thing) => thing is IOAccessory accessory && accessory.HandlerKind == id;
}
