using System.Globalization;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Paths;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Pumps up a tyre, and shows how full that is. It hangs on its hose: it needs a <see cref="LoosePart"/>.</summary>
public sealed class IOAirPump() : HoverTool(ID.AIRPUMP, ID.TIRE, ID.CHARACTER_HAND), IKeepsItsState
{
    /// <summary>The pressure, in four digits.</summary>
    [Own] public Label pressureText = null!;

    /// <summary>The hose on which the pump hangs.</summary>
    [Own] public Rope? cord;

    /// <summary>Heard while it pumps.</summary>
    [SoundKey] public string? airFillingSound;

    protected override string? WorkSound => airFillingSound;

    public override void Init()
    {
        base.Init();
        pressureText.text = Reading(0);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        cord.KeepBehind(this);
        if (isHovering && Target is IOTire tyre && Reading(tyre.airPressure) is var reading && reading != pressureText.text)
            pressureText.text = reading;
    }

    [Saved("Text")]
    string Shown
    {
        get => pressureText.text;
        set => pressureText.text = value;
    }

    protected override bool WorksOn(IObject thing) => thing is IOTire;

    protected override Steps WorkOn(IObject thing) => ((IOTire)thing).Inflate();

    static string Reading(float pressure) =>
        string.Join(' ', ((int)MathF.Round(pressure)).ToString("0000", CultureInfo.InvariantCulture).ToCharArray());
}
