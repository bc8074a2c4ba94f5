/*
 * Adds one rule to the base handler: while hidden, the wrist accepts nothing.
 */
namespace Wuvi.Characters.Accessories;

/// <summary>The wrist, which takes bracelets.</summary>
public sealed class IEWristHandler : IEBodyAccessoryHandler
{
    public override void Init() => id = ID.WRIST_ACCESSORY_HANDLER;

    public override bool Accepts(IObject thing) => !IsHidden && base.Accepts(thing);
}
