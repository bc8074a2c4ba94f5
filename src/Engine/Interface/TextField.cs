namespace Wuvi.Engine.Interface;

/// <summary>
/// A sheet to write on, of several lines. It has the keyboard as soon as it is there; a finger puts the caret where it points.
/// </summary>
public sealed class TextField : Widget, IUpdates, ITypist
{
    const int TicksPerBlink = 30;

    /// <summary>Shows the lines that fit; flush left, with its node at the left edge.</summary>
    [Own] public Label words = null!;

    /// <summary>Blinks where the next letter will be.</summary>
    [Own] public Node caret = null!;

    /// <summary>Seen as long as nothing is written.</summary>
    [Own] public Node? hint;

    /// <summary>The width at which a line ends and the next begins.</summary>
    [Span] public float width;

    /// <summary>How many lines are seen at once; more of them scroll.</summary>
    public int rows = 1;

    /// <summary>The most letters that it takes.</summary>
    public int longest = 2000;

    /// <summary>Without the space or line's end at which each breaks.</summary>
    readonly List<(int Start, int End)> lines = [];

    string written = "";
    int place, firstRow, lastMove;

    public event Action? Changed;

    /// <summary>Setting it puts the caret behind it.</summary>
    public string Text
    {
        get => written;
        set
        {
            Change("", 0);
            OnTyped(value);
        }
    }

    float Em => words.size / Units.PerWorldUnit;

    float RowHeight => Stage.Content.Alphabet.LineHeight * Em;

    /// <summary>Line breaks count, other control signs don't. A text that is too long is cut.</summary>
    public void OnTyped(string text)
    {
        string clean = string.Concat(text.ReplaceLineEndings("\n").Replace('\t', ' ').Where(sign => sign == '\n' || !char.IsControl(sign)));
        int room = Math.Min(clean.Length, longest - Text.Length);
        if (room > 0 && room < clean.Length && char.IsHighSurrogate(clean[room - 1])) room--;
        if (room <= 0) return;
        Change(Text.Insert(place, clean[..room]), place + room);
    }

    public void OnKey(EditKey key)
    {
        int row = RowOf(place);
        switch (key)
        {
            case EditKey.Left: MoveTo(Before(place)); break;
            case EditKey.Right: MoveTo(After(place)); break;
            case EditKey.Up: MoveTo(row == 0 ? 0 : PlaceAt(row - 1, XOf(place))); break;
            case EditKey.Down: MoveTo(row == lines.Count - 1 ? Text.Length : PlaceAt(row + 1, XOf(place))); break;
            case EditKey.Home: MoveTo(lines[row].Start); break;
            case EditKey.End: MoveTo(lines[row].End); break;
            case EditKey.Backspace when place > 0: Change(Text.Remove(Before(place), place - Before(place)), Before(place)); break;
            case EditKey.Delete when place < Text.Length: Change(Text.Remove(place, After(place) - place), place); break;
        }
    }

    public override void OnPointerDown(Pointer pointer)
    {
        Stage.Keyboard.Focus = this;
        var at = words.Node.ToLocal(new(ToOwnWorld(pointer.Position), 0));
        int row = firstRow + (int)((rows * RowHeight / 2 - at.Y) / RowHeight);
        MoveTo(PlaceAt(Math.Clamp(row, 0, lines.Count - 1), at.X));
    }

    public void Update() =>
        caret.Visible = Stage.Keyboard.Focus.Value == this && (Stage.Frame - lastMove) / TicksPerBlink % 2 == 0;

    protected override void OnEnable()
    {
        Stage.Keyboard.Focus = this;
        Show();
    }

    /// <summary>A sign beyond the first 65,536 is written with two letters, between which the caret never stands.</summary>
    int Before(int index) => Math.Max(0, index - (index > 1 && char.IsSurrogatePair(Text, index - 2) ? 2 : 1));

    int After(int index) => Math.Min(Text.Length, index + (index < Text.Length - 1 && char.IsSurrogatePair(Text, index) ? 2 : 1));

    void Change(string text, int caretAt)
    {
        written = text;
        MoveTo(caretAt);
        Changed?.Invoke();
    }

    void MoveTo(int index)
    {
        (place, lastMove) = (index, Stage.Frame);
        Show();
    }

    void Show()
    {
        BreakLines();
        int row = RowOf(place);
        firstRow = Math.Clamp(firstRow, row - rows + 1, row);
        // Always the same number of lines, for a label grows from its middle. A sign without a letter shows as one question mark.
        words.text = string.Concat(Enumerable.Range(firstRow, rows).Select(index => (index < lines.Count ? Line(index) : "") + "\n"));
        caret.LocalPosition = words.Node.LocalPosition + new Vector3(XOf(place), (rows / 2f - (row - firstRow) - 0.5f) * RowHeight, 0);
        hint?.Show(Text == "");
    }

    string Line(int index) => string.Concat(Text[lines[index].Start..lines[index].End].Where(sign => !char.IsLowSurrogate(sign)));

    void BreakLines()
    {
        lines.Clear();
        var (start, lastSpace, x) = (0, -1, 0f);
        for (int i = 0; i < Text.Length; i++)
        {
            if (Text[i] == '\n')
            {
                lines.Add((start, i));
                (start, lastSpace, x) = (i + 1, -1, 0);
                continue;
            }
            if (Text[i] == ' ') lastSpace = i;
            x += Advance(i);
            if (x <= width || Text[i] == ' ' || i == start) continue;
            // A word that is too long for a line is cut.
            int end = lastSpace < 0 ? i : lastSpace;
            lines.Add((start, end));
            (start, lastSpace, x) = (lastSpace < 0 ? i : lastSpace + 1, -1, 0);
            for (int j = start; j <= i; j++) x += Advance(j);
        }
        lines.Add((start, Text.Length));
    }

    float Advance(int index) =>
        char.IsLowSurrogate(Text[index]) ? 0 : Stage.Content.Alphabet.Advance(Text.AsSpan(index), 0, words.bold) * Em;

    int RowOf(int index) => Math.Max(0, lines.FindLastIndex(line => line.Start <= index));

    float XOf(int index)
    {
        float x = 0;
        for (int i = lines[RowOf(index)].Start; i < index; i++) x += Advance(i);
        return x;
    }

    /// <summary>The nearest gap between two letters of that line.</summary>
    int PlaceAt(int row, float x)
    {
        int index = lines[row].Start;
        for (; index < lines[row].End && x > Advance(index) / 2; index = After(index)) x -= Advance(index);
        return index;
    }
}
