using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Space;

/// <summary>Over the play area of the game that it belongs to.</summary>
public sealed class SpaceShooter_Steering : SteeringArea
{
    protected override ISteered? Steered => Node.GetAbove<SpaceShooter_MiniGame>()?.player;

    protected override void OnDisable() => ForgetFinger();
}
