namespace Wuvi.Worlds.Monsters.Den;

/// <summary>
/// A present. A tap opens and shuts it, and so does the key by being held over it. Everything that is dropped on it lands at its foot,
/// but for instruments, which fit into it. Whoever comes in finds it wrapped.
/// </summary>
public sealed class IOGiftBox : IOAnimatedDoor, IStartsAnew
{
    public override void Init()
    {
        base.Init();
        id = ID.GIFT_BOX;
    }

    public override bool SeemsToTake(IObject thing) => thing is not IOKey && this.IsOfferedFromAbove(thing);

    /// <summary>An instrument may pass to a place for it. Without one it would vanish behind the present.</summary>
    public override bool Obstructs(IObject thing) =>
        !thing.ReachesBelow(Bottom) && !(thing is IOMusicInstrument && thing.GetCastedInteractors().Any(met => met is IOGifts));

    public override void FromJSON(JsonNode? node) { }

    /// <summary>The key says nothing: only a tap is heard.</summary>
    public void OpenByKey() => ChangeTo(1);
}
