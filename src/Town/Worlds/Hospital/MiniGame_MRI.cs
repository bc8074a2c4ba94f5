using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hospital;

/// <summary>The game on the body scanner's panel: seven grumpy clouds, each of which goes away while a finger rests on it.</summary>
public sealed class MiniGame_MRI : Component, IStartsAnew
{
    const float SecondsToSeeIt = 0.5f;

    /// <summary>The scanner's bed.</summary>
    public Link<IEMRIMachine> bed;

    /// <summary>The clouds.</summary>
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

/// <summary>
/// A cloud in somebody's inside. It fades while a finger rests on it, and keeps what it has faded when the finger leaves.
/// </summary>
public class MRISectionTumor : IObject
{
    const float Gone = 0.1f, Step = 0.05f, StepSeconds = 0.1f;

    /// <summary>Heard when a finger comes, and when it has gone.</summary>
    [SoundKey] public string? tapSound = "mri scan mini game tap sound", successSound = "mri scan mini game success sound";

    [Own] SpriteRenderer spriteRenderer = null!;
    [Own] MiniGame_MRI? mRI;
    TimedTask? fading;

    /// <summary>How much of it is left, from 1 to 0.</summary>
    public float value { get; private set; } = 1;

    /// <summary>Whether it goes away under a finger.</summary>
    protected virtual bool Fades => true;

    public override void Init()
    {
        isStatic = true;
        (spriteRenderer, mRI) = (Node.GetBelow<SpriteRenderer>(includeInactive: true)!, Node.GetAbove<MiniGame_MRI>());
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (value > 0 && fading is not { IsRunning: true })
        {
            iSystem.Audio.PlayOneShot(tapSound);
            Squash(1);
            mRI?.ShowHow(false);
            if (Fades) fading = Run(Fade());
        }
        base.OnPointerDown(point, pointerId);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) fading?.Stop();
        mRI?.ShowHow(true);
        base.OnPointerUp(point, pointerId);
        return this;
    }

    /// <summary>The first step comes at once, so that a child who only taps gets there too.</summary>
    public Steps Fade()
    {
        while (true)
        {
            Show(value - Step);
            if (value < Gone) break;
            yield return Wait.Seconds(StepSeconds);
        }
        Show(0);
        iSystem.Audio.PlayOneShot(successSound);
        mRI?.Sparkle(Position);
        mRI?.IncrementCount();
    }

    public void ResetGame()
    {
        fading?.Stop();
        Show(1);
    }

    void Show(float part)
    {
        value = part;
        spriteRenderer.tint = Tint.White.Faded(part);
    }
}

/// <summary>The button on the scanner: for whoever lies there already, the game begins once more.</summary>
public sealed class MRISectionMainPanel : IOSimple
{
    /// <summary>The panel's game.</summary>
    public Link<MiniGame_MRI> mini;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (mini.Value is not { } game || game.bed.Value is not { } scanner) return false;
        Squash(1);
        PlaySound("tap");
        if (scanner.IsCharacterPresent()) game.StartMiniGame();
        else scanner.ShowRefusal();
        return scanner.IsCharacterPresent();
    }
}
