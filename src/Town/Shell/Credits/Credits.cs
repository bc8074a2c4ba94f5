using System.Text.RegularExpressions;
using Wuvi.Services;

namespace Wuvi.Shell.Credits;

/// <summary>Who made the town: a text that rolls up through a window while no finger is down, and comes in again from below.</summary>
public sealed class Credits : Component, IUpdates
{
    const float StepPerTick = 0.01f;
    const string Maker = "The founders of Wuvi";

    static readonly string[] Crafts =
    [
        "Project Lead", "Game Design", "Core Programming", "Game Programming",
        "Sound Integration", "Game Art", "Art Composition", "Quality Assurance",
    ];

    /// <summary>Shows the text; its mask is the window.</summary>
    [Own] public Label roll = null!;

    Bounds Window => roll.mask!.Get<Collider>()!.Bounds;

    public void OnDrag(float dy) => Node.Position += Vector3.UnitY * dy;

    public void Update()
    {
        if (Stage.Pointers.Down.Count == 0) OnDrag(StepPerTick);
        float offset = Node.Position.Y - Window.Centre.Y, round = roll.Size.Y + Window.Size.Y;
        if (Math.Abs(offset) > round / 2) OnDrag(-Math.Sign(offset) * round);
    }

    protected override void Awake()
    {
        roll.text = Text();
        Node.Position = Node.Position.SetY(Window.Centre.Y - roll.Size.Y / 2 + Window.Size.Y / 4);
    }

    static string Text()
    {
        var text = new Section().AddTitle("<size=200%>Wuvi<size=100%>").BR().AddTitle(Maker).AddName("Made in 2026").BR()
            .AddCategory("Info And Support").AddName(Paragraph("credits_support"))
            .BR().AddName(Paragraph("credits_saves")).Add($"<size=60%>{InLines(Town.Current.DataFolder)}<size=100%>")
            .BR().AddCategory("Privacy Policy").AddName(Paragraph("privacy_policy_summary"))
            .BR().AddCategory("Disclaimer").Add(Paragraph("credits_disclaimer")).BR().BR();
        foreach (string craft in Crafts) text.BR().AddCategory(craft).AddName(Maker);
        return text.BR().AddCategory("Game Engine").AddName($"Wuvi {PluginManager.Instance.PlayerInfo.currentLaunchVersion}")
            .Add(Paragraph("credits_packages")).ToString();
    }

    /// <summary>A path has no spaces at which a label could break it.</summary>
    static string InLines(string path) => Regex.Replace(path, @".{1,32}([/\\]|$)", "$0<br>");

    static string Paragraph(string key) => $"<size=70%>{LocalizationManager.Instance.GetText(key, "")}<size=100%>";
}
