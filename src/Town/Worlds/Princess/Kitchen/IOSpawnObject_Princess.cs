using Wuvi.Characters.Parts;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A basket that never runs out: each press gives a new thing to the finger. What came from it goes back into it.</summary>
public class IOSpawnObject_Princess : IOSObject_Princess, IHasNeeds
{
    /// <summary>What it gives; left out, the castle's thing that has its name.</summary>
    public Template? iObj;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.BASKET_CONTAINER, true);
        iObj ??= AssetLoader.instance.LoadAssetByGUID<Template>($"princess/{Name}");
    }

    public void AddTo(Needs needs)
    {
        if (iObj == null) needs.AddByGuid($"princess/{Name}");
    }

    /// <summary>What has been cut or cooked would be lost among the others.</summary>
    public override bool Suits(IObject thing) =>
        thing is IOSimple { respawnable: false } && thing.PrefabGuid == iObj?.Guid
            && thing is not IOFoodObject_Princess { IsAsBought: false };

    /// <summary>A tap on it gives a thing that is not to go back at once.</summary>
    public override bool Accepts(IObject thing) => thing.IsCarried;

    /// <summary>Food looks as if it belonged into any of the baskets.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IFood || base.SeemsToTake(thing);

    protected override void Receive(IObject thing)
    {
        this.Swallow(thing, MainCollider.Bounds.Centre);
        Squash();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (iObj == null) return null;
        Squash();
        var copy = this.Produce(iObj, new(point, 0));
        copy.Position = copy.Position.SetY(point.Y - copy.Height / 2);
        var taker = copy.OnPointerDown(point, pointerId);
        if (taker == null) copy.OnReleased();
        else this.HopOutIfOnlyTapped(copy);
        return taker;
    }
}
