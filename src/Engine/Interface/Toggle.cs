namespace Wuvi.Engine.Interface;

/// <summary>A button with two looks that take turns.</summary>
public sealed class Toggle : Button
{
    /// <summary>Whether it shows the look for "on".</summary>
    public bool isOn;

    /// <summary>The look while it is on.</summary>
    [Own] public Node? on;

    /// <summary>The look while it is off.</summary>
    [Own] public Node? off;

    /// <summary>Changes the look without a click.</summary>
    public void Set(bool value)
    {
        isOn = value;
        on?.Show(value);
        off?.Show(!value);
    }

    protected override void Awake() => Set(isOn);

    protected override void Click()
    {
        Set(!isOn);
        base.Click();
    }
}
