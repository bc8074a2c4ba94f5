namespace Wuvi.Engine.Animation;

/// <summary>Plays clips by name on its template's nodes, or on its node's figure. A clip called "idle" starts by itself.</summary>
public sealed class Animator : Component
{
    /// <summary>The clips; content gives them as "clips".</summary>
    public ClipSet clips = new();

    /// <summary>The node of each of the clips' channels; found when the template is read.</summary>
    [Own] public Node[] targets = [];

    /// <summary>1 is as written, 0 holds the picture.</summary>
    public float speed = 1;

    /// <summary>In so many seconds a clip takes over from one that it breaks off, or all would leap that is tapped again.</summary>
    const float BreaksOff = 0.15f;

    readonly List<AnimatorLayer> layers = [new() { Weight = 1 }];
    Dictionary<string, float>? numbers;
    [Own] IPoser puppet = null!;
    double ownClock;
    bool needsPose;

    public string? CurrentClip => layers[0].Clip?.Name;

    /// <summary>Seconds of the current clip; right in the tick that plays it.</summary>
    public float Length => layers[0].Clip?.Length ?? 0;

    public bool HasEnded => layers[0].HasEnded;

    public bool Has(string clip) => clips.Clips.ContainsKey(clip);

    /// <summary>What its clips may still change: while it rests, anything. A figure's joints are not told.</summary>
    public IEnumerable<(Node Node, Aspect Aspect)> InMotion => puppet is not Puppet ? []
        : !Node.ActiveInTree ? targets.Zip(clips.Channels, (node, channel) => (node, channel.Aspect))
        : layers.SelectMany(layer => layer.Clip?.ChannelsInMotion(layer.HasEnded) ?? [])
            .Select(channel => (targets[channel], clips.Channels[channel].Aspect));

    /// <summary>Plays a clip. Nothing changes when it is current already, even when it has ended.</summary>
    public void Play(string clip, int layer = 0)
    {
        if (Layer(layer).Clip?.Name != clip) Restart(clip, layer);
    }

    /// <summary>For a clip that a template may leave out.</summary>
    public void PlayIfItHas(string clip)
    {
        if (Has(clip)) Play(clip);
    }

    public void RestartIfItHas(string clip)
    {
        if (Has(clip)) Restart(clip);
    }

    /// <summary>An unknown clip is an error, and the current one goes on.</summary>
    public void Restart(string clip, int layer = 0)
    {
        if (!clips.Clips.TryGetValue(clip, out var next))
        {
            Complain($"it has no clip \"{clip}\": add it, or if it may be left out, call PlayIfItHas or RestartIfItHas");
            return;
        }
        bool breaksOff = layers[0] is { Clip.Loops: false, HasEnded: false };
        if (layer == 0) puppet.FadeFromHere(breaksOff ? Math.Max(next.FadeIn, BreaksOff) : next.FadeIn);
        Layer(layer).Start(next, next.IsOffset ? (ownClock + GetFloat("offset") * next.Length) % next.Length : 0);
        needsPose = true;
    }

    /// <summary>Plays a clip from a part of its length, 0 to 1.</summary>
    public void PlayFrom(string clip, float part)
    {
        Restart(clip);
        if (!Has(clip) || layers[0].Clip is not { } playing) return;
        // It may be held there in each tick, and would never arrive.
        puppet.FadeFromHere(playing.FadeIn);
        layers[0].Start(playing, part * playing.Length);
    }

    /// <summary>Shows how a clip ends, for what has been so since the last visit.</summary>
    public void PlayToEnd(string clip)
    {
        Play(clip);
        SkipToEnd();
    }

    /// <summary>Shows how the current clip ends, without its events; a loop just goes on.</summary>
    public void SkipToEnd()
    {
        if (layers[0].Clip is not { Loops: false } clip) return;
        if (clip.Next is { } next) Restart(next);
        else layers[0].End();
        puppet.FadeFromHere(0);
    }

    /// <summary>A trigger plays the clip of its name afresh.</summary>
    public void SetTrigger(string trigger) => Restart(trigger);

    /// <summary>A flag plays the clip "name" or "name off".</summary>
    public void SetBool(string flag, bool value)
    {
        SetFloat(flag, value ? 1 : 0);
        Play(value ? flag : flag + " off");
    }

    /// <summary>The number "offset" (0 to 1, random at first) shifts the clips that run on the animator's own clock.</summary>
    public void SetFloat(string name, float value) => (numbers ??= [])[name] = value;

    public float GetFloat(string name) => numbers?.GetValueOrDefault(name) ?? 0;

    /// <summary>How far a layer's clip overrides the layers below it, in what it names.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        Layer(layer).Weight = Math.Clamp(weight, 0, 1);
        needsPose = true;
    }

    public float GetLayerWeight(int layer) => Layer(layer).Weight;

    protected override void Awake()
    {
        if (Get<Figure>() is { } figure) (puppet, clips) = (figure, figure.skeleton.Clips);
        else puppet = new Puppet(clips, targets);
        SetFloat("offset", Stage.Random.NextSingle());
        PlayIfItHas("idle");
    }

    internal void Advance()
    {
        float seconds = Stage.TickSeconds * speed;
        ownClock += seconds;
        for (int i = 0; i < layers.Count; i++)
        {
            var layer = layers[i];
            needsPose |= !layer.HasEnded || layer.Clip?.Base != null;
            if (layer.Advance(seconds, Node) && layer.Clip!.Next is { } next) Restart(next, i);
        }
        if (needsPose) needsPose = puppet.Pose(layers, ownClock, GetFloat("offset"), seconds);
    }

    AnimatorLayer Layer(int index)
    {
        while (layers.Count <= index) layers.Add(new());
        return layers[index];
    }
}
