using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>
/// A stove whose pan a tap brings near, on a panel. The dish comes out beside it. Its clip "anim1" shows that the fire burns, "anim2" that
/// something cooks, "anim0" neither, and "served" presents a dish.
/// </summary>
public abstract class CookingStove : IOTapTarget, IStartsAnew
{
    /// <summary>The panel with the pan.</summary>
    public Link<GamePanel> miniGameObj;

    /// <summary>The dish, a <see cref="CookedFood_Gk"/>.</summary>
    public Template dish = null!;

    /// <summary>Where the dish appears, above <see cref="servingBoard"/>.</summary>
    [Own] public Node SpawnPos = null!;

    /// <summary>What dishes come down on. As long as something stands there, the next ones come down in front of the stove.</summary>
    [Own] public IEGroundSurface servingBoard = null!;

    const float SecondsToCook = 3;

    [Own] Animator animator = null!;
    Link<CookedFood_Gk> served;
    double cooksUntil;
    int state;

    protected Link<CookingPan> Pan { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.COOKING_POT;
        (animator = Get<Animator>()!).Play("anim0");
        if (miniGameObj.Value is not { } panel) return;
        Pan = panel.Node.GetBelow<CookingPan>(includeInactive: true);
        panel.Closed += Present;
    }

    public override Aim Aim => Aim.At;

    /// <summary>Raw food.</summary>
    public override bool Suits(IObject thing) => thing is IOEatableItem { preparedEatablePrefab: not null };

    /// <summary>Only what a child lets go over its pan.</summary>
    public override bool Accepts(IObject thing) =>
        thing.HeldAt != null && Stage.Time >= cooksUntil && thing.MainCollider.Bounds.Centre.Y >= servingBoard.Top;

    /// <summary>What it cannot cook it refuses, if nothing else on it takes that.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOEatable && !thing.ReachesBelow(Bottom);

    /// <summary>It cooks there for a moment, and comes out where the dishes do.</summary>
    protected override void Receive(IObject thing)
    {
        var food = (IOEatableItem)thing;
        cooksUntil = Stage.Time + SecondsToCook;
        PlaySound("pan-sizzle");
        if (servingBoard.Node.HeldObjects().Any()) this.LetFallBefore(food);
        else food.Position = food.PositionAfterSettingBottom(SpawnPos.Position.Y).SetX(SpawnPos.Position.X).SetZ(SpawnPos.Position.Z);
        food.PrepareEatable(SecondsToCook);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        int now = Stage.Time < cooksUntil ? 2 : Pan.Value is not { turnedOn: true } pan ? 0 : pan.Count == 0 ? 1 : 2;
        if (now != state) animator.Play($"anim{state = now}");
    }

    /// <summary>A pan that was left in the middle is found as it was.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(1);
        PlacePosition();
        return true;
    }

    /// <summary>Brings the panel into the view.</summary>
    public void PlacePosition() => miniGameObj.Value?.Open();

    /// <summary>Sends it away.</summary>
    public void PlaceUp() => miniGameObj.Value?.Close();

    /// <summary>For the panel's switch.</summary>
    public void TurnOn() => Pan.Value?.SwitchOn();

    /// <summary>It is there at once, so that nothing can lose it, and is presented when the panel has left.</summary>
    protected void Serve(Sprite? picture)
    {
        PlaceUp();
        if (picture == null) return;
        var food = (CookedFood_Gk)this.ProduceFresh(dish, SpawnPos.Position, thing => thing is CookedFood_Gk);
        food.Dress(picture);
        if (servingBoard.Node.HeldObjects().Any()) this.LetFallBefore(food);
        else food.OnReleased();
        served = food;
    }

    void Present()
    {
        if (served.Value is not { } food) return;
        served = null;
        food.Squash(-4);
        animator.Restart("served");
        PlaySound("dish-ready");
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (dish.Get<CookedFood_Gk>() == null) check.Mistake(nameof(dish), "it has to be a CookedFood_Gk");
        if (Get<Animator>() is not { } player) check.Mistake(nameof(servingBoard), "it needs \"clips\"");
        else check.NeedsClip(nameof(servingBoard), player, "anim0", "anim1", "anim2", "served");
    }
}
