using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Worlds.Police;

/// <summary>
/// Five pieces of wire that lie the wrong way. A tap turns one by a quarter, and as long as the wire runs through, hidden doors are open.
/// It begins anew at each visit.
/// </summary>
public sealed class CircuitBoard : Component, IStartsAnew
{
    const float Pitch = 1.1f;

    /// <summary>The straight piece, drawn level, and the corner, drawn from its left edge to its lower one.</summary>
    public Template I_shape = null!, L_shape = null!;

    /// <summary>The pieces lie to the right of it and below.</summary>
    [Own] public Node referencePt = null!;

    /// <summary>Shows that the wire runs through.</summary>
    [Own] public Node? current;

    /// <summary>The doors that it opens.</summary>
    [SetByScene] public Links<IOSewerDoor> sewerDoor = new();

    readonly Vector3[][] pos =
    [
        [new(1, 0, -0.01f), new(2, 0, -0.01f), new(2, -1, -0.01f), new(3, -1, -0.01f), new(3, -2, -0.01f)],
        [new(1, 0, -0.01f), new(2, 0, -0.01f), new(2, -1, -0.01f), new(3, -1, -0.01f), new(3, -2, -0.01f)],
    ];

    /// <summary>1 is straight, 0 a corner.</summary>
    readonly int[][] shape = [[1, 0, 0, 0, 1], [1, 0, 0, 0, 1]];

    /// <summary>How many quarters each is turned now, and should be.</summary>
    readonly int[][] question = [[0, 2, 1, 3, 0], [0, 2, 1, 3, 0]], answer = [[0, 0, 2, 0, 1], [0, 0, 2, 0, 1]];

    [Own] readonly List<CircuitBoardElement> elements = [];
    int puzzleNo;

    /// <summary>A piece has been tapped.</summary>
    public void onChange(int index)
    {
        var turns = question[puzzleNo];
        turns[index] = (turns[index] + 1) % (shape[puzzleNo][index] == 1 ? 2 : 4);
        elements[index].Turn();
        Log.Info($"shape : {string.Concat(turns.Select(turn => $"{turn},"))}");
        Check();
    }

    public void Check()
    {
        bool isComplete = question[puzzleNo].SequenceEqual(answer[puzzleNo]);
        if (isComplete) Log.Info("puzzle is complete");
        current?.Show(isComplete);
        foreach (var piece in elements) piece.current?.Show(isComplete);
        foreach (var door in sewerDoor) door.SetTap(isComplete);
    }

    /// <summary>The pieces are laid out when it is first seen.</summary>
    protected override void OnEnable()
    {
        if (elements.Count > 0) return;
        puzzleNo = Stage.Random.Next(pos.Length);
        for (int i = 0; i < pos[puzzleNo].Length; i++)
        {
            var node = (shape[puzzleNo][i] == 1 ? I_shape : L_shape).Instantiate(Node);
            node.LocalPosition = referencePt.LocalPosition + Pitch * pos[puzzleNo][i];
            var piece = node.Get<CircuitBoardElement>()!;
            piece.SetISystem();
            piece.LocalRotation = 90 * question[puzzleNo][i];
            piece.InitGame(this, i);
            elements.Add(piece);
        }
    }
}
