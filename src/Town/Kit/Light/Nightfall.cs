namespace Wuvi.Kit.Light;

/// <summary>Day and night in one scene, on its root. The light reaches every picture there, also of whoever comes in later.</summary>
public sealed class Nightfall : Daylight, IUpdates
{
    /// <summary>How long dusk and dawn take.</summary>
    public const float Seconds = 1;

    Tint night = Tint.White;
    float darkness;

    public bool IsNight { get; private set; }

    public static Nightfall Over(InteractiveSystem scene) => scene.Get<Nightfall>() ?? scene.Node.Add<Nightfall>();

    public void TurnToNight(Tint nightColor, bool atOnce)
    {
        night = nightColor;
        Turn(isNight: true, atOnce);
    }

    public void TurnToDay(bool atOnce) => Turn(isNight: false, atOnce);

    public void Update()
    {
        float wanted = IsNight ? 1 : 0;
        if (darkness != wanted) Darken(darkness + Math.Clamp(wanted - darkness, -Stage.TickSeconds / Seconds, Stage.TickSeconds / Seconds));
    }

    void Turn(bool isNight, bool atOnce)
    {
        IsNight = isNight;
        foreach (var effector in Node.GetAllBelow<TransitionEffector>(includeInactive: true)) effector.Turn(isNight, atOnce);
        if (atOnce) Darken(isNight ? 1 : 0);
    }

    void Darken(float to) => colour = Tint.Lerp(Tint.White, night, Easing.EaseInOutQuad(0, 1, darkness = to));
}
