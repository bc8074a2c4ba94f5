namespace Wuvi.Kit.Liquids;

/// <summary>What a glass may have besides its drink: one of each kind. By itself it does nothing and cannot be dragged.</summary>
public abstract class Topping : IOTapTarget
{
    public override void Init() => IsStatic = true;

    /// <summary>It is a part of its glass, and none of the room's things.</summary>
    public override void DestroySceneObject() => Node.Destroy();
}
