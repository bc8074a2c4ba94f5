using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Museum;

/// <summary>Takes the gem with its number, and keeps it.</summary>
public sealed class GemSlot : IObject, IStartsAnew
{
    const float StepOfTheMove = 0.1f;

    /// <summary>The number of its gem.</summary>
    public int slotId;

    /// <summary>Heard when the gem goes in.</summary>
    [SoundKey] public string? gemPlacedSound;

    Link<IOGems> gem;

    /// <summary>The gem has arrived.</summary>
    public event Action<IObject>? onSlotFilled;

    public override void Init() => (id, isStatic) = (ID.PUZZLESLOT, true);

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool Suits(IObject thing) => thing is IOGems { id: ID.GEMS } fitting && fitting.gem_Number == slotId;

    /// <summary>It says no to the gem of another slot.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOGems && gem.Value == null;

    public override bool Accepts(IObject thing) => gem.Value == null;

    protected override void Receive(IObject thing)
    {
        gem = (IOGems)thing;
        iSystem.Audio.PlayOneShot(gemPlacedSound);
        thing.SetParent(this);
        thing.MoveTo(new(0, 0, -Units.LayerDepth / 2), new LerpFunction(Easing.Linear, StepOfTheMove) { OnFinish = Settle }, isLocal: true);
    }

    /// <summary>A quick child takes it out again before it has arrived.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child == gem.Value) gem = null;
    }

    void Settle(IObject arrived)
    {
        if (arrived != gem.Value) return;
        gem.Value.SwapFittedSprite(arrived);
        onSlotFilled?.Invoke(arrived);
    }
}
