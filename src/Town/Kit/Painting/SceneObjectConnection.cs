using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Painting;

/// <summary>Outlives the scene, and tells another world's boat in which colour this one was painted last.</summary>
public sealed class SceneObjectConnection : Component
{
    /// <summary>Whether there is a mended boat.</summary>
    public bool isBoatRepaired;

    /// <summary>The colour in which the mended boat was painted last.</summary>
    public Tint boatColor = Tint.White;

    /// <summary>The only one that there is; none while there is nothing to tell.</summary>
    public static SceneObjectConnection? Current => GameManager_2.Instance.Node.GetBelow<SceneObjectConnection>(includeInactive: true);

    public static void Tell(Tint colour)
    {
        var carrier = Current ?? new Node("SceneObjectConnect", GameManager_2.Instance.Node).Add<SceneObjectConnection>();
        (carrier.isBoatRepaired, carrier.boatColor) = (true, colour);
    }
}
