namespace Wuvi.Worlds.Monsters.Den;

/// <summary>An instrument, which plays at every tap and fits into a present.</summary>
public sealed class IOMusicInstrument : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        id = ID.MUSIC_INSTRUMENT;
        onReleaseFilter.AddInteractors(ID.GIFT);
    }
}
