using Wuvi.Characters;
using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Light;
using Wuvi.Palette;

namespace Wuvi.Creator;

/// <summary>The machine on the stage that leads into the chamber, at a tap or when somebody has got in, and the way back.</summary>
public sealed class CreatorSwitch : IOTapTarget
{
    const float FarthestInView = 0.55f, PanPerTick = 0.1f, SecondsToShut = 3;

    /// <summary>Closes and opens the view; left out, the one on its own node.</summary>
    [Own, SetByCode] public TransitionManager transitionManager = null!;

    /// <summary>Where people get in and come out.</summary>
    [Own] public IECharacterSpawner characterSpawner = null!;

    /// <summary>Has the triggers "close" and "open"; left out, the one on its own node.</summary>
    [Own] public Animator? machineAnimator;

    /// <summary>The view moves to the right until this is in its middle; left out, the machine.</summary>
    [Own] public Node? chamberTransform;

    /// <summary>One way at a time, in either direction.</summary>
    TimedTask? switching;

    public override bool IsWayOut => true;

    CharacterCreatorInteractiveSystem? creatorIsystem => iSystem as CharacterCreatorInteractiveSystem;

    bool IsSwitching => switching is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        transitionManager ??= Get<TransitionManager>()!;
        machineAnimator ??= Get<Animator>();
        foreach (var collider in Node.GetAllBelow<Collider>())
            if (collider.Get<IEntity>() is null or CreatorSwitch) iSystem.RegisterTouchCollider(collider, this);
        characterSpawner.OnCharacterTakenIn += _ => SwitchToCreator();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        SwitchToCreator();
        return true;
    }

    /// <summary>False while a switch is running.</summary>
    public bool SwitchToCreator() => TryStart(creatorIsystem is { IsCreatorMode: false } system ? GoToCreator(system) : null);

    /// <summary>The button of the chamber that leads to the stage. From an empty one nobody leaves.</summary>
    public bool SwitchToScene() =>
        TryStart(creatorIsystem is { IsCreatorMode: true, characterCreator.character.Value: not null } system ? GoToScene(system) : null);

    /// <summary>Out of the chamber it leads on only when everybody is in place, and all looks are kept.</summary>
    public override bool OnBackButton()
    {
        if (creatorIsystem is not { IsCreatorMode: true } system) return false;
        if (system.characterCreator.IsMoving) return true;
        system.characterCreator.SaveData();
        return false;
    }

    bool TryStart(Steps? steps)
    {
        if (IsSwitching || steps == null) return false;
        switching = Run(steps);
        return true;
    }

    Steps GoToCreator(CharacterCreatorInteractiveSystem system)
    {
        yield return Wait.For(Pan());
        if (characterSpawner.current.Value != null && machineAnimator != null)
        {
            machineAnimator.SetTrigger("close");
            yield return Wait.Seconds(SecondsToShut);
        }
        yield return Wait.For(transitionManager.FadeOut());
        system.gameplay.CloseDrawerAndPicker();
        system.iInputSystem!.ReleaseAllPointers();
        system.SwitchToCreator();
        machineAnimator?.SetTrigger("open");
        yield return Wait.For(transitionManager.FadeIn());
        if (system.characterCreator.character.Value == null) yield return Wait.For(system.BringSomebody());
    }

    /// <summary>She goes by way of the drawer. That is empty while it is shut, so she is fetched again where nobody sees it.</summary>
    Steps GoToScene(CharacterCreatorInteractiveSystem system)
    {
        var (creator, drawer) = (system.characterCreator, system.palette!);
        // She may still be on her way in, or just begin anew.
        yield return Wait.Until(() => !creator.IsBusy);
        creator.SaveData();
        if (drawer.IsShowing != State.Visible)
        {
            drawer.TogglePalette();
            yield return Wait.Seconds(1);
        }
        if (creator.character.Value is not { PreferredGuid: var leaving }) yield break;
        creator.GiveBack(creator.Release());
        yield return Wait.Seconds(1);
        drawer.Close();
        yield return Wait.Seconds(1);
        yield return Wait.For(drawer.database.Prepare(leaving));
        machineAnimator?.SetTrigger("open");
        yield return Wait.For(transitionManager.FadeOut());
        system.iInputSystem!.ReleaseAllPointers();
        if (creator.character.Value == null)
            creator.SetCharacter(drawer.database.Bring(leaving) as CharacterBehaviour, lerp: false, saveData: false);
        system.SwitchToScene();
        yield return Wait.For(transitionManager.FadeIn());
        system.Save();
    }

    Steps Pan()
    {
        var scroller = iSystem.scrollingListner;
        var aim = chamberTransform ?? Node;
        bool IsFarRight() => iSystem.Camera.WorldToViewport(aim.Position.AsVector2()).X > FarthestInView;
        do
        {
            while (IsFarRight())
            {
                float before = scroller.camPosition.X;
                scroller.ChangeCameraPosition(new(before + PanPerTick, 0));
                yield return Wait.Frame;
                // The room may end before that.
                if (scroller.camPosition.X <= before) yield break;
            }
            yield return Wait.Seconds(0.2f);
        }
        while (IsFarRight());
    }
}
