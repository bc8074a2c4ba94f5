namespace Wuvi.Worlds.Arcade;

/// <summary>
/// A car to dress up. At a tap on a bare one the next model stands there. One that has wheels or stickers only hoots, and its podium's
/// button changes it: then the next model is bare, and whatever stuck to the one before is back where it came from. Each of its
/// "States" is a model.
/// </summary>
public sealed class ChangeCar : IOSimpleTap
{
    /// <summary>Where the front and back wheels of each model go.</summary>
    [Own] public List<Node> Frontwheels = [], Backwheels = [];

    /// <summary>Heard at a tap that leaves it as it is.</summary>
    [SoundKey] public string? hootSound;

    [Own] ChangeWheels? wheels;

    /// <summary>The model that is shown.</summary>
    Node? Model => States.ElementAtOrDefault(currentState);

    List<DecorativeCar> Stickers => Model?.GetAllBelow<DecorativeCar>().ToList() ?? [];

    public override void Init()
    {
        isStatic = true;
        wheels = iSystem.Node.GetBelow<ChangeWheels>(includeInactive: true);
        base.Init();
    }

    /// <summary>A tap on what sticks to it, or on who sits in it, is meant for them.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Node.HasThingAt(point)) return false;
        if (wheels is { AreOn: true } || Stickers.Any(places => places.Child.Any()))
        {
            iSystem.Audio.PlayOneShot(hootSound);
            Squash(-2);
        }
        else ChangeModel();
        return true;
    }

    /// <summary>Whatever it wears.</summary>
    public void ChangeModel()
    {
        foreach (var places in Stickers) places.TakeOff();
        wheels?.Reset();
        base.OnTap(Position.AsVector2(), 0);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Frontwheels.Count != States.Count || Backwheels.Count != States.Count)
            check.Mistake(nameof(Frontwheels),
                $"every one of its {States.Count} models needs a place for its front and for its back wheel");
    }
}
