namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A kitchen tool that hangs beside the ladle.</summary>
public class IOLadle_Princess : IORotatingObj_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.CUTLERY;
    }
}
