using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Restaurant.Cooking;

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
