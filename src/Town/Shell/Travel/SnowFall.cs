namespace Wuvi.Shell.Travel;

/// <summary>
/// In December and January it snows in every scene, indoors too, until the child presses the button. Nothing settles: the snow that lies
/// on the mountain's street is the other SnowFall, in Worlds/Snow.
/// </summary>
public sealed class SnowFall : Component, IUpdates
{
    const float FlakesPerSecond = 0.55f;

    /// <summary>How far before the camera it falls: before all that stands on the floor, but behind open panels.</summary>
    const float InFrontOfCamera = 25;

    const float AboveTheScene = 0.3f;

    /// <summary>A template with the <see cref="Particles"/> that fall.</summary>
    public Template snowFall = null!;

    /// <summary>On while it snows.</summary>
    [Own] public Toggle snow_button = null!;

    Link<Particles> snowfalling;
    Bounds sky;
    float owed;

    float FlakesOverTheScene => FlakesPerSecond * sky.Size.X * Units.PerWorldUnit / Units.View.X;

    public static bool IsWinter(int month) => month is 12 or 1;

    /// <summary>The snow belongs to the scene, and ends with it.</summary>
    public void PlayAndStopSnowFall(InteractiveSystem scene, int month)
    {
        if (!IsWinter(month)) return;
        sky = scene.Get<Collider>()!.Bounds;
        snowfalling = snowFall.Instantiate(scene.Node, new(0, 0, InteractiveSystem.CameraDepth + InFrontOfCamera)).Get<Particles>();
        // As many again fall before the first are gone.
        snowfalling.Value!.ReserveFor(2 * FlakesOverTheScene);
        FillTheSky();
        snow_button.Set(true);
    }

    public void ShowButton(bool show) => snow_button.Node.SetActive(show && snowfalling.Value != null);

    public void Update()
    {
        if (snowfalling.Value is not { IsLive: true } flakes) return;
        for (owed += FlakesOverTheScene * Stage.TickSeconds; owed >= 1; owed--)
            flakes.Emit(new(Stage.RandomBetween(sky.Left, sky.Right), sky.Top + AboveTheScene));
    }

    protected override void Awake() => snow_button.Clicked += () =>
    {
        snowfalling.Value?.Node.SetActive(snow_button.isOn);
        if (snow_button.isOn) FillTheSky();
    };

    /// <summary>Flakes are so slow that a child would else see none for a while.</summary>
    void FillTheSky()
    {
        if (snowfalling.Value is not { } flakes) return;
        flakes.Clear();
        for (float left = FlakesOverTheScene * flakes.life; left >= 1; left--)
            flakes.Emit(new(Stage.RandomBetween(sky.Left, sky.Right), Stage.RandomBetween(sky.Bottom, sky.Top)));
    }
}
