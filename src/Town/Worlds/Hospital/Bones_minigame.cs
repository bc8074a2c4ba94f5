using Wuvi.Kit.Care;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hospital;

/// <summary>Somebody's bones, one of which is broken. A new one is carried there and heals it.</summary>
public sealed class Bones_minigame : IOTapTarget, ITreatment, IStartsAnew
{
    const float SecondsToSeeIt = 2;

    /// <summary>The places at which each limb can be broken.</summary>
    [Own] public List<Brokenbones> rightbrokenhand = [], leftbrokenhand = [], rightbrokenleg = [], leftbrokenleg = [];

    /// <summary>What each limb looks like when it is mended.</summary>
    [Own] public Node righthealedhand = null!, lefthealedhand = null!, righthealedleg = null!, lefthealedleg = null!;

    /// <summary>The new bone.</summary>
    [Own] public Bone bone = null!;

    public bool IsDone { get; private set; }

    (string Tag, List<Brokenbones> Breaks, Node Healed)[] Limbs =>
    [
        (Limb.RightHand, rightbrokenhand, righthealedhand), (Limb.LeftHand, leftbrokenhand, lefthealedhand),
        (Limb.LeftLeg, leftbrokenleg, lefthealedleg), (Limb.RightLeg, rightbrokenleg, righthealedleg),
    ];

    public static bool IsLimb(string tag) => tag is Limb.RightHand or Limb.LeftHand or Limb.LeftLeg or Limb.RightLeg;

    public override void Init()
    {
        base.Init();
        Get<GamePanel>()!.Closed += Disablehealedsprite;
        Disablehealedsprite();
    }

    /// <summary>Breaks a bone of the limb with that tag.</summary>
    public void Break(string limb)
    {
        switch (limb)
        {
            case Limb.RightHand: Brokenrighthand(); break;
            case Limb.LeftHand: Brokenlefthand(); break;
            case Limb.LeftLeg: Brokenleftleg(); break;
            case Limb.RightLeg: BrokenrightLleg(); break;
        }
    }

    public void Brokenrighthand() => BreakOneOf(rightbrokenhand);

    public void Brokenlefthand() => BreakOneOf(leftbrokenhand);

    public void Brokenleftleg() => BreakOneOf(leftbrokenleg);

    public void BrokenrightLleg() => BreakOneOf(rightbrokenleg);

    /// <summary>Whatever is broken is whole.</summary>
    public void Healedhandleg()
    {
        foreach (var (_, breaks, healed) in Limbs)
        {
            if (!breaks.Exists(place => place.Node.ActiveSelf)) continue;
            foreach (var place in breaks) place.Node.Show(false);
            healed.Show(true);
        }
        IsDone = true;
        PlaySound("win");
        Run(Endminigame());
    }

    /// <summary>Nothing is broken or mended, and the new bone is back.</summary>
    public void Disablehealedsprite()
    {
        foreach (var (_, breaks, healed) in Limbs)
        {
            foreach (var place in breaks) place.Node.Show(false);
            healed.Show(false);
        }
        bone.Positioning();
    }

    void BreakOneOf(List<Brokenbones> places)
    {
        Disablehealedsprite();
        IsDone = false;
        places.GetRandomElement().Node.Show(true);
    }

    Steps Endminigame()
    {
        yield return Wait.Seconds(SecondsToSeeIt);
        // Closed early, it may show another break by now.
        if (IsDone) Get<GamePanel>()!.Close();
    }
}

/// <summary>The tags of the spots on a body.</summary>
static class Limb
{
    public const string RightHand = "Righthand", LeftHand = "Lefthand", LeftLeg = "LeftLeg", RightLeg = "RightLeg", Head = "Head";
}

/// <summary>A place at which a bone is broken. A tap makes the new bone show itself.</summary>
public sealed class Brokenbones : IOTapTarget
{
    public override void Init()
    {
        base.Init();
        id = ID.BROKEN_BONES;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.GetAbove<Bones_minigame>()?.bone.Squash(2);
        PlaySound("tap");
        return true;
    }
}

/// <summary>The new bone. It stays on its panel, and over a break it melts into the old one.</summary>
public sealed class Bone : IOSimple
{
    const float KeptPerTick = 0.97f, Gone = 0.1f, SecondsToHeal = 0.5f;

    /// <summary>Where it can be carried.</summary>
    [Own] public Collider? scrollingarea;

    /// <summary>Where it lies at first; left out, where it was drawn.</summary>
    [Own] public Node? boneposition;

    TimedTask? healing;

    public override void Init()
    {
        base.Init();
        id = ID.BONE;
        onReleaseFilter.AddInteractors(ID.BROKEN_BONES);
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (scrollingarea is { } area) position = area.Bounds.Nearest(position);
        return base.OnPositionUpdate(position);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) =>
        healing is { IsRunning: true } ? null : base.OnPointerDown(point, pointerId);

    public override bool GoesTo(IEntity holder) => false;

    public override bool ActsOn(IEntity target) => target is Brokenbones;

    protected override void ActOn(IEntity target) => healing = Run(Healing());

    /// <summary>Back to where it lies at first, at its full size.</summary>
    public void Positioning()
    {
        healing?.Stop();
        LocalScale = Vector2.One;
        Node.Visible = true;
        if (boneposition != null) Get<LoosePart>()!.Home = Node.Parent!.ToLocal(boneposition.Position).SetZ(LocalPosition.Z);
        Get<LoosePart>()!.GoHome();
    }

    Steps Healing()
    {
        PlaySound("pipe click");
        for (; LocalScale.X > Gone; LocalScale *= KeptPerTick) yield return Wait.Frame;
        Node.Visible = false;
        yield return Wait.Seconds(SecondsToHeal);
        Node.GetAbove<Bones_minigame>()?.Healedhandleg();
    }
}
