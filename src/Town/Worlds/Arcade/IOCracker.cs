using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Arcade;

/// <summary>The prize of the cracker game. Thrown, it bursts into confetti where it meets the floor, and is gone.</summary>
public sealed class IOCracker : IOBall
{
    /// <summary>The template of the burst: a <see cref="Fanfare"/>.</summary>
    [Own] public Fanfare burstEffect = null!;

    /// <summary>A second one, shown with it.</summary>
    [Own] public Fanfare? throweffect;

    public override void Init()
    {
        base.Init();
        OnGroundHit += BurstOnCollide;
    }

    /// <summary>It tumbles as a ball does, but comes to stand upright.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (Parent != null || !IsMoving) body.Flourish.Turn *= 0.7f;
    }

    void BurstOnCollide()
    {
        burstEffect.ShowAt(this);
        throweffect?.ShowAt(this);
        DestroySceneObject();
    }
}
