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

    /// <summary>Shows it.</summary>
    [Own, SetByCode] public Animator anim = null!;

    /// <summary>How long each tool has worked on it.</summary>
    float digSeconds, breakSeconds;

    /// <summary>How far the clip has come.</summary>
    float played;

    /// <summary>It stands, and the bucket may break it.</summary>
    public bool castleformed { get; private set; }

    /// <summary>No breaking is under way.</summary>
    public bool castlebroken { get; private set; } = true;

    /// <summary>The next dig begins at the beginning.</summary>
    public bool playonce { get; private set; } = true;

    public override void Init()
    {
        (id, isStatic, anim) = (ID.SAND_CASTLE, true, Get<Animator>()!);
        onReleaseFilter.AddInteractors(ID.SAND_CASTLE, ID.BUCKETBEACH);
        (formedSound, brokenSound) = (iSystem.Audio.GetAudioKey(formedSound, ""), iSystem.Audio.GetAudioKey(brokenSound, ""));
        anim.speed = 0;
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

    /// <summary>A tick of the digger's work.</summary>
    public void Dig() => Work(ref digSeconds);

    /// <summary>A tick of the bucket's work.</summary>
    public void Break() => Work(ref breakSeconds);

    /// <summary>It stays as it is until a tool comes back. Once formed, it is so until it is broken.</summary>
    public void Rest()
    {
        anim.speed = 0;
        if (digSeconds > SecondsToForm)
        {
            (castleformed, digSeconds) = (true, 0);
            iSystem.Audio.PlayOneShot(formedSound);
        }
        if (breakSeconds <= SecondsToBreak) return;
        (castleformed, castlebroken, playonce, digSeconds, breakSeconds) = (false, true, true, 0, 0);
        iSystem.Audio.PlayOneShot(brokenSound);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node["name"] = Name;
        if (playonce && !castleformed) return node;
        (node[ClipKey], node[PartKey]) = (anim.CurrentClip, (played / anim.Length).ToString(CultureInfo.InvariantCulture));
        (node[FormedKey], node[BrokenKey]) = (castleformed, castlebroken);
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

    void Work(ref float seconds)
    {
        seconds += Stage.TickSeconds;
        played += Stage.TickSeconds;
    }
}
