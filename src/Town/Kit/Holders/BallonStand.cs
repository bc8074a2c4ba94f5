namespace Wuvi.Kit.Holders;

/// <summary>A stand with a place for each balloon: the first free one takes it. On a full stand it sticks where it was let go.</summary>
public sealed class BallonStand : StickyNotes_Handler
{
    protected override int NoteKind => ID.BALLOON;

    public override void Init()
    {
        base.Init();
        id = ID.BALLON_STAND;
    }
}
