using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Arcade;

/// <summary>The arrow to the next design. It shows the one that is chosen.</summary>
public sealed class IOFront : TapButton
{
    /// <summary>One of them is seen at a time.</summary>
    [Own] public List<Node> designs = [];

    /// <summary>Heard at a tap on either arrow.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>The chosen design, counted from 0.</summary>
    public int i { get; private set; }

    public override void Init()
    {
        base.Init();
        ChangeDesign();
    }

    protected override void Press() => Step(1);

    public void Step(int by)
    {
        i = designs.InRound(i + by);
        ChangeDesign();
        iSystem.Audio.PlayOneShot(tapSound);
    }

    [Saved("design")]
    int Design
    {
        get => i;
        set
        {
            if (value < 0 || value >= designs.Count) return;
            i = value;
            ChangeDesign();
        }
    }

    void ChangeDesign() => designs.ShowOnly(i);
}
