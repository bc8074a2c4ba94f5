using Wuvi.Core.Barriers;
using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles;

/// <summary>
/// Covers in front of a hidden place. A tap brings the picture puzzle that guards it; when that is finished, one cover after the other
/// fades away. At the next visit all is covered again.
/// </summary>
public sealed class HiddenArea_Manager : IOTapTarget, IShuts, IPuzzleLock, IStartsAnew
{
    const float SecondsToAdmire = 3, SecondsUntilItOpens = 1, OpeningSeconds = 1.5f, FadeStep = 0.01f;

    /// <summary>The covers, in the order in which they fade.</summary>
    [Own] public List<SpriteRenderer> hiddenArea = [];

    /// <summary>What lies behind the covers: nothing can be put on these or taken from them until the puzzle is finished.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>The puzzle. It lies on a panel.</summary>
    public Link<PuzzleFrameManager> puzzlemanager;

    /// <summary>A barrier around the place.</summary>
    public Link<IEBoundaries> boundary;

    /// <summary>Heard when the covers begin to open.</summary>
    [SoundKey] public string? sound;

    [Own] Animator? anim;
    bool isRevealed;
    bool? followed;
    TimedTask? reveal;

    /// <summary>A tap brings the puzzle.</summary>
    public bool isShowing => !isRevealed && reveal is not { IsRunning: true };

    bool IShuts.IsShut => !isRevealed;

    bool IShuts.CanBeLookedOver => true;

    GamePanel? Panel => puzzlemanager.Value?.Node.GetAbove<GamePanel>();

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        boundary.Value?.SetISystem(iSystem);
    }

    /// <summary>A puzzle that was put away unfinished comes back with the next tap.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isShowing) return false;
        Panel?.Open();
        return true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (followed != isRevealed)
        {
            followed = isRevealed;
            if (!isRevealed) ShutDoors();
            foreach (var slot in slots) slot.Get<Compartment>()!.SetOpen(isRevealed);
        }
        if (puzzlemanager.Value is not { puzzlecompleted: true } puzzle) return;
        puzzle.puzzlecompleted = false;
        RunAnew(ref reveal, Reveal());
    }

    void IPuzzleLock.Solve()
    {
        reveal?.Stop();
        foreach (var cover in hiddenArea) cover.tint = cover.tint with { A = 0 };
        Uncover();
    }

    /// <summary>Fingers would reach past the covers into a locker that was left open.</summary>
    void ShutDoors()
    {
        foreach (var slot in slots)
        {
            if (slot.Get<IOAnimatedDoor>() is not { CurrentState: not 0 } door) continue;
            door.ChangeTo(0);
            door.animator?.SkipToEnd();
        }
    }

    void Uncover()
    {
        anim?.Play("anim0");
        isRevealed = true;
        ToggleAllColliders(false);
    }

    Steps Reveal()
    {
        yield return Wait.Seconds(SecondsToAdmire);
        Panel?.Close();
        yield return Wait.Until(() => Panel is not { IsMoving: true });
        yield return Wait.Seconds(SecondsUntilItOpens);
        iSystem.Audio.PlayOneShot(sound);
        anim?.Play("anim1");
        yield return Wait.Seconds(OpeningSeconds);
        foreach (var cover in hiddenArea)
            while (cover.tint.A > 0)
            {
                cover.tint = cover.tint with { A = cover.tint.A - FadeStep };
                yield return Wait.Frame;
            }
        Uncover();
    }
}
