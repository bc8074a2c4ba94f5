using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Aliens;

/// <summary>A machine for hot drinks, each of which has a button of its own. A tap on the machine gives the last one again.</summary>
public sealed class IOCoffeMachine : IOIceCreamMachine
{
    public override void Init()
    {
        base.Init();
        Show(liquidColor);
    }

    /// <summary>Serves that drink.</summary>
    public void SelectColor(Tint colour)
    {
        Show(colour);
        OnTap(Vector2.One, 0);
    }

    [Saved("liquidColor")]
    Tint Coffee
    {
        get => liquidColor;
        set => Show(value);
    }

    void Show(Tint colour)
    {
        liquidColor = colour;
        foreach (var layer in liquids) layer.tint = colour;
    }
}
