using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Restaurant;

/// <summary>Bakes the cake that the display shows. Its machine's clip "Spawn" brings it out and ends with "OnSpawnAnimEnd".</summary>
public sealed class IOCupcakeSpawner : IOMachineButton
{
    /// <summary>The machine's animator, which plays "Spawn".</summary>
    [Own] public Animator spawnAnimator = null!;

    /// <summary>The cake, an <see cref="IOCupcake"/>.</summary>
    public Template cupcake = null!;

    /// <summary>Where cakes come out.</summary>
    [Own] public Node cupcakeSpawnTransform = null!;

    /// <summary>
    /// The shelf below. A cake comes down on it, or on the plate that stands there. Whatever else lies there hops out in front of the machine.
    /// </summary>
    [Own] public IEGroundSurface tray = null!;

    /// <summary>Heard when one is baked; left out, a chime.</summary>
    [SoundKey] public string? tapSound = "RestaurantScene_cupcake chime sound";

    Link<IOCupcake> _cupcake;

    /// <summary>As long as the clip plays. Looked up and not remembered, so that nothing can jam it.</summary>
    bool isSpawning => spawnAnimator is { CurrentClip: "Spawn", HasEnded: false };

    public override void OnButtonPressed()
    {
        if (isSpawning) return;
        foreach (var old in tray.Node.HeldObjects().Where(thing => !thing.IsHolder)) controller.LetFallBefore(old);
        var cake = (IOCupcake)this.ProduceFresh(cupcake, cupcakeSpawnTransform.Position, thing => thing is IOCupcake);
        cake.SetParent(this, cupcakeSpawnTransform);
        cake.Dress(controller.CurrentCupcakeSprite, controller.CurrentToppingSprite);
        cake.LocalScale = Vector2.One;
        _cupcake = cake;
        iSystem.Audio.PlayOneShot(tapSound);
        spawnAnimator.SetTrigger("Spawn");
    }

    /// <summary>For the end of the clip "Spawn". A cake that a finger has taken out by then has left already.</summary>
    public void OnSpawnAnimEnd()
    {
        if (_cupcake.Value is not { } cake || cake.Parent != this) return;
        _cupcake = null;
        cake.SetParent(null);
        if (tray.Node.GetBelow<IOCupcake>() == null) cake.OnReleased();
        else controller.LetFallBefore(cake);
    }

    protected override void Check(SettingsCheck check)
    {
        if (cupcake.Get<IOCupcake>() == null) check.Mistake(nameof(cupcake), "it has to be an IOCupcake");
        check.NeedsClip(nameof(spawnAnimator), spawnAnimator, "Spawn");
    }
}
