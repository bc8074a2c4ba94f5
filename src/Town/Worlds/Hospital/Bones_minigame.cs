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

    /// <summary>The new bone, which heals a broken one.</summary>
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
