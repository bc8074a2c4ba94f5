using Wuvi.Characters;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.FireStation;

/// <summary>The station's alarm. As long as it rings, everybody starts up again and again, and the engine's light turns.</summary>
public sealed class FireBell : IOSimpleTap
{
    const float SecondsBetweenStarts = 2, SecondsOfAStart = 1.4f;

    /// <summary>The engine's light, if the engine is in this scene.</summary>
    public Link<IOSimpleTap> light;

    float secondsToStart;
    bool wasRinging;

    bool IsRinging => currentState != 0;

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsRinging != wasRinging) light.Value?.ChangeTo(currentState);
        wasRinging = IsRinging;
        secondsToStart = IsRinging ? secondsToStart - Stage.TickSeconds : 0;
        if (!IsRinging || secondsToStart > 0) return;
        secondsToStart = SecondsBetweenStarts;
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>()) StartUp(someone);
    }

    /// <summary>Sleepers only yawn. Whoever is busy goes on with that.</summary>
    static void StartUp(CharacterBehaviour someone)
    {
        if (someone.State is not { } state || someone.animator.CurrentClip != state.Pose) return;
        string clip = state.Name switch
        {
            CharacterState.SIT => "Sitting_Lady_shock",
            CharacterState.SLEEP => $"{state.Pose} tapped",
            _ => "shock_pose",
        };
        if (someone.animator.Has(clip)) someone.SetCharacterAnimation(clip, SecondsOfAStart);
    }
}
