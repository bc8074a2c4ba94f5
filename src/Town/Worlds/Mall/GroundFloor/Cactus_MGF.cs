namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>
/// A cactus. Let go on another one, the two turn into something new, and after a while they grow again where they stood at first.
/// </summary>
public sealed class Cactus_MGF : IOSimple, IHasNeeds
{
    /// <summary>What this one becomes when another is let go on it.</summary>
    public Template SpawnObject = null!;

    /// <summary>Heard when two turn into something new.</summary>
    [SoundKey] public string? mergingSound;

    public override Aim Aim => Aim.At;

    public void AddTo(Needs needs) => needs.AddByGuid(Fanfare.TemplateGuid);

    public override void Init()
    {
        base.Init();
        id = ID.CAKE;
        onReleaseFilter.AddInteractors(ID.CAKE, ID.HIDDEN_SHELF);
    }

    public override bool Suits(IObject thing) => thing is Cactus_MGF;

    /// <summary>Only a child joins them: one that falls onto another lies beside it.</summary>
    public override bool Accepts(IObject thing) => thing.IsCarried && this.IsAtHand();

    public override bool SeemsToTake(IObject thing) => false;

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(mergingSound);
        Making.Make(SpawnObject.Get<IObject>()!, thing, this, cactus => ((IOSimple)cactus).OnDump());
    }
}
