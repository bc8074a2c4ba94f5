namespace Wuvi.Worlds.Museum;

/// <summary>A finger on the keys. It keeps its height, touches each key on its way, and is gone when the child lets go.</summary>
public sealed class IOPianoHover : IObject
{
    /// <summary>Half a key a tick: a quick stroke leaves none out.</summary>
    const float LongestStep = 0.5f;

    Vector3 tempPos;

    public override void Init()
    {
        id = ID.PIANO_HOVER;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.PIANO_BUTTON);
        tempPos = Position;
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        float x = Math.Clamp(position.X, Position.X - LongestStep, Position.X + LongestStep);
        return base.OnPositionUpdate(new(x, tempPos.Y, InteractiveSystem.DRAG_Z_ORDER + 5));
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOPianoButton key) return false;
        key.Sound();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as IOPianoButton)?.LetGo();
        base.OnHoverExit(interactor);
    }

    /// <summary>It is gone when the child lets go, or when the room takes it from her, as when a panel opens.</summary>
    public override void OnReleased() => DestroySceneObject();
}
