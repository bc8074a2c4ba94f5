namespace Wuvi.Worlds.Arcade;

/// <summary>The button that puts the next pair of wheels onto the car.</summary>
public sealed class ChangeWheels : IOSimpleTap
{
    const string Shown = "wheels";

    /// <summary>The car; left out, the one that it is part of.</summary>
    [Own] public ChangeCar? car;

    /// <summary>Its front and back wheels, one of each for every kind.</summary>
    [Own] public List<Node> wheel1 = [], wheel2 = [];

    /// <summary>Heard when they are on.</summary>
    [SoundKey] public string? wheelSound;

    int? shown;

    /// <summary>The car has wheels.</summary>
    public bool AreOn => shown != null;

    public override void Init()
    {
        isStatic = true;
        car ??= Node.GetAbove<ChangeCar>();
        totalStates = wheel1.Count;
        ShowOnly(null);
        base.Init();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        ShowOnly(currentState);
        currentState = (currentState + 1) % totalStates;
        iSystem.Audio.PlayOneShot(wheelSound);
        Squash(-2.5f);
        return true;
    }

    /// <summary>Takes the wheels off, and begins with the first again.</summary>
    public void Reset()
    {
        ShowOnly(null);
        currentState = 0;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (shown is { } kind) node[Shown] = kind;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Number(Shown) is { } kind && kind >= 0 && kind < totalStates) ShowOnly((int)kind);
    }

    protected override void Check(SettingsCheck check)
    {
        if (wheel1.Count == 0 || wheel1.Count != wheel2.Count)
            check.Mistake(nameof(wheel1), "every front wheel needs a back wheel: \"wheel1\" and \"wheel2\" name as many");
    }

    void ShowOnly(int? kind)
    {
        shown = kind;
        Fit(wheel1, car?.Frontwheels);
        Fit(wheel2, car?.Backwheels);
    }

    void Fit(List<Node> wheels, List<Node>? places)
    {
        foreach (var (kind, wheel) in wheels.Index())
        {
            wheel.Show(kind == shown);
            if (kind == shown && places?.ElementAtOrDefault(car!.CurrentState) is { } place)
                wheel.Position = place.Position.SetZ(wheel.Position.Z);
        }
    }
}
