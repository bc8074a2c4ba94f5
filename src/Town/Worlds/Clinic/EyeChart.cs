using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Wearables;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// The mark before the eye chart. For whoever is put there the chart goes out of focus. Each pair of glasses and each lens that they get
/// there helps a little, and they cheer when they see it well.
/// </summary>
public sealed class EyeSectionBlur : IOTapTarget
{
    const float PersonWidth = 1.3f, Cheering = 2.4f;

    /// <summary>The chart.</summary>
    public Link<Blur> blur;

    /// <summary>Where the feet go; a third number is the depth.</summary>
    [Place] public Vector3 standingpos;

    readonly Links<IOSimple> worn = new();

    public override void Init()
    {
        (id, isStatic) = (ID.XRAY, true);
        blur.Value?.Sharpened += Cheer;
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var someone = (CharacterBehaviour)thing;
        var mark = Node.ToWorld(standingpos);
        // Whoever stands there already is not hidden.
        float x = ((float[])[0, -PersonWidth, PersonWidth]).Select(aside => mark.X + aside).FirstOrDefault(IsFree, mark.X);
        someone.MoveTo(someone.PositionAfterSettingBottom(mark.Y).SetX(x).SetZ(mark.Z));
        foreach (var glass in iSystem.Node.All<IOSimple>().Where(item => item is EyeWear or IOLens && WearerOf(item) == someone))
            worn.Add(glass);
        blur.Value?.StartGame();

        bool IsFree(float x) => !iSystem.Node.All<CharacterBehaviour>().Any(other => other != someone && StandsAt(other, x));
    }

    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var glasses in iSystem.Node.All<EyeWear>()) LookThrough(glasses);
        foreach (var lens in iSystem.Node.All<IOLens>()) LookThrough(lens);
    }

    void LookThrough(IOSimple glass)
    {
        var wearer = WearerOf(glass);
        if (wearer == null) worn.Remove(glass);
        else if (IsOnMark(wearer) && !worn.Contains(glass))
        {
            worn.Add(glass);
            blur.Value?.Help();
        }
    }

    static CharacterBehaviour? WearerOf(IOSimple glass) => (glass.Parent is EyeWear frame ? frame : glass).Parent as CharacterBehaviour;

    bool IsOnMark(CharacterBehaviour someone) =>
        StandsAt(someone, MarkX) || StandsAt(someone, MarkX - PersonWidth) || StandsAt(someone, MarkX + PersonWidth);

    float MarkX => Node.ToWorld(standingpos).X;

    bool StandsAt(CharacterBehaviour someone, float x) =>
        Math.Abs(someone.Position.X - x) < PersonWidth / 2 && Math.Abs(someone.Bottom - Node.ToWorld(standingpos).Y) < PersonWidth / 2;

    void Cheer()
    {
        PlaySound("correct");
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>())
        {
            if (!IsOnMark(someone)) continue;
            someone.SetCharacterAnimation("happy_pose", Cheering);
            someone.ShowEmotions(Emoji.Happy);
        }
    }
}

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

/// <summary>A button that turns the focus of the eye chart one way.</summary>
public sealed class BlurChange : IOTapTarget
{
    /// <summary>How far it turns the focus; below 0 it is the other way.</summary>
    public float value = 0.1f;

    /// <summary>The chart.</summary>
    public Link<Blur> blur;

    /// <summary>At the press already, which it keeps.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        PlaySound("number-click");
        blur.Value?.ChangeFocus(value);
        return this;
    }

    public override bool OnTap(Vector2 point, int pointerId) => true;
}
