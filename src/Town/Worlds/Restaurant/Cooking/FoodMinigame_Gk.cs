using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>An ingredient for a <see cref="CookingPan_Gk"/>.</summary>
public sealed class FoodMinigame_Gk : FoodMinigame
{
    /// <summary>It came out of a box, in which it vanishes again.</summary>
    internal bool IsFromBox { get; set; }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsFromBox && !IsSelected && Get<LoosePart>() is { } part && Node.LocalPosition == part.Home) Node.Destroy();
    }

    /// <summary>Wherever it is let go, it goes back to its slot.</summary>
    public override void OnReleased()
    {
        base.OnReleased();
        Log.Info($"Released {Name}");
    }
}

/// <summary>A box of noodles: every press pulls out a portion, which the same finger carries on.</summary>
public sealed class NoddlesMinigame_Gk : IOInstantiate
{
    protected override IObject Make(Template item, Vector2 point)
    {
        var portion = item.Instantiate(Node.Parent!);
        portion.Position = new(point, Node.Position.Z - Units.LayerDepth);
        portion.Get<LoosePart>()!.Home = Node.LocalPosition - Units.LayerDepth * Vector3.UnitZ;
        foreach (var part in portion.GetAllBelow<IEntity>(includeInactive: true)) part.SetISystem(iSystem);
        var food = portion.Get<FoodMinigame_Gk>()!;
        food.IsFromBox = true;
        return food;
    }
}

/// <summary>Loose popcorn. It does nothing; it only lies there.</summary>
public sealed class PopCornMinigame_Gk : IObject
{
    public override void Init() { }
}
