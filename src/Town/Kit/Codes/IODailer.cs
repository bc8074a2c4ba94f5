using System.Globalization;

namespace Wuvi.Kit.Codes;

/// <summary>A key with a number. On a telephone it shows that alone, and somebody answers.</summary>
public class IODailer : IOTapTarget
{
    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? music;

    /// <summary>The display that shows the number.</summary>
    public Link<Label> text;

    /// <summary>The number that the key is for.</summary>
    public int number;

    /// <summary>The face of whoever answers; none where nobody does.</summary>
    public Sprite? caller;

    /// <summary>What shows who answers: it plays "answer".</summary>
    public Link<SpriteRenderer> face;

    protected string Digits => number.ToString(CultureInfo.InvariantCulture);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.Stop();
        Press(Digits);
        if (face.Value is { } shown && caller != null)
        {
            shown.sprite = caller;
            shown.Node.Get<Animator>()?.RestartIfItHas("answer");
        }
        return false;
    }

    protected void Press(string display)
    {
        text.Value?.text = display;
        iSystem.Audio.PlayOneShot(music);
        Squash(-2.5f);
    }
}
