namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A record, with the tune that is on it.</summary>
public sealed class IOGramophoneCD : IOSimple
{
    /// <summary>What a gramophone plays of it.</summary>
    public SoundClip? tune;

    public override void Init()
    {
        base.Init();
        id = ID.GRAMOPHONE_CD;
        onReleaseFilter.AddInteractors(ID.CD_HOLDER);
    }

    public override bool OnTap(Vector2 point, int pointerId) => true;
}
