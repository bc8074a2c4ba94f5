using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Beach;

/// <summary>Turns day into night over the beach, and lights every lamp that blinks.</summary>
public sealed class IODayNight_Beach : IOSimpleTap
{
    /// <summary>What changes with it, such as the sky: it plays "anim" and the number of the state.</summary>
    public Links<Animator> anotherAnimToPlay = new();

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    /// <summary>The tap goes on to whatever is behind it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        foreach (var light in iSystem.Node.All<IOBlinking_Lights>())
            if (light.CurrentState is 0 or 1) light.ChangeTo(1 - light.CurrentState);
        return false;
    }

    protected override void ShowState()
    {
        base.ShowState();
        foreach (var part in anotherAnimToPlay) part.Play($"anim{CurrentState}");
    }

    /// <summary>The sky is as it was left.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var part in anotherAnimToPlay) part.SkipToEnd();
    }
}
