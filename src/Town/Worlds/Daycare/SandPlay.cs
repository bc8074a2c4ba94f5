namespace Wuvi.Worlds.Daycare;

/// <summary>
/// Sand that shows its first state, a castle, also when one of its tools is let go in it. A mould that is put there leaves its shape.
/// </summary>
public sealed class SandPlay : IOSimpleTap
{
    const float SecondsToComeDown = 0.5f;

    /// <summary>The tools that belong in the sand, such as bucket and spade.</summary>
    public List<Template> tools = [];

    /// <summary>What shows a shape of sand in its first state.</summary>
    public List<Template> moulds = [];

    /// <summary>Where everything else lies.</summary>
    [Own] public IEGroundSurface? bed;

    double restsUntil;

    public override void Init()
    {
        base.Init();
        bed?.OnCharacterAttached += Mould;
    }

    /// <summary>
    /// A shape that lies in the sand has its own taps. Each lifts it a little, and coming down again must not mould it anew.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (bed?.Node.HasThingAt(point) != true) return base.OnTap(point, pointerId);
        restsUntil = Stage.Time + SecondsToComeDown;
        return false;
    }

    public override bool Obstructs(IObject thing) => thing.IsCarried && IsOneOf(tools, thing);

    protected override void SendAway(IObject thing)
    {
        ChangeTo(1);
        this.LetFallBefore(thing);
    }

    static bool IsOneOf(List<Template> templates, IObject thing) =>
        templates.Exists(one => one.Get<IObject>()?.PrefabGuid == thing.PrefabGuid);

    void Mould(IObject arrived)
    {
        if (iSystem.IsRestoring || Stage.Time < restsUntil || !IsOneOf(moulds, arrived) || arrived is not IOSimpleTap mould) return;
        mould.SwitchTo(1);
    }
}
