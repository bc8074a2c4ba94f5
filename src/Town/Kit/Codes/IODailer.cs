using System.Globalization;
using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Codes;

/// <summary>A key with a number. On a telephone it shows that alone, and somebody answers.</summary>
public class IODailer : IOTapTarget
{
    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? music;

    /// <summary>The display.</summary>
    public Link<Label> text;

    /// <summary>The key's number.</summary>
    public int number;

    /// <summary>Who answers.</summary>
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

/// <summary>A key that writes its number behind the others, as long as the display has room.</summary>
public sealed class IO_Input : IODailer
{
    const int Room = 6;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        string shown = text.Value?.text ?? "";
        Press(shown.Length < Room ? shown + Digits : shown);
        return true;
    }
}

/// <summary>A key that empties the display.</summary>
public sealed class IOCancel : IODailer
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Press("");
        return true;
    }
}

/// <summary>The close button of a panel of keys, which also tells whoever the panel belongs to.</summary>
public sealed class IOClose : IPanelCloser
{
    /// <summary>A telephone, which then hangs up.</summary>
    public Link<IOPhone> phone;

    protected override void TellOwner() => phone.Value?.Ring();
}

/// <summary>A toy telephone: a tap brings its keys, another puts them away. It can be taken off its stand.</summary>
public sealed class IOPhone : IOSimple
{
    const string Dots = "..........";

    /// <summary>The panel with its keys.</summary>
    public Link<GamePanel> dailpad;

    /// <summary>The panel's display.</summary>
    public Link<Label> text;

    [Own] Animator? anim;

    /// <summary>1 while its keys are there.</summary>
    public int tapnumber => dailpad.Value is { IsOpen: true } ? 1 : 0;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Ring();
        if (tapnumber == 0) text.Value?.text = Dots;
        dailpad.Value?.Toggle();
        return true;
    }

    /// <summary>Its clip "anim1".</summary>
    public void Ring() => anim?.Restart("anim1");
}
