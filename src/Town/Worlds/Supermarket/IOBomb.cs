namespace Wuvi.Worlds.Supermarket;

/// <summary>A bomb. It falls among the goods of the catching game, and ends it in a cloud of flour.</summary>
public sealed class IOBomb : IOSimple
{
    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator? anim;

    public override void Init()
    {
        base.Init();
        anim ??= Get<Animator>();
    }

    /// <summary>It bursts.</summary>
    public void AfterBombEffect() => anim?.Play("anim1");
}
