namespace Wuvi.Engine.Drawing;

/// <summary>The light over the scenes: every picture in them is multiplied by it, except near a <see cref="Lamp"/>.</summary>
public class Daylight : Component
{
    /// <summary>White is broad day.</summary>
    public Tint colour = Tint.White;

    protected override void OnEnable() => Stage.Daylight = this;
}
