using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.FireStation.Quarters.Truck;

/// <summary>A house in a toy town, which may burn.</summary>
public sealed class FirePosition_MiniGame : IOTapTarget
{
    /// <summary>The engine that comes.</summary>
    [Own] public FireTruck_MiniGame fireTruck = null!;

    /// <summary>The road on which the toy engine comes to the house.</summary>
    [Own] public IOPath_ChangeDirection startPath = null!;

    /// <summary>The flames, which are seen while the house burns.</summary>
    [Own] public Node fireParticles = null!;

    /// <summary>The engine's clip at this house.</summary>
    public string animString = "anim1";

    [Own] FireControlMiniGame_Frame frame = null!;

    public bool isFireextinguished { get; private set; }

    public override void Init()
    {
        base.Init();
        frame = Node.GetAbove<FireControlMiniGame_Frame>()!;
        startPath.OnPathCompleted += ExtinguishFire;
    }

    /// <summary>While the engine is on its way there is nothing to do but watch.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (frame.Burning == this && fireTruck.isAtStart) startPath.StartJourney(fireTruck);
        Squash(-2);
        return true;
    }

    public void Burn(bool burns)
    {
        fireParticles.LocalScale = Vector2.One;
        fireParticles.Show(burns);
    }

    public void StartTruckAnimation() => fireTruck.StartTruck(animString, fireParticles);

    /// <summary>
    /// The engine has come. The rest runs in the room, so that a town that is put away while its last fire goes out is saved all the same.
    /// </summary>
    public void ExtinguishFire(IObject truck)
    {
        if (frame.Burning == this) Node.GetAbove<FireControlMiniGameManager>()?.Run(PutOut());
    }

    /// <summary>The next house burns when the engine is at home again.</summary>
    Steps PutOut()
    {
        StartTruckAnimation();
        yield return Wait.For(fireTruck.ScaleFire());
        if (IsDestroyed) yield break;
        fireParticles.Show(false);
        isFireextinguished = true;
        fireTruck.animator.Play("anim0");
        startPath.StartReturnJourney(fireTruck);
        yield return Wait.Until(() => !startPath.IsBusy);
        if (IsDestroyed) yield break;
        fireTruck.IsTruckAtStartPos();
        frame.StartNextFire();
    }
}
