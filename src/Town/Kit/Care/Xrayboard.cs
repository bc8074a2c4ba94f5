using Wuvi.Characters.Wearables;
using Wuvi.Kit.Photos;

namespace Wuvi.Kit.Care;

/// <summary>A board that shines through the one thing that hangs on it: a print, a photo, or what is worn round the neck.</summary>
public class Xrayboard : IOBasket
{
    /// <summary>Shines while something hangs there.</summary>
    [Own] public Node? glow;

    protected virtual float SizeOfPhotos => 0.5f;

    protected Node HangingPlace => slot ?? Node;

    public override void Init()
    {
        id = ID.XRAYBOARD;
        onReleaseFilter.AddInteractors(ID.XRAYPRINT, ID.SIMPLE, ID.NECKWEAR);
        ShowGlow();
    }

    public override bool Suits(IObject thing) => thing is IOSimple { id: ID.XRAYPRINT } or IOPhoto or NeckWear;

    public override bool Accepts(IObject thing) => Child.Count == 0;

    public override bool IsReachedBy(IObject thing) => true;

    protected override void Receive(IObject thing) => Hang(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hang(thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        ShowGlow();
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, HangingPlace, PutBack);
    }

    protected virtual void Hang(IObject thing, bool atOnce)
    {
        thing.SetParent(this, HangingPlace);
        Child.Add(thing);
        var size = new Vector2(thing is IOPhoto ? SizeOfPhotos : 1);
        // Whatever it is held by, its middle comes to the middle of the board.
        var place = new Vector3(-thing.MainCollider.shape.Bounds.Centre * size, 0);
        thing.LocalRotation = 0;
        if (atOnce) (thing.LocalScale, thing.LocalPosition) = (size, place);
        else
        {
            thing.LocalScaleLerped = size;
            thing.MoveTo(place, isLocal: true);
        }
        ShowGlow();
    }

    void ShowGlow() => glow?.Show(Child.Count > 0);
}
