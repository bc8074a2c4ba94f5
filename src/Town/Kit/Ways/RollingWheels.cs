namespace Wuvi.Kit.Ways;

/// <summary>On whatever rolls: each circle among its parts is a wheel, which turns as far as it goes, and it is heard.</summary>
public sealed class RollingWheels : Component, ILateUpdates
{
    const float StandsStill = 0.002f, TicksOfSilence = 8;

    /// <summary>Heard while it rolls.</summary>
    [SoundKey] public string? sound;

    [Own] List<Collider>? wheels;
    [Own] AudioSource voice = null!;
    float place, stillFor = TicksOfSilence;

    public void LateUpdate()
    {
        float way = Node.Position.X - place;
        place += way;
        bool rolls = Math.Abs(way) > StandsStill;
        stillFor = rolls ? 0 : Math.Min(stillFor + 1, TicksOfSilence);
        if (rolls) Turn(way * Math.Sign(Node.Scale.X));
        if (voice.IsPlaying && stillFor >= TicksOfSilence) voice.Stop();
    }

    /// <summary>For a child's ear: what merely has been put somewhere, as at a visit's beginning, has not rolled there.</summary>
    public void Sound()
    {
        if (!voice.IsPlaying && Get<IEntity>()?.GetISystem()?.Audio.GetAudioClip(sound) is { } clip) voice.Play(clip, 1, endlessly: true);
        stillFor = 0;
    }

    protected override void Awake()
    {
        voice = Node.Add<AudioSource>();
        // What will be loaded later, such as a ball, is no wheel.
        wheels = Node.GetAllBelow<Collider>(includeInactive: true)
            .FindAll(part => part.Node != Node && part.shape.Kind == ShapeKind.Circle);
        place = Node.Position.X;
    }

    void Turn(float way)
    {
        foreach (var wheel in wheels!) wheel.Node.LocalTurn -= float.RadiansToDegrees(way / (wheel.shape.Size.X / 2));
    }
}
