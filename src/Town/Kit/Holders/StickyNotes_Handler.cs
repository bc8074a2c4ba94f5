namespace Wuvi.Kit.Holders;

/// <summary>A board with a place for each note: the first free one takes it. On a full board it sticks where it was let go.</summary>
public class StickyNotes_Handler : StickyPlaces
{
    /// <summary>The places, in the order in which they fill.</summary>
    [Own] public List<Node> notes_slots = [];

    protected sealed override List<Node> Places => notes_slots;

    /// <summary>The kind of note that it takes.</summary>
    protected virtual int NoteKind => ID.STICKYNOTES;

    public override void Init()
    {
        base.Init();
        id = ID.STICKYNOTES_HANDLER;
    }

    public override bool Suits(IObject thing) => thing.id == NoteKind;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => Stick(thing, FreePlace);
}
