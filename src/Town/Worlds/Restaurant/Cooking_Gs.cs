using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// The fire of a grill. All food comes off by itself when it is done: what is made for the grill sees to that, and the rest is brown then.
/// </summary>
public sealed class Cooking_Gs : IOTapTarget
{
    const string Cooking = "Cooking_iDLE", Idle = "idle";

    const int Places = 13, TicksPerStep = 3;
    const float Done = 0.7f;

    static readonly Tint Grilled = new(0.78f, 0.56f, 0.36f);

    /// <summary>The grate above it, on whose upper edge food lies. What is done goes over to it.</summary>
    [Own] public IEGroundSurface grate = null!;

    /// <summary>Heard when food is laid on.</summary>
    [SoundKey] public string? sound;

    [Own] Animator cookingAnim = null!;

    public override bool IsAtRest => base.IsAtRest && cookingAnim.CurrentClip != Cooking;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        id = ID.COOKING_POT;
        cookingAnim = Get<Animator>()!;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        bool burns = false;
        for (int i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i].Get<IOEatableItem>() is not { } food) continue;
            burns = true;
            if (food is GrillFood_GS || food.IsMoving || Stage.Frame % TicksPerStep != 0) continue;
            if (food.Brown.G > Done) food.BrownTowards(Grilled);
            else TakeOff(food);
        }
        cookingAnim.Play(burns ? Cooking : Idle);
    }

    public override bool Suits(IObject thing) => thing is IOEatableItem;

    public override bool Accepts(IObject thing) => !thing.ComesBackRaw();

    /// <summary>It says no to food that it cannot grill, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject food)
    {
        food.SetParent(this);
        food.LocalRotationLerped = 0;
        food.MoveTo(SeatOf(food, XBesideOthers(food)), isLocal: true);
        Node.SpreadHeldObjects(grate.localZ);
        cookingAnim.Play(Cooking);
        iSystem.Audio.PlayOneShot(sound);
    }

    public override void PutBack(IObject food)
    {
        food.SetParent(this);
        food.LocalPosition = SeatOf(food, grate.NearestX(food));
        Node.SpreadHeldObjects(grate.localZ);
    }

    /// <summary>It is done, and lies on the grate where it lay.</summary>
    public void TakeOff(IObject food)
    {
        grate.OnHandleInteractee(food);
        food.Squash();
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    protected override void Check(SettingsCheck check) => check.NeedsClip(nameof(grate), Get<Animator>(), Cooking, Idle);

    Vector3 SeatOf(IObject food, float x) =>
        Node.ToLocal(food.PositionAfterSettingBottom(grate.Top + grate.localY).SetX(x)).SetZ(grate.localZ);

    float XBesideOthers(IObject food) => food.Beside(grate, grate.NearestX(food), Node.HeldObjects().Concat(grate.Node.HeldObjects()));
}
