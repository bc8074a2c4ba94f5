using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>The key that compares what the child has written with a sign, and opens a door for a while.</summary>
public sealed class Code_verify : IOTapTarget, IStartsAnew
{
    const float SecondsOpen = 100, SecondsToForget = 0.8f;

    /// <summary>The sign whose year is the right code.</summary>
    public Link<IOCode> code;

    /// <summary>What the child has written.</summary>
    public Link<Label> text;

    /// <summary>The door's, with the clips "anim0" (shut) and "anim1" (open).</summary>
    public Link<Animator> anim;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? sound;

    TimedTask? closing;

    /// <summary>A right code holds the door open.</summary>
    public bool animplaying { get; private set; }

    /// <summary>Only a right code has the door open for another while; a wrong one changes nothing. The tap goes on.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(sound);
        Squash(-2.5f);
        if (text.Value is not { } entry) return false;
        if (entry.text == code.Value?.text.text) Open();
        else
        {
            entry.Node.SayNo();
            Run(Forget(entry.text));
        }
        return false;
    }

    /// <summary>For a while. The panel on which this key may lie makes way.</summary>
    public void Open()
    {
        if (anim.Value is not { } door) return;
        door.Play("anim1");
        animplaying = true;
        closing?.Stop();
        closing = door.Node.Run(CloseLater());
        Node.GetAbove<GamePanel>()?.Close();
    }

    /// <summary>Shuts the door again, after its time or before.</summary>
    public void Shut()
    {
        closing?.Stop();
        animplaying = false;
        anim.Value?.Play("anim0");
        text.Value?.text = "";
    }

    /// <summary>
    /// Once the wrong code has shaken its head it makes way for the next, of which the child may have written a part by then.
    /// </summary>
    Steps Forget(string wrongCode)
    {
        yield return Wait.Seconds(SecondsToForget);
        if (!animplaying && text.Value is { } entry && entry.text.StartsWith(wrongCode, StringComparison.Ordinal))
            entry.text = entry.text[wrongCode.Length..];
    }

    Steps CloseLater()
    {
        yield return Wait.Seconds(SecondsOpen);
        Shut();
    }
}
