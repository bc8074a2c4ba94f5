using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Codes;

/// <summary>A toy telephone: a tap brings its keys, another puts them away. It can be taken off its stand.</summary>
public sealed class IOPhone : IOSimple
{
    const string Dots = "..........";

    /// <summary>The panel with its keys.</summary>
    public Link<GamePanel> dailpad;

    /// <summary>The display on its panel of keys.</summary>
    public Link<Label> text;

    [Own] Animator? anim;

    /// <summary>1 while the panel with its keys is open, else 0.</summary>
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

    /// <summary>It rings: the clip "anim1" plays.</summary>
    public void Ring() => anim?.Restart("anim1");
}
