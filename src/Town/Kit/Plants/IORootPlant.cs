namespace Wuvi.Kit.Plants;

/// <summary>A plant with a single root, such as a carrot, which is pulled out of the ground by touching it.</summary>
public sealed class IORootPlant : IOPlant
{
    bool IsGrown => currentState >= growthStateSprites.Count - 1;

    public override void Init()
    {
        base.Init();
        currentState = -1;
    }

    public override void GrowToNextStage()
    {
        if (GrowthCompleted) return;
        plantRenderer.sprite = growthStateSprites[++currentState];
        if (IsGrown) SpawnEatablesOnGrow();
        Bounce();
    }

    /// <summary>There is nothing to see of the root yet. Only its leaves can be touched.</summary>
    public override List<IObject> SpawnEatablesOnGrow()
    {
        GrowthCompleted = true;
        MainCollider.shape = Shape.Box(new(0, 0.5f), Vector2.One);
        TouchCollider.CopyFrom(MainCollider);
        return [];
    }

    /// <summary>Pulls the root out, and the leaves shrink away.</summary>
    public override List<IObject> GetEatableOutput()
    {
        if (!GrowthCompleted) return [];
        plantRenderer.Enabled = false;
        var root = iSystem.Make(flowers[0].Get<IObject>()!, Position);
        (root as IOSimple)?.MarkAsMade();
        root.SetParent(this);
        root.LocalRotation = 0;
        Leave();
        return [root];
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) =>
        GetEatableOutput() is [var root, ..] ? root.OnPointerDown(point, pointerId) : base.OnPointerDown(point, pointerId);

    /// <summary>It leaves at its true size, however far the plant has shrunk.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject root) root.LocalScaleLerped = Vector2.One;
    }

    public override void RestoreState(int state, bool bears = true)
    {
        currentState = Math.Clamp(state, -1, growthStateSprites.Count - 1);
        if (currentState < 0) return;
        plantRenderer.sprite = growthStateSprites[currentState];
        if (IsGrown) SpawnEatablesOnGrow();
    }
}
