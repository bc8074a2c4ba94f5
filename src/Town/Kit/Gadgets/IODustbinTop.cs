namespace Wuvi.Kit.Gadgets;

/// <summary>The lid that closes a dustbin.</summary>
public class IODustbinTop : IOSimple
{
    /// <summary>Heard when it is put on a bin or taken off.</summary>
    [SoundKey] public string? dustbinLidSound;

    public override void Init()
    {
        base.Init();
        id = ID.DUSTBIN_TOP;
    }

    public override bool SeemsToTake(IObject thing) => Parent is IODustbin bin && bin.SeemsToTake(thing);

    public override void ShowRefusal() => Parent?.ShowRefusal();

    public void PlayLidSound() => iSystem.Audio.PlayOneShot(dustbinLidSound);
}
