using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hospital;

/// <summary>The game on the body scanner's panel: seven grumpy clouds, each of which goes away while a finger rests on it.</summary>
public sealed class MiniGame_MRI : Component, IStartsAnew
{
    const float SecondsToSeeIt = 0.5f;

    /// <summary>The scanner's bed, on which the patient lies.</summary>
    public Link<IEMRIMachine> bed;

    /// <summary>The grumpy clouds.</summary>
    [Own] public List<MRISectionTumor> tumors = [];

    /// <summary>Fly where a cloud has gone.</summary>
    [Own] public Particles? sparks;

    /// <summary>A hand that shows how, until the first cloud has gone. It makes way for the child's finger.</summary>
    [Own] public Node? hand;

    int count;
    TimedTask? ending;

    GamePanel Panel => Get<GamePanel>()!;

    /// <summary>All over again, with every cloud back.</summary>
    public void StartMiniGame()
    {
        ending?.Stop();
        foreach (var cloud in tumors) cloud.ResetGame();
        count = 0;
        ShowHow(true);
        bed.Value?.PlayEnterAnimation();
        MiniGame_Enter();
    }

    public void EndMiniGame() => MiniGame_Exit();

    /// <summary>Another cloud has gone. The last one ends the game.</summary>
    public void IncrementCount()
    {
        ShowHow(false);
        if (++count != tumors.Count) return;
        Log.Info("Game_Over");
        EndMiniGame();
        // The panel's own tasks end as soon as it has left.
        ending = bed.Value?.Run(MiniGame_End_Delay());
    }

    public void ShowHow(bool shown) => hand?.Show(shown && count == 0);

    public void Sparkle(Vector3 place)
    {
        sparks?.Node.Position = place.SetZ(sparks.Node.Position.Z);
        sparks?.Burst(12);
    }

    protected override void Awake() => Panel.Closing += LetOutEarly;

    /// <summary>Nobody must stay in the ring because the panel was closed.</summary>
    void LetOutEarly()
    {
        if (count < tumors.Count && bed.Value is { } scanner && scanner.IsCharacterPresent()) scanner.PlayExitAnimation();
    }

    void MiniGame_Enter()
    {
        Log.Info("MiniGame_Enter");
        Panel.Open();
    }

    void MiniGame_Exit()
    {
        Log.Info("MiniGame_Exit");
        Panel.Close();
    }

    Steps MiniGame_End_Delay()
    {
        yield return Wait.Seconds(SecondsToSeeIt);
        if (bed.Value is not { } scanner || !scanner.IsCharacterPresent()) yield break;
        scanner.PlayExitAnimation();
        (scanner.GetCharacter() as CharacterBehaviour)?.ShowEmotions(Emoji.Happy);
    }
}
