using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Hall;

/// <summary>
/// At a tap in its first state something comes out of it, two seconds later, and a door may open at the same time. Further taps lead
/// through its states, back to the first.
/// </summary>
public sealed class IOSpawnOnTap : IOSimpleTap
{
    const string OnTheirWayKey = "onTheirWay";
    const float SecondsToSpawn = 2;

    /// <summary>Where the new thing comes out.</summary>
    [Own] public Node spawnpos = null!;

    /// <summary>The thing that comes out of it; none where only a door opens.</summary>
    public Template? instantiateobj;

    /// <summary>It gives one thing only, and answers no tap after that.</summary>
    public bool isonetimespawn;

    /// <summary>Heard at once, while the thing is on its way.</summary>
    [SoundKey] public string? animSound;

    /// <summary>A door that the same tap opens.</summary>
    public Link<IOAnimatedDoor> door;

    int onTheirWay;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState == 0)
        {
            Run(SpawnObj(SecondsToSpawn));
            if (door.Value is { CurrentState: 0 } shut) shut.OnTap(point, pointerId);
        }
        else if (isonetimespawn) return false;
        return base.OnTap(point, pointerId);
    }

    /// <summary>It comes down on a free place before the machine.</summary>
    public Steps SpawnObj(float time)
    {
        iSystem.Audio.PlayOneShot(animSound);
        onTheirWay++;
        try
        {
            yield return Wait.Seconds(time);
        }
        finally
        {
            onTheirWay--;
        }
        if (instantiateobj is not { } template) yield break;
        var thing = this.ProduceFresh(template, spawnpos.Position);
        this.LetFallBefore(thing);
        Log.Info($"Object instantiated{thing.Name}");
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (onTheirWay > 0) node[OnTheirWayKey] = onTheirWay;
        return node;
    }

    /// <summary>Whoever left too early gets now what was on its way.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        for (int thing = 0; thing < node.Number(OnTheirWayKey); thing++) Run(SpawnObj(SecondsToSpawn));
    }
}
