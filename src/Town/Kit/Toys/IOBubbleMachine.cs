namespace Wuvi.Kit.Toys;

/// <summary>Blows a soap bubble every half second while it is on.</summary>
public sealed class IOBubbleMachine : IOSimpleTap, IRunsUntilStopped
{
    const float AboveMachine = 0.2f, Depth = -46, Pause = 0.5f;

    /// <summary>The bubbles, one of which is blown each time.</summary>
    public List<Template> Items = [];

    TimedTask? spawnTask;

    /// <summary>Whoever puts it away, in a cupboard, a bag or the bin, or to make music, switches it off.</summary>
    public override void IUpdate()
    {
        if (currentState != 0 && (IsAway || !MainCollider.Enabled || spawnTask is { IsRunning: false })) SwitchOff();
        base.IUpdate();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool wasRunning = currentState != 0;
        base.OnTap(point, pointerId);
        stopInstantiate();
        if (!wasRunning) spawnTask = Run(SpawnBubble());
        return true;
    }

    public Steps SpawnBubble()
    {
        while (true)
        {
            iSystem.Spawn(Items.GetRandomElement().Get<IOBubble>()!, new(Position.X, Position.Y + AboveMachine, Depth));
            yield return Wait.Seconds(Pause);
        }
    }

    public void stopInstantiate() => spawnTask?.Stop();

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Items.Count == 0) check.Mistake(nameof(Items), "it has nothing to blow: name a bubble");
    }

    void IRunsUntilStopped.Stop()
    {
        if (currentState != 0) SwitchOff();
    }

    void SwitchOff()
    {
        currentState++;
        UpdateState();
        stopInstantiate();
    }
}
