using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>An arrow of the juice machine: "upClick" shows the next juice, "downClock" the one before.</summary>
public sealed class IOJuiceCreatorButtons() : NamedButton("upClick", "downClock")
{
    /// <summary>Its machine; left out, the one that it is part of.</summary>
    [Own] public IOJuiceCreator? juiceCreator;

    public override void Init()
    {
        base.Init();
        juiceCreator ??= Node.GetAbove<IOJuiceCreator>();
    }

    protected override void Press(bool isFirst)
    {
        Get<Animator>()?.RestartIfItHas("anim1");
        juiceCreator?.ShowSlide();
        if (isFirst) juiceCreator?.UpButtonClick();
        else juiceCreator?.DownButtonClick();
        juiceCreator?.DisplayFruit();
    }
}
