namespace Wuvi.Core.Scenes;

// The camera follows the scroller, as the mode's handler sees fit.
public partial class InteractiveSystem
{
    public const float CameraDepth = -50;

    const float QuakeZoom = 0.85f, QuakeCalm = 0.25f, PanningWay = 20;

    Vector3 cameraPosition;
    bool ignoreCamControlAndPopinterEvents;
    [Own] Particles? bubbleSpawner;

    /// <summary>A photo is taken, or one is thrown away: every toy camera of the scene counts along.</summary>
    public event Action? Click, Dump;

    public Vector2 cameraSize { get; private set; }

    public Vector2 CameraPosition => cameraPosition.AsVector2();

    /// <summary>It has a fixed object with the id "bubbleSpawner": whatever moves here leaves bubbles.</summary>
    public bool IsUnderwaterScene => bubbleSpawner != null;

    /// <summary>Only x counts.</summary>
    public bool IsInsideCamera(Vector2 point) => Math.Abs(point.X - cameraPosition.X) < cameraSize.X / 2;

    /// <summary>Glides in from the right to where the camera is now.</summary>
    public void StartPanning() => scrollingListner.StartPanning(Camera.Node.Position.X + PanningWay, Camera.Node.Position.X);

    /// <summary>One at a time; touches do nothing meanwhile.</summary>
    public void EarthQuake(float duration, float magnitude)
    {
        if (!ignoreCamControlAndPopinterEvents) Run(Shake(duration, float.IsNaN(magnitude) ? 1 : Math.Clamp(magnitude, 0, 1)));
    }

    public void SpawnBubble(Vector3 position) => bubbleSpawner?.Emit(position.AsVector2());

    public void RaiseClick() => Click?.Invoke();

    public void RaiseDump() => Dump?.Invoke();

    void PrepareCamera()
    {
        Camera = Node.GetBelow<Camera>(includeInactive: true)!;
        (cameraSize, cameraPosition) = (Camera.Size, Camera.Node.LocalPosition);
        multilevelCameraTracks = multilevelCameraTracks.Length == 0 ? [cameraPosition.Y] : [.. multilevelCameraTracks.Order()];
    }

    void UpdateCamera()
    {
        scrollingListner.IUpdate();
        cameraPosition = ISystemHandler?.UpdateCamera(cameraPosition) ?? new(scrollingListner.camPosition, CameraDepth);
        if (cameraPosition != Camera.Node.LocalPosition) Camera.Node.LocalPosition = cameraPosition;
    }

    Steps Shake(float duration, float magnitude)
    {
        var (place, size) = (Camera.Node.Position, Camera.orthographicSize);
        ignoreCamControlAndPopinterEvents = true;
        Camera.orthographicSize *= QuakeZoom;
        try
        {
            for (int tick = 0; tick < Stage.TicksIn(duration - QuakeCalm); tick++)
            {
                var jolt = (Vector2.UnitX * magnitude * MathF.Sqrt(Stage.Random.NextSingle())).Rotate(default, Stage.RandomBetween(0, 360));
                Camera.Node.Position = place + new Vector3(jolt, 0);
                yield return Wait.Frame;
            }
        }
        finally
        {
            (Camera.Node.Position, Camera.orthographicSize) = (place, size);
            ignoreCamControlAndPopinterEvents = false;
        }
    }
}
