namespace Wuvi.Kit.Machines;

/// <summary>
/// Beside something whose clips hand out copies: these wait to be taken as what comes out of any machine, and none covers the one before.
/// </summary>
public sealed class HandsOut : Component
{
    const float Apart = 1.1f, RowStep = 0.6f;
    const int Rows = 3, Columns = 3;

    protected override void Awake() => Get<IOSimpleTap>()!.OnObjectInstantiated += copy =>
    {
        (copy as IOSimple)?.MarkAsMade();
        copy.CountAsFresh();
        copy.After(Wait.Frame, () => MoveAside(copy));
    };

    static void MoveAside(IObject copy)
    {
        if (copy is { IsSelected: false, Parent: null })
            copy.OwnFloor.LetFall(copy, Enumerable.Range(0, Rows * Columns).Select(place =>
                new Vector2(copy.Position.X + place % Columns * Apart * copy.Width, copy.Bottom + place / Columns * RowStep)));
    }
}
