using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// Puts ice, lemon or mint into the full glass that stands in it: a tap on one of its toppings does it, or carrying that to the glass.
/// </summary>
public class IOToppingMachine : IObject
{
    const float Seconds = 1;

    /// <summary>Where a topping comes from.</summary>
    [Own] public Node spawnPos = null!;

    /// <summary>Heard when lemon or mint arrives.</summary>
    [SoundKey] public string? toppingSound;

    /// <summary>Heard when ice falls in.</summary>
    [SoundKey] public string? iceDropSound;

    /// <summary>Where the glass stands.</summary>
    [Own] public Derived_IEMugHolder? glassHolder;

    [Own] Animator? anim;

    public override void Init()
    {
        anim = Get<Animator>();
        Log.Info($"{anim?.Name}");
    }

    /// <summary>Only into a full glass; anything else is refused.</summary>
    public Steps AddTopping(Template topping)
    {
        var glass = new Link<IOGlass>(glassHolder?.Node.GetBelow<IOGlass>());
        if (glass.Value is not { isFilled: true })
        {
            glassHolder?.ShowRefusal();
            yield break;
        }
        anim?.RestartIfItHas("anim1");
        yield return Wait.Seconds(Seconds);
        if (glass.Value is not { } taker) yield break;
        var thing = iSystem.Spawn(topping.Get<IObject>()!, spawnPos.Position);
        taker.AddToppings(thing);
        iSystem.Audio.PlayOneShot(thing is IOIceCube ? iceDropSound : toppingSound);
    }
}

/// <summary>A topping to choose. With a <see cref="LoosePart"/> it can also be carried to whatever that names.</summary>
public class IOToppingItem : IObject
{
    /// <summary>What comes into the glass.</summary>
    public Template toppingItem = null!;

    [Own] IOToppingMachine? _toppingMachine;

    public override void Init()
    {
        isStatic = AsLoosePart == null;
        _toppingMachine = Node.GetAbove<IOToppingMachine>();
        Log.Info($"{_toppingMachine?.Name}");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2);
        return Add();
    }

    public override bool ActsOn(IEntity target) => true;

    /// <summary>The machine puts in one like it, and this one goes home.</summary>
    protected override void ActOn(IEntity target)
    {
        Get<LoosePart>()?.GoHome();
        Add();
    }

    bool Add()
    {
        _toppingMachine?.Run(_toppingMachine.AddTopping(toppingItem));
        return _toppingMachine != null;
    }
}
