namespace Wuvi.Worlds.Hospital;

/// <summary>
/// Draws a heartbeat that runs through its screen. It trembles until the slider is near its hidden place; a tap hides a new one.
/// </summary>
public sealed class WaveForms : IOTapTarget, IStartsAnew
{
    const float TickSeconds = 0.1f, PointGap = 0.1f, Sag = 0.2f, LeastNoise = 0.15f, MostNoise = 0.5f;

    /// <summary>What cleans the line.</summary>
    [Own] public WaveformSlider slider = null!;

    /// <summary>The line, which begins at its node.</summary>
    [Own] public LineRenderer line = null!;

    /// <summary>How many points it has.</summary>
    public int count = 25;

    /// <summary>Plays "anim1" while the line is clean, and "anim0".</summary>
    [Own] public Animator lamp = null!;

    float[] heartBeat = [];

    /// <summary>How far the line trembles: not at all, or between 0.15 and 0.5.</summary>
    public float distortion { get; private set; }

    public override void Init()
    {
        base.Init();
        heartBeat = new float[count];
        foreach (var (place, height) in new[] { (1, 1), (2, -0.5f), (9, 0.5f), (10, -0.25f) })
            if (place < count) heartBeat[place] = height;
        line.points = [.. new Vector2[count]];
        slider.SetISystem(iSystem);
        slider.SetPosition();
        Run(Move());
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        slider.SetPosition();
        iSystem.Audio.PlayOneShot("button");
        return true;
    }

    public void SetDistortion(float value)
    {
        distortion = value < LeastNoise ? 0 : Math.Min(value, MostNoise);
        lamp.Play(distortion == 0 ? "anim1" : "anim0");
    }

    /// <summary>The beat goes on by one point at a time.</summary>
    public Steps Move()
    {
        for (int k = 0; ; k = (k + 1) % count)
        {
            yield return Wait.Seconds(TickSeconds);
            for (int i = 0; i < count; i++)
            {
                float height = heartBeat[(k + i) % count] + distortion * Stage.RandomBetween(-0.5f, 0.5f) - Sag;
                line.points[i] = new(i * PointGap, Math.Clamp(height, -1, 1));
            }
        }
    }
}
