using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>
/// A rolling pin. Held over dough for a moment it makes a raw pizza of it. It rolls with the clip "anim1"; "anim0" is rest.
/// </summary>
public sealed class IORoller : IOSimple
{
    const float RollingSeconds = 1.2f, Flatness = 0.35f;

    /// <summary>Plays its clips; left out, the one on its own node. Without any it does not roll.</summary>
    [Own] public Animator? animator;

    /// <summary>The raw pizza that it makes of dough.</summary>
    public Template rawPizza = null!;

    /// <summary>Marks where the pizza is made; left out, where the dough lay.</summary>
    [Own] public Node? posObj;

    /// <summary>What it is rolling: each piece once, however often the pin comes back to it.</summary>
    readonly HashSet<int> underWay = [];

    /// <summary>It has made a pizza since it came to the dough.</summary>
    public bool isPizza { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.ROLLER;
        animator ??= Get<Animator>();
        onReleaseFilter.AddInteractors(ID.DOUGH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IObject { id: ID.DOUGH } dough) return base.OnHoverEnter(interactor);
        isPizza = false;
        if (animator == null) return true;
        animator.Restart("anim1");
        if (!underWay.Contains(dough.GetInstanceID())) Run(EnablePizza(dough));
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor.id == ID.DOUGH) isPizza = false;
        animator?.PlayIfItHas("anim0");
        base.OnHoverExit(interactor);
    }

    /// <summary>Goes on when the pin leaves the dough. Nobody else may have used that up meanwhile, or taken it away.</summary>
    public Steps EnablePizza(Link<IObject> dough)
    {
        int piece = dough.Value!.GetInstanceID();
        underWay.Add(piece);
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / RollingSeconds, progress => Flatten(dough.Value, progress)));
        }
        finally
        {
            Flatten(dough.Value, 0);
            underWay.Remove(piece);
        }
        if (isPizza || dough.Value is not { IsLive: true, IsSelected: false } rolled) yield break;
        isPizza = hoverInteractor.Value == rolled;
        MakePizza(rolled);
    }

    static void Flatten(IObject? dough, float part) => dough?.Node.Flourish.Stretch = new(1 + Flatness * part, 1 - Flatness * part);

    void MakePizza(IObject dough)
    {
        var pizza = this.ProduceFresh(rawPizza, posObj?.Position ?? dough.Position, thing => thing is IOPizza);
        var (holder, foot) = posObj == null ? (dough.Parent, dough.Bottom) : (null, pizza.Bottom);
        dough.SetParent(null);
        dough.DestroySceneObject();
        pizza.TakePlace(holder, foot);
        pizza.Squash(-2.5f);
    }
}
