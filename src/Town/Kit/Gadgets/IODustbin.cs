using Wuvi.Kit.Holders;
using Wuvi.Kit.Liquids;
using Wuvi.Palette;

namespace Wuvi.Kit.Gadgets;

/// <summary>Swallows what is dropped into it, unless its lid is on. What it has swallowed comes back where it began.</summary>
public class IODustbin : IOSimple
{
    const float PoofDelay = 0.2f, LidInFront = 0.01f;

    /// <summary>Where the lid's lower edge rests; a third number is its depth.</summary>
    [Place] public Vector3 baseLine;

    [Own] Particles? boomBoom;
    Link<IODustbinTop> lid;

    public IODustbin() => pickSound = "trash sound";

    public virtual bool isClosed => lid.Value != null;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.DUSTBIN;
        boomBoom = Node.GetBelow<Particles>();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>What is worn is too good for it.</summary>
    public override bool Suits(IObject thing) => thing is IOSimple && !ID.IsCharacterAsset(thing.id);

    /// <summary>A thing whose own place is next to the bin would be swallowed again each time it came back.</summary>
    public override bool Accepts(IObject thing) =>
        !isClosed && (thing is IODustbinTop || (!thing.IsComingBack && thing.Position != thing.StartPosition));

    public override bool IsReachedBy(IObject thing) =>
        base.IsReachedBy(thing) && (thing is IODustbinTop || thing.HeldAt == null || thing.IsAimedAt(this));

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        (thing as IODustbinTop)?.PlayLidSound();
    }

    public override void PutBack(IObject thing)
    {
        if (thing is not IODustbinTop top)
        {
            Swallow(thing);
            return;
        }
        top.SetParent(this);
        lid = top;
        var seat = Node.ToLocal(top.PositionAfterSettingBottom(Node.ToWorld(baseLine).Y));
        top.MoveTo(new(baseLine.X, seat.Y, baseLine.Z - LidInFront), isLocal: true);
    }

    /// <summary>A child tries to throw anything away.</summary>
    public override bool SeemsToTake(IObject thing) => thing is not PaletteObject;

    /// <summary>A hat, say, that was held into it lands in front of it. Behind it nobody would find that.</summary>
    public override bool Obstructs(IObject thing) => thing is { HeldAt: not null } and not IInhabitant
        && thing.HasMiddleOver(this) && thing.ReachesBelow(Top) && !thing.ReachesBelow(Bottom);

    /// <summary>The lid rattles, for that is what is in the way.</summary>
    public override void ShowRefusal()
    {
        lid.Value?.PlayLidSound();
        (lid.Value?.Node ?? Node).SayNo();
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is IODustbinTop top)
        {
            lid = null;
            top.PlayLidSound();
        }
        base.OnChildRemoved(child);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(lid.Value);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        this.RestoreChild(node);
    }

    public Steps PlayPoofEffect()
    {
        yield return Wait.Seconds(PoofDelay);
        boomBoom?.Burst(7);
        Squash(3);
    }

    void Swallow(IObject thing)
    {
        thing.Position = new(Position.X, Position.Y + Height, thing.Position.Z);
        thing.OnDump();
        Run(PlayPoofEffect());
        PlayPickSound();
        (thing as IOGlass)?.Reset();
    }
}
