using Wuvi.Kit.Machines;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>A rock with a diamond in it. It is whole again at each visit.</summary>
public sealed class IODaimond : IOSimple, IStartsAnew, IAnswersKnocks
{
    /// <summary>Its layers, in the order in which they break. The last one stays.</summary>
    [Own] public List<Node> sprites = [];

    /// <summary>What falls out when only the last layer is left.</summary>
    public Template diamond = null!;

    /// <summary>Plays "anim1" when the diamond falls out.</summary>
    [Own] public Animator anim = null!;

    int broken;

    public bool IsOpen => broken >= sprites.Count - 1;

    public override void Init()
    {
        id = ID.HIDDEN_DAIMOND;
        ShowLayer();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    /// <summary>A finger alone does nothing to it, and it says so.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsOpen) Node.SayNo();
        return !IsOpen;
    }

    /// <summary>A hammer that is let go over it would lie behind it, where nobody finds it again.</summary>
    public override bool Obstructs(IObject thing) => isStatic && !thing.ReachesBelow(Bottom);

    /// <summary>Open, it has nothing more to give but sparks.</summary>
    void IAnswersKnocks.AnswerKnock()
    {
        Squash(2);
        if (IsOpen) anim.Restart("anim1");
    }

    public void BreakLayer()
    {
        if (IsOpen) return;
        broken++;
        ShowLayer();
        Squash();
        if (!IsOpen) return;
        anim.Play("anim1");
        // In front of the rock, so that it does not lie hidden behind it.
        var prize = this.Produce(diamond, new(MainCollider.Bounds.Centre, Position.Z - 1));
        SendAway(prize);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (sprites.Count == 0) check.Mistake(nameof(sprites), "it needs one layer at least");
        check.NeedsClip(nameof(anim), anim, "anim1");
    }

    void ShowLayer() => sprites.ShowOnly(broken);
}
