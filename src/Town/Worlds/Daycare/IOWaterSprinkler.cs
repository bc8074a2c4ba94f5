namespace Wuvi.Worlds.Daycare;

/// <summary>A watering can. A plant grows by a picture about every two seconds under it.</summary>
public sealed class IOWaterSprinkler : PotTool
{
    const float Rhythm = 2;

    /// <summary>The water that it pours.</summary>
    [Own] public Particles WateringEffect = null!;

    /// <summary>Heard while it runs.</summary>
    [SoundKey] public string? wateringSound;

    float timer;

    protected override int Kind => ID.WATER_SPRINKLER;

    protected override bool WorksOn(IOPot pot) => pot.hasPlant;

    protected override void Begin(IOPot pot)
    {
        timer = 0;
        pot.startGrowing();
        WateringEffect.playing = true;
        iSystem.Audio.PlayOn(Node.GetOrAddComponent<AudioSource>(), wateringSound, endlessly: true);
    }

    protected override void GoOn(IOPot pot)
    {
        timer += Stage.TickSeconds;
        if (MathF.Round(timer % Rhythm) == 0) pot.startGrowing();
    }

    protected override void End()
    {
        WateringEffect.playing = false;
        Get<AudioSource>()?.Stop();
    }
}
