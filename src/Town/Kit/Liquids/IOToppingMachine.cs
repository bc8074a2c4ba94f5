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
