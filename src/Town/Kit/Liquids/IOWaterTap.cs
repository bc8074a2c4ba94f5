namespace Wuvi.Kit.Liquids;

/// <summary>
/// A water tap, which runs or is closed. Either way it gives its colour to what is in the vessels below it, and never fills them.
/// </summary>
public class IOWaterTap : IObject, ILiquidFiller
{
    const float Delay = 1;

    /// <summary>The colour of its water.</summary>
    public Tint liquidColor = new(0, 0, 1);

    /// <summary>What is seen only while it runs.</summary>
    [Own] public Node watertap = null!;

    /// <summary>Heard as long as it runs.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>Whether water runs out of it.</summary>
    public bool isTap { get; private set; }

    public override void Init()
    {
        id = ID.WATER_TAP;
        Show();
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        isTap = !isTap;
        Show();
        foreach (var carrier in GetCastedInteractors().OfType<IOLiquidCarrier>()) carrier.FillLiquid(this, Delay);
        return true;
    }

    /// <summary>A running tap colours what is in that vessel.</summary>
    public void FillWater(IEntity entity)
    {
        if (isTap && entity is IOLiquidCarrier carrier && carrier.filler?.tint != liquidColor) carrier.FillLiquid(this, Delay);
    }

    /// <summary>For the running clip's events: whatever was put below the tap meanwhile gets its water, too.</summary>
    public void FillAllBelow()
    {
        foreach (var entity in GetCastedInteractors()) FillWater(entity);
    }

    [Saved("state", AsText = true)]
    int State
    {
        get => isTap ? 1 : 0;
        set
        {
            isTap = value == 1;
            Show();
            Get<Animator>()?.SkipToEnd();
        }
    }

    /// <summary>The clips are "anim0" for closed and "anim1" for running.</summary>
    void Show()
    {
        watertap.Show(isTap);
        Get<Animator>()?.PlayIfItHas(isTap ? "anim1" : "anim0");
        if (isTap && iSystem.Audio.GetAudioClip(tapSound) is { } clip)
            Node.GetOrAddComponent<AudioSource>().Play(clip, SoundManager.BelowTheTune, endlessly: true);
        else Get<AudioSource>()?.Stop();
    }
}
