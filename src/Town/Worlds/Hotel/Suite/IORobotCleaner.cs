namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A cleaning robot that glitters, raises dust and hums for as long as it is dragged about.</summary>
public sealed class IORobotCleaner : IOSimple
{
    /// <summary>Has the robot's clips: "anim0" is rest.</summary>
    [Own] public Node robotRigg = null!;

    /// <summary>Fly while it is dragged.</summary>
    [Own] public Particles? glitter, dustEffect;

    /// <summary>Heard while it is dragged.</summary>
    [SoundKey] public string? cleaningSound;

    public Animator? animator => robotRigg.Get<Animator>();

    public override void Init()
    {
        base.Init();
        id = ID.ROBOT_DIAS;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.COUNTER_SURFACE);
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
        Clean(false);
    }

    public override void OnSelected()
    {
        animator?.Play("anim0");
        iSystem.Audio.PlayInLoop(cleaningSound);
        Clean(true);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        if (glitter is { playing: true } || dustEffect is { playing: true }) iSystem.Audio.StopInLoopSound();
        Clean(false);
        base.OnReleased();
    }

    /// <summary>What it carries, but for people, whom the palette keeps.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing => thing.SetParent(this));

    void Clean(bool isCleaning)
    {
        glitter?.playing = isCleaning;
        dustEffect?.playing = isCleaning;
    }
}
