using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Museum;

/// <summary>A telescope. Whoever sits down at its eyepiece looks into it: the view dives in, and there is a sky to roam.</summary>
public sealed class IOTelescope : IOTapTarget, IStartsAnew
{
    /// <summary>How near the view comes, as a part of its usual size.</summary>
    const float ClosestView = 0.5f / Camera.NormalSize;

    /// <summary>A scene that opens seats people too, and they wait for a tap.</summary>
    const float QuietSeconds = 0.7f;

    const float PansPerSecond = 2, NearEnough = 0.05f, StepOfTheZoom = 0.05f;

    /// <summary>The seat at its eyepiece.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>The panel with the sky, on which lies a <see cref="TelescopeLens"/>.</summary>
    public Link<GamePanel> solarBG;

    /// <summary>Heard on the way in, and on the way out.</summary>
    [SoundKey] public string? zoomInSound, zoomOutSound;

    TimedTask? zoom;
    int quietUntil;

    /// <summary>The sky is open.</summary>
    public bool isTelescopeActive => solarBG.Value is { IsOpen: true };

    public override bool IsAtRest => !IsZooming;

    bool IsZooming => zoom is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        chair.OnObjectAdded += LookIntoTelescope;
    }

    /// <summary>Whoever sits there already looks again. An empty seat shows that it wants somebody.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (chair.Node.HeldObjects().Find(sitter => sitter.IsCharacter) is { } someone) LookIntoTelescope(someone);
        else chair.Node.SayNo();
        return true;
    }

    public override void OnRoomReady() => quietUntil = Stage.Frame + Stage.TicksIn(QuietSeconds);

    public void LookIntoTelescope(IObject seated)
    {
        if (!iSystem.IsReady || isTelescopeActive || IsZooming || Stage.Frame < quietUntil || !seated.IsCharacter) return;
        iSystem.gameplay.CloseDrawerAndPicker();
        zoom = Run(Zoom(zoomInSound, pans: true, open: true));
    }

    /// <summary>The sky's close button calls it.</summary>
    public void CloseTelescope()
    {
        if (isTelescopeActive && !IsZooming) zoom = Run(Zoom(zoomOutSound, pans: false, open: false));
    }

    public void UpdateTelescopeState(bool open)
    {
        if (open) solarBG.Value?.Open();
        else solarBG.Value?.Close();
    }

    /// <summary>Meanwhile no finger reaches anything. Whatever ends it, the view has its size again.</summary>
    Steps Zoom(string? sound, bool pans, bool open)
    {
        var (system, camera, router) = (iSystem, iSystem.Camera, iSystem.iInputSystem);
        float size = camera.orthographicSize;
        router?.ReleaseAllPointers();
        system.iInputSystem = null;
        try
        {
            system.Audio.PlayOneShot(sound);
            var room = system.scrollingListner;
            float from = room.camPosition.X, to = Math.Clamp(Position.X, room.LeftLimit, room.RightLimit);
            for (float blend = 0; pans && blend < 1 && Math.Abs(room.camPosition.X - to) > NearEnough;)
            {
                blend = Math.Min(1, blend + PansPerSecond * Stage.TickSeconds);
                room.ChangeCameraPosition(new(float.Lerp(from, to, blend), room.camPosition.Y));
                yield return Wait.Frame;
            }
            yield return Wait.For(IObject.Tween(StepOfTheZoom, near => camera.orthographicSize = size * float.Lerp(1, ClosestView, near)));
            UpdateTelescopeState(open);
            yield return Wait.For(IObject.Tween(StepOfTheZoom, far => camera.orthographicSize = size * float.Lerp(ClosestView, 1, far)));
        }
        finally
        {
            (camera.orthographicSize, system.iInputSystem) = (size, router);
        }
    }
}
