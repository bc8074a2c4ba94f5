namespace Wuvi.Worlds.Arcade;

/// <summary>The bucket in which the cracker game leaves its catch.</summary>
public sealed class CrackerBucket : IOBasket
{
    /// <summary>Neither it nor anything in it has been moved since.</summary>
    public bool IsFresh => Child.Count > 0 && Child.All(held => held is IOCracker { IsFresh: true });

    public override void OnSelected()
    {
        NoteTouch();
        base.OnSelected();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        NoteTouch();
    }

    void NoteTouch()
    {
        foreach (var cracker in Child.OfType<IOCracker>()) cracker.IsFresh = false;
    }
}
