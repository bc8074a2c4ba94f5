namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>A laptop's screen: while the laptop is on, each tap shows the next picture.</summary>
public sealed class Laptop_MSF : IOTapTarget
{
    /// <summary>The pictures that the screen shows in turn.</summary>
    [Own] public List<Node> states = [];

    /// <summary>The laptop's switch, which is on in its state 1.</summary>
    [Own] public IOSimpleTap Tap = null!;

    /// <summary>Heard at each picture.</summary>
    [SoundKey] public string? pageSound;

    /// <summary>The picture that it shows.</summary>
    public int counter { get; private set; }

    bool IsOn => Tap.currentState == 1;

    public override void Init()
    {
        base.Init();
        Show(0);
    }

    /// <summary>Off, it leaves all taps to the switch behind it.</summary>
    public override void IUpdate()
    {
        TouchCollider.Enabled = IsOn;
        base.IUpdate();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOn) UpdateCounter();
        return true;
    }

    public void UpdateCounter()
    {
        iSystem.Audio.PlayOneShot(pageSound);
        Show((counter + 1) % states.Count);
    }

    [Saved("counter")]
    int Picture
    {
        get => counter;
        set => Show(Math.Clamp(value, 0, states.Count - 1));
    }

    void Show(int picture)
    {
        counter = picture;
        states.ShowOnly(picture);
    }
}
