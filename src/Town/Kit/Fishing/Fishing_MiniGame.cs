using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Fishing;

/// <summary>
/// The water of a fishing game, beside a <see cref="GamePanel"/>. A hook hangs on a line from the tip of a rod. Let go on a fish or on
/// something on the bottom, it comes up with that, and the owner of the game hears of the catch.
/// </summary>
public sealed class Fishing_MiniGame : Component, IStartsAnew
{
    const float EyeAboveHook = 0.4f, RestBelowTip = 2, ReelStep = 0.02f;

    /// <summary>The tip of the rod.</summary>
    [Own] public Node startPt = null!;

    /// <summary>All fish that swim in this game.</summary>
    [Own] public List<Fish_MiniGame> fish_arr = [];

    /// <summary>What the child drags.</summary>
    [Own] public Hook_MiniGame hook = null!;

    /// <summary>Places on the bottom. The first stays empty, so there must be one more than there are things.</summary>
    [Own] public List<Node> objRandomPos = [];

    /// <summary>What lies on the bottom, at another place in every game.</summary>
    [Own] public List<Underwater_objects> obj = [];

    [Own] LineRenderer line = null!;
    Link<CatchTheFish_MiniGame> catchTheFish;
    Template? onHook;
    TimedTask? reeling;

    /// <summary>The hook is on its way up, and no finger gets it.</summary>
    public bool IsReeling => reeling is { IsRunning: true };

    Vector2 Tip => Node.ToLocal(startPt.Position).AsVector2();

    /// <summary>Prepares the water, once, before the first game.</summary>
    public void InitGame(CatchTheFish_MiniGame owner)
    {
        (catchTheFish, line) = (owner, Node.GetBelow<LineRenderer>(includeInactive: true)!);
        AllOff();
    }

    /// <summary>Only the water is left.</summary>
    public void AllOff()
    {
        line.points = [Tip, Tip];
        ShowAll(false);
    }

    /// <summary>All is there, and the line reaches from the rod to the hook.</summary>
    public void AllOn()
    {
        ShowAll(true);
        HangHook();
    }

    /// <summary>Begins a game.</summary>
    public void SetGame()
    {
        foreach (var fish in fish_arr) fish.StartGame(this);
        int[] places = [.. Enumerable.Range(1, objRandomPos.Count - 1)];
        Stage.Random.Shuffle(places);
        foreach (var (thing, place) in obj.Zip(places)) thing.SetGame(objRandomPos[place].LocalPosition);
        hook.StartGame(this);
    }

    /// <summary>The hook comes up: with a catch, told by the template of what the child gets for it, or empty.</summary>
    public void CheckCaught(Template? caught)
    {
        if (IsReeling) return;
        Log.Info("Caught");
        (onHook, reeling) = (caught, Run(ReelIn()));
    }

    public void DrawRope() => line.points[1] = hook.LocalPosition.AsVector2() + EyeAboveHook * Vector2.UnitY;

    /// <summary>What hangs on the hook is caught, also when the panel is closed before it has come up.</summary>
    public void Land()
    {
        reeling?.Stop();
        if (onHook is not { } caught) return;
        onHook = null;
        Log.Info("Fish caught");
        catchTheFish.Value?.FinishGame(caught);
    }

    protected override void Check(SettingsCheck check)
    {
        if (objRandomPos.Count <= obj.Count)
            check.Mistake(nameof(objRandomPos),
                $"the {obj.Count} things on the bottom need {obj.Count + 1} places, for the first stays empty");
    }

    void ShowAll(bool shown)
    {
        foreach (var part in fish_arr.Concat<IObject>(obj).Append(hook)) part.Node.Show(shown);
    }

    void HangHook()
    {
        hook.LocalPosition = new(Tip - RestBelowTip * Vector2.UnitY, hook.Depth);
        hook.ShowCatch(null);
        DrawRope();
    }

    Steps ReelIn()
    {
        Vector2 from = hook.LocalPosition.AsVector2(), to = Tip - EyeAboveHook * Vector2.UnitY;
        for (float way = 0; way <= 1; way += ReelStep)
        {
            hook.LocalPosition = new(Vector2.Lerp(from, to, way), hook.Depth);
            DrawRope();
            yield return Wait.Frame;
        }
        Log.Info("The fishing game begins anew");
        HangHook();
        Land();
    }
}
