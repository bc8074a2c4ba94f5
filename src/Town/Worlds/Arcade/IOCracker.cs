using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Arcade;

/// <summary>The prize of the cracker game. Thrown or tapped, it bursts into confetti where it meets the floor, and is gone.</summary>
public sealed class IOCracker : IOBall
{
    const float Leap = 0.27f, MostSideways = 0.03f, StepForward = 0.6f;

    /// <summary>The template of the burst: a <see cref="Fanfare"/>.</summary>
    [Own] public Fanfare burstEffect = null!;

    /// <summary>A second burst, shown with the first.</summary>
    [Own] public Fanfare? throweffect;

    public override void Init()
    {
        base.Init();
        OnGroundHit += BurstOnCollide;
    }

    /// <summary>It leaps up, out of whatever holds it, and comes down on the floor in front.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsSelected) return false;
        var ground = OwnFloor;
        float foot = Math.Max(ground.bottomLimit, Math.Min(Bottom, ground.Top) - StepForward);
        SetParent(null);
        PlaySound("boing");
        Throw(new(Stage.RandomBetween(-MostSideways, MostSideways), Leap), foot, ground.GetZOrder(foot));
        return true;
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
