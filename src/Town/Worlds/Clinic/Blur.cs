namespace Wuvi.Worlds.Clinic;

/// <summary>A picture that can be out of focus. Turned much too far, it blurs again on the other side.</summary>
public sealed class Blur : Component, IShowsSprites, IStartsAnew
{
    const int Levels = 8;
    const float Farthest = 2, WidthPerUnit = 7, HelpOfGlasses = 1;

    /// <summary>A finger that taps once more than it must does not spoil it.</summary>
    const float SharpWithin = 0.6f;

    /// <summary>Seen while the picture is sharp; may be left out.</summary>
    public Link<Node> sharpSign;

    [Own] readonly List<Sprite> pictures = [];
    float amt;

    public IEnumerable<Sprite> Sprites => pictures;

    public bool IsSharp => Level == 0;

    /// <summary>Somebody has turned it into focus.</summary>
    public event Action? Sharpened;

    int Level => Math.Abs(amt) < SharpWithin ? 0 : (int)MathF.Round(Math.Abs(amt) / Farthest * Levels);

    /// <summary>Somebody new looks at it, and does not see it well.</summary>
    public void StartGame()
    {
        do amt = Stage.Random.Next(-20, 20) / 10; while (amt == 0);
        Show();
    }

    /// <summary>When it cannot be turned farther that way, it says no.</summary>
    public void ChangeFocus(float quantity)
    {
        var (before, wasSharp) = (amt, IsSharp);
        amt = Math.Clamp(amt + quantity, -Farthest, Farthest);
        Show();
        if (amt == before) Node.SayNo();
        else Node.GetAbove<IObject>()?.Squash(0.6f);
        if (IsSharp && !wasSharp) Sharpened?.Invoke();
    }

    /// <summary>Somebody sees it better, whichever way it was turned.</summary>
    public void Help()
    {
        if (!IsSharp) ChangeFocus(-Math.Sign(amt) * Math.Min(HelpOfGlasses, Math.Abs(amt)));
    }

    protected override void Awake()
    {
        var sharp = Get<SpriteRenderer>()!.sprite!;
        pictures.Add(sharp);
        for (int level = 1; level <= Levels; level++) pictures.Add(sharp.Blurred(level * WidthPerUnit * Farthest / Levels));
    }

    void Show()
    {
        Get<SpriteRenderer>()!.sprite = pictures[Level];
        sharpSign.Value?.Show(IsSharp);
    }
}
