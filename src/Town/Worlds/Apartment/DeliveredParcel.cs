using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Apartment;

/// <summary>The doorstep on which an <see cref="IOParcel"/> leaves what has come. It asks anew each time what lies there.</summary>
public sealed class DeliveredParcel : IOTapTarget
{
    const float Room = 0.75f;

    static readonly float[] Places = [0, -0.85f, 0.85f];

    /// <summary>The floor around it: a parcel that lies there is in the way as well.</summary>
    [Own] public IEntity? floor;

    /// <summary>The parcel that nobody has opened or taken yet.</summary>
    public IObject? gift => ParcelOn(Node) ?? ParcelOn(floor?.Node);

    /// <summary>Beside what the child has left there.</summary>
    public Vector3 FreePlace
    {
        get
        {
            var lying = floor?.Node.HeldObjects() ?? [];
            float way = Array.Find(Places, way => !lying.Exists(thing => Math.Abs(thing.MiddleAtRest.X - Node.Position.X - way) < Room));
            return Node.Position + Vector3.UnitX * way;
        }
    }

    public void Take(IObject parcel)
    {
        parcel.SetParent(this);
        parcel.LocalPosition = new(parcel.LocalPosition.X, parcel.Position.Y - parcel.Bottom, -Units.LayerDepth / 2);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, Take);

    /// <summary>Asked in every tick.</summary>
    static IObject? ParcelOn(Node? place)
    {
        for (int index = 0; index < place?.Children.Count; index++)
            if (place.Children[index] is { ActiveSelf: true } child && child.Get<NewGift>() is { IsOpened: false } parcel) return parcel;
        return null;
    }
}
