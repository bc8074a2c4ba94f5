namespace Wuvi.Characters.Parts;

/// <summary>A barrow or a trolley stays on the floor: in a hand it would hide its holder.</summary>
public sealed class TooLargeForHands : Component, INeverHeld;
