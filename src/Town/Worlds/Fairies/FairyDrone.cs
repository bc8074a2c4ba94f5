using Wuvi.Kit.Flying;

namespace Wuvi.Worlds.Fairies;

/// <summary>A drone that dreams of a fairy stone. Once it has been given one it flies, then and at every later tap.</summary>
public sealed class FairyDrone : IODrone
{
    /// <summary>It has been given its stone.</summary>
    public bool hasStone;

    /// <summary>Shown until it has been given its stone.</summary>
    [Own] public Node ThoughtBubble = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.FAIRY_STONE);
        ThoughtBubble.Show(!hasStone);
    }

    public override bool Suits(IObject thing) => thing is FairyStone;

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    /// <summary>A further stone starts it too.</summary>
    protected override void Receive(IObject thing)
    {
        thing.OnDump();
        hasStone = true;
        ThoughtBubble.Show(false);
        StartDrone();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (hasStone) return base.OnTap(point, pointerId);
        ThoughtBubble.SayNo();
        return true;
    }

    [Saved("hasStone")]
    bool HasStone
    {
        get => hasStone;
        set
        {
            hasStone = value;
            ThoughtBubble.Show(!hasStone);
        }
    }
}
