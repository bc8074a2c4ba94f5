namespace Wuvi.Kit.Light;

/// <summary>Keeps its node's picture over the whole view, wherever the child looks, for as long as that picture has a colour.</summary>
public sealed class CoversView : Component, ILateUpdates
{
    const float Overhang = 1.05f;

    [field: Own]
    SpriteRenderer Picture => field ??= Get<SpriteRenderer>()!;

    public void LateUpdate()
    {
        bool isSeen = Picture.tint.A > 0;
        if (Picture.Node.Visible != isSeen) Picture.Node.Visible = isSeen;
        if (!isSeen || Picture.sprite is not { } sprite || Node.GetAbove<InteractiveSystem>() is not { } scene) return;
        Node.Position = scene.Camera.Node.Position + Vector3.UnitZ;
        Node.LocalScale = scene.Camera.Size * Overhang / sprite.Bounds.Size;
    }
}
