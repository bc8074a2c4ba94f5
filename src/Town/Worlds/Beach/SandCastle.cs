using System.Globalization;

namespace Wuvi.Worlds.Beach;

/// <summary>
/// A castle that grows under the digger ("anim1") and crumbles under the bucket ("anim0"), a little at a time. It is found again as far
/// as it had come.
/// </summary>
public sealed class SandCastle : IObject
{
    const float SecondsToForm = 2.3f, SecondsToBreak = 2;
    const string ClipKey = "clip", PartKey = "part", FormedKey = "formed", BrokenKey = "broken";

    /// <summary>Heard when its flag goes up, and when all is flat again.</summary>
    [SoundKey] public string? formedSound, brokenSound;

    /// <summary>Shows how far the castle has come.</summary>
    [Own, SetByCode] public Animator anim = null!;

    /// <summary>How long the tool whose turn it is has worked on it, and so how far the clip has come.</summary>
    float played;

    /// <summary>It stands, and the bucket may break it.</summary>
    public bool castleformed { get; private set; }

    /// <summary>No breaking is under way.</summary>
    public bool castlebroken { get; private set; } = true;

    /// <summary>The next dig begins at the beginning.</summary>
    public bool playonce { get; private set; } = true;

    bool IsDug => castlebroken && !playonce;

    bool IsHigh => IsDug && played > SecondsToForm;

    bool IsFlat => !castlebroken && played > SecondsToBreak;

    public override void Init()
    {
        (id, isStatic, anim) = (ID.SAND_CASTLE, true, Get<Animator>()!);
        onReleaseFilter.AddInteractors(ID.SAND_CASTLE, ID.BUCKETBEACH);
        anim.speed = 0;
        // What lies where it is going to stand can be picked up.
        TouchCollider.Enabled = false;
    }

    /// <summary>False while it is being broken.</summary>
    public bool BeginDigging()
    {
        if (!castlebroken) return false;
        if (playonce) Begin("anim1");
        playonce = false;
        anim.speed = 1;
        return true;
    }

    /// <summary>False when there is nothing to break.</summary>
    public bool BeginBreaking()
    {
        if (!castleformed) return false;
        if (castlebroken) Begin("anim0");
        castlebroken = false;
        anim.speed = 1;
        return true;
    }

    /// <summary>A tick of the digger's work. False when the bucket has begun meanwhile.</summary>
    public bool Dig() => Work(IsDug);

    /// <summary>A tick of the bucket's work.</summary>
    public bool Break() => Work(!castlebroken);

    /// <summary>The digger leaves. Once formed, the castle is so until it is broken.</summary>
    public void EndDigging()
    {
        if (!IsDug) return;
        anim.speed = 0;
        if (castleformed || !IsHigh) return;
        Finish(formedSound);
        castleformed = true;
    }

    /// <summary>The bucket leaves.</summary>
    public void EndBreaking()
    {
        if (castlebroken) return;
        anim.speed = 0;
        if (!IsFlat) return;
        Finish(brokenSound);
        (castleformed, castlebroken, playonce) = (false, true, true);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        if (playonce || IsFlat) return node;
        (node[ClipKey], node[PartKey]) = (anim.CurrentClip, (played / anim.Length).ToString(CultureInfo.InvariantCulture));
        (node[FormedKey], node[BrokenKey]) = (castleformed || IsHigh, castlebroken);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Text(ClipKey) is not ("anim0" or "anim1") || node.Number(PartKey) is not { } part) return;
        (castleformed, castlebroken, playonce) = (node.Flag(FormedKey), node.Flag(BrokenKey), false);
        anim.PlayFrom(node.Text(ClipKey)!, Math.Clamp(part, 0, 1));
        played = part * anim.Length;
        anim.speed = 0;
    }

    void Begin(string clip)
    {
        anim.Restart(clip);
        played = 0;
    }

    bool Work(bool isItsTurn)
    {
        if (isItsTurn) played = Math.Min(played + Stage.TickSeconds, anim.Length);
        return isItsTurn;
    }

    /// <summary>What is left of the clip plays by itself.</summary>
    void Finish(string? sound)
    {
        (anim.speed, played) = (1, anim.Length);
        iSystem.Audio.PlayOneShot(sound);
    }
}
