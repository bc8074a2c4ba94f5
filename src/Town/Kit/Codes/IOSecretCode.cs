namespace Wuvi.Kit.Codes;

/// <summary>
/// A picture that hides a code of digits, drawn anew at every visit. Locks find the scene's first one and compare with it whenever they
/// check, so a scene has one at most.
/// </summary>
public sealed class IOSecretCode : IOSimpleTap
{
    /// <summary>One label for each digit, in reading order.</summary>
    [Own] public List<Label> mytext = [];

    /// <summary>The state in which a tap draws a new code; -1 keeps one for the whole visit.</summary>
    public int codeState = -1;

    /// <summary>The digits as one number.</summary>
    public int code { get; private set; }

    /// <summary>Anything but 0 means that the code can be read.</summary>
    public int states => currentState;

    public override void Init()
    {
        base.Init();
        DrawCode();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (currentState == codeState) DrawCode();
        return true;
    }

    /// <summary>For clips' events.</summary>
    public void PlayTapSound(string sound) => PlaySound(sound);

    void DrawCode()
    {
        code = 0;
        foreach (var label in mytext)
        {
            int digit = Stage.Random.Next(1, 10);
            label.Number = digit;
            code = code * 10 + digit;
        }
    }
}
