using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Daycare;

/// <summary>A mould: whatever is carried over it fills it with snow. When that is taken out, it can be filled again.</summary>
public sealed class Ice_Shaper : IOSimple
{
    /// <summary>What it makes of the snow.</summary>
    public Template snow = null!;

    /// <summary>Where what it makes of the snow stands.</summary>
    [Own] public Node slot = null!;

    [Own] Animator? anim;
    Link<IObject> filler;

    IObject? Snow => slot.HeldObjects().FirstOrDefault();

    public override void Init()
    {
        anim = Get<Animator>();
        base.Init();
    }

    /// <summary>It is itself carried over something: not merely before a wall.</summary>
    public override bool OnHoverEnter(IEntity interactor) => interactor is IObject && Fill();

    public override bool OnHover(IEntity interactor) => true;

    public override void OnHoverExit(IEntity interactor) => anim?.PlayIfItHas("anim0");

    /// <summary>Nothing else asks a mould whether it minds, so it looks itself what is carried over it.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (filler.Value is { } last)
        {
            if (IsOver(last)) return;
            filler = null;
            OnHoverExit(last);
        }
        foreach (var thing in iSystem.Node.All<IObject>())
            if (IsOver(thing) && Fill())
            {
                filler = thing;
                return;
            }
    }

    /// <summary>Merely tapped, it hops out, or it would stand in the one that comes after it.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject made) this.HopOutIfOnlyTapped(made);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Snow);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) this.RestoreItem(item, slot, Hold);
    }

    bool IsOver(IObject thing) =>
        thing is { IsSelected: true, isStatic: false } && thing != this && !Node.IsWithin(thing.Node) && thing.IsOverlapAABB(this);

    bool Fill()
    {
        if (Snow != null) return false;
        var made = this.ProduceFresh(snow, slot.Position);
        Hold(made);
        anim?.PlayIfItHas("anim1");
        return true;
    }

    void Hold(IObject thing)
    {
        thing.SetParent(this, slot);
        thing.GlideOnto(default, atOnce: true);
    }
}
