namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>Turns the night into day and back: state 0 is night. Until one has passed into the other, taps change nothing.</summary>
public sealed class IODayNightSwitch : IOSimpleTap
{
    bool _canTap = true;

    /// <summary>The stars of its night.</summary>
    public Link<Stars> stars;

    /// <summary>The sky: it plays "anim" and the state's number, and its clips fade the stars.</summary>
    public Links<Animator> anotherAnimToPlay = new();

    /// <summary>Whether a tap changes anything.</summary>
    public bool CanTap
    {
        get => _canTap;
        set => _canTap = value;
    }

    public override void Init()
    {
        base.Init();
        isStatic = true;
        Arrive();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (children.Any(child => child.IsOverlapPoint(point))) return false;
        Turn();
        return true;
    }

    /// <summary>What a tap does, for the sun and the moon themselves.</summary>
    public void Turn()
    {
        if (!CanTap) return;
        CurrentState++;
        UpdateState();
    }

    protected override void ShowState()
    {
        base.ShowState();
        foreach (var part in anotherAnimToPlay) part.Play($"anim{CurrentState}");
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        Arrive();
    }

    /// <summary>The sky is simply as it was left; only the stars, which are dark when a visit begins, come out again.</summary>
    void Arrive()
    {
        foreach (var part in anotherAnimToPlay) part.SkipToEnd();
        if (CurrentState == 0) stars.Value?.FadeInStars();
        else stars.Value?.FadeOutStars();
    }
}
