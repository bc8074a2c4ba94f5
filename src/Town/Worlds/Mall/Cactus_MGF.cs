namespace Wuvi.Worlds.Mall;

/// <summary>A cactus. Let go on another one, the two turn into something new, and after a while they grow again where they stood at first.</summary>
public sealed class Cactus_MGF : IOSimple, IHasNeeds
{
    /// <summary>What this one becomes when another is let go on it.</summary>
    public Template SpawnObject = null!;

    /// <summary>Heard then.</summary>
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

    public override bool SeemsToTake(IObject thing) => false;

    /// <summary>Only a child joins them: one that falls onto another lies beside it.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not Cactus_MGF { IsCarried: true } other || !this.IsAtHand()) return false;
        iSystem.Audio.PlayOneShot(mergingSound);
        Making.Make(SpawnObject.Get<IObject>()!, other, this, cactus => ((IOSimple)cactus).OnDump());
        return true;
    }
}
