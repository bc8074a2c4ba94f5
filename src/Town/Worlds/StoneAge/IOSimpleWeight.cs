namespace Wuvi.Worlds.StoneAge;

/// <summary>A thing so heavy that it trails behind the finger.</summary>
public sealed class IOSimpleWeight : IOSimple
{
    /// <summary>How eagerly it follows; ordinary things have 10.</summary>
    public float heaviness = 2;

    public override void Init()
    {
        base.Init();
        speedMultiplier = new(heaviness);
    }
}
