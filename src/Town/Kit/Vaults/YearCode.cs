using System.Globalization;

namespace Wuvi.Kit.Vaults;

/// <summary>A sign with a year, which changes from time to time.</summary>
public sealed class IOCode : IOTapTarget, IStartsAnew
{
    const int FirstYear = 1990, LastYear = 2029;
    const float SecondsToChange = 100;

    /// <summary>Shows the year.</summary>
    [Own] public Label text = null!;

    /// <summary>With 0 the sign keeps what its template says.</summary>
    public int timer = 1;

    public int code { get; private set; }

    public override void Init()
    {
        base.Init();
        Run(Changing());
    }

    Steps Changing()
    {
        while (timer > 0)
        {
            code = Stage.Random.Next(FirstYear, LastYear + 1);
            text.text = code.ToString(CultureInfo.InvariantCulture);
            yield return Wait.Seconds(SecondsToChange);
        }
    }
}

/// <summary>The key that compares what is written on a door with a sign, and opens that door for a while.</summary>
public sealed class Code_verify : IOTapTarget, IStartsAnew
{
    const float SecondsOpen = 100;

    /// <summary>The sign.</summary>
    public Link<IOCode> code;

    /// <summary>What the child has written.</summary>
    public Link<Label> text;

    /// <summary>The door, with the clips "anim0" (shut) and "anim1" (open).</summary>
    public Link<Animator> anim;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? sound;

    TimedTask? closing;

    /// <summary>A right year holds the door open.</summary>
    public bool animplaying { get; set; }

    public override void Init()
    {
        base.Init();
        sound = iSystem.Audio.GetAudioKey(sound);
    }

    /// <summary>Only a right year has the door open for another while; a wrong one changes nothing. The tap goes on.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(sound);
        if (code.Value is not { } sign || text.Value is not { } entry || entry.text != sign.text.text) return false;
        anim.Value?.Play("anim1");
        animplaying = true;
        closing?.Stop();
        closing = Run(CloseLater());
        return false;
    }

    /// <summary>Also for whoever shuts the door before its time.</summary>
    public void Shut()
    {
        closing?.Stop();
        animplaying = false;
        anim.Value?.Play("anim0");
        text.Value?.text = "";
    }

    Steps CloseLater()
    {
        yield return Wait.Seconds(SecondsOpen);
        Shut();
    }
}
