namespace Wuvi.Kit.Machines;

/// <summary>
/// A machine's window with one of several choices in it. Two arrows call "Previous" and "Next", the go button calls the machine, and
/// that reads <see cref="IOSimpleTap.CurrentState"/>. The choices are pictures, or else "States" or clips, as on anything that is tapped.
/// </summary>
public class IOChooser : IOSimpleTap
{
    /// <summary>A picture for each choice.</summary>
    public List<Sprite> pictures = [];

    /// <summary>Shows the chosen picture; left out, its own node does.</summary>
    [Own] public SpriteRenderer? display;

    public override void Init()
    {
        isStatic = true;
        display ??= Get<SpriteRenderer>();
        if (pictures.Count > 0) totalStates = pictures.Count;
        base.Init();
    }

    /// <summary>After the last comes the first.</summary>
    public void Next() => Step(1);

    public void Previous() => Step(-1);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("vending machine bottle option change");
        Next();
        return true;
    }

    protected override void ShowState()
    {
        base.ShowState();
        if (pictures.Count > 0) display?.sprite = pictures[currentState];
    }

    void Step(int by)
    {
        SwitchTo(currentState + by);
        Squash(-1.5f);
    }
}
