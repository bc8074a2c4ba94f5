using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Space;

/// <summary>The parts of a robot that have colours of their own.</summary>
public enum RobotPart { Head, Body, Hand, Leg }

/// <summary>
/// A panel with a white robot and two arrows for each of its parts, which step through the colours. It begins anew whenever it comes.
/// </summary>
public sealed class RobotBoard : Component
{
    /// <summary>Cyan, blue, green and red.</summary>
    public static readonly IReadOnlyList<Tint> colorOptions = [new(0, 1, 1), new(0, 0, 1), new(0, 1, 0), new(1, 0, 0)];

    /// <summary>As paint on tin they are softer, like all colours of the town.</summary>
    const float Softness = 0.52f, Brightness = 0.95f;

    /// <summary>The pictures of its head and its body.</summary>
    [Own] public SpriteRenderer headUI = null!, bodyUI = null!;

    /// <summary>The pictures of its arms and its legs.</summary>
    [Own] public List<SpriteRenderer> handUI = [], legUI = [];

    /// <summary>The left and the right arrow of each part.</summary>
    [Own] public List<Button> headButtons = [], bodyButtons = [], handButtons = [], legButtons = [];

    /// <summary>The button that lets the robot out.</summary>
    [Own] public Button export = null!;

    [Own] readonly int[] chosen = new int[4];
    Link<RobotCreator_Minigame> creator;

    GamePanel Panel => Get<GamePanel>()!;

    /// <summary>Rounded as it is written, so that it is found again.</summary>
    public static Tint PaintOf(Tint colour) => Tint.Parse(Tint.FromHsv(colour.ToHsv().Hue, Softness, Brightness).ToHex())!.Value;

    /// <summary>Brings it near, all in the first colour. Nothing while it is there.</summary>
    public void StartGame(RobotCreator_Minigame booth)
    {
        if (Panel.IsOpen) return;
        creator = booth;
        foreach (var part in Enum.GetValues<RobotPart>()) Show(part, 0);
        Panel.Open();
    }

    /// <summary>A step to the left or right. The first and the last colour are the ends.</summary>
    public void ToggleOptions(RobotPart part, int direction) =>
        Show(part, Math.Clamp(chosen[(int)part] + direction, 0, colorOptions.Count - 1));

    public void OnCloseButtonClicked() => Panel.Close();

    /// <summary>One robot each time that it has come.</summary>
    public void OnExportButtonClicked()
    {
        if (!Panel.IsOpen) return;
        OnCloseButtonClicked();
        creator.Value?.Export([.. chosen.Select(index => PaintOf(colorOptions[index]))]);
    }

    protected override void Awake()
    {
        foreach (var (part, arrows) in new[] { headButtons, bodyButtons, handButtons, legButtons }.Index())
        {
            arrows[0].Clicked += () => ToggleOptions((RobotPart)part, -1);
            arrows[1].Clicked += () => ToggleOptions((RobotPart)part, 1);
        }
        export.Clicked += OnExportButtonClicked;
    }

    void Show(RobotPart part, int index)
    {
        chosen[(int)part] = index;
        SpriteRenderer[] images = part switch
        {
            RobotPart.Head => [headUI],
            RobotPart.Body => [bodyUI],
            RobotPart.Hand => [.. handUI],
            _ => [.. legUI],
        };
        foreach (var image in images) image.tint = PaintOf(colorOptions[index]);
    }
}
