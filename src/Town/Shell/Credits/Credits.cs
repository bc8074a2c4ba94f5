/*
 * Builds one long text in Awake and moves the node that carries it past a window. Each Update adds
 * a small step while no pointer is down, then wraps the position. CreditsScroller pulls through
 * the same OnDrag, which has no limit of its own, so a long pull is also brought round by that
 * check.
 */
using System.Text.RegularExpressions;
using Wuvi.Services;

namespace Wuvi.Shell.Credits;

/// <summary>Who made the town: a text that rolls up through a window while no finger is down, and comes in again from below.</summary>
public sealed class Credits : Component, IUpdates
{
    /// <summary>
    /// Counted per tick and not scaled by time, so the rolling speed follows the tick rate.
    /// </summary>
    const float StepPerTick = 0.01f;

    /// <summary>Each with the key of its word.</summary>
    static readonly (string Key, string English)[] Crafts =
    [
        ("credits_lead", "Project Lead"), ("credits_design", "Game Design"), ("credits_core", "Core Programming"),
        ("credits_game", "Game Programming"), ("credits_sound", "Sound Integration"), ("credits_art", "Game Art"),
        ("credits_composition", "Art Composition"), ("credits_quality", "Quality Assurance"),
    ];

    /// <summary>Shows the text; its mask is the window.</summary>
    [Own] public Label roll = null!;

    Bounds Window => roll.mask!.Get<Collider>()!.Bounds;

    public void OnDrag(float dy) => Node.Position += Vector3.UnitY * dy;

    public void Update()
    {
        if (Stage.Pointers.Down.Count == 0) OnDrag(StepPerTick);
        float offset = Node.Position.Y - Window.Centre.Y, round = roll.Size.Y + Window.Size.Y;
        // With a text 20 high and a window of 4, round is 24: at offset 12.01 the node drops to
        // -11.99, so the text's top edge, at -1.99, just shows above the window's lower edge at
        // -2.
        if (Math.Abs(offset) > round / 2) OnDrag(-Math.Sign(offset) * round);
    }

    protected override void Awake()
    {
        // Set before the next line, which reads the label's size to place the text's top edge a
        // quarter of the window's height above its centre.
        roll.text = Text();
        Node.Position = Node.Position.SetY(Window.Centre.Y - roll.Size.Y / 2 + Window.Size.Y / 4);
    }

    static string Text()
    {
        string maker = GetText("credits_maker", "The founders of Wuvi");
        var text = new Section().AddTitle("<size=200%>Wuvi<size=100%>").BR().AddTitle(maker)
            .AddName(GetText("credits_year", "Made in 2026")).BR()
            .AddCategory(GetText("credits_info", "Info And Support")).AddName(Paragraph("credits_support"))
            .BR().AddName(Paragraph("credits_saves")).Add($"<size=60%>{InLines(Town.Current.DataFolder)}<size=100%>")
            .BR().AddCategory(GetText("privacy_policy", "Privacy Policy")).AddName(Paragraph("privacy_policy_summary"))
            .BR().AddCategory(GetText("credits_no_warranty", "Disclaimer")).Add(Paragraph("credits_disclaimer")).BR().BR();
        foreach (var (key, english) in Crafts) text.BR().AddCategory(GetText(key, english)).AddName(maker);
        return text.BR().AddCategory(GetText("credits_engine", "Game Engine"))
            .AddName($"Wuvi {PluginManager.Instance.PlayerInfo.currentLaunchVersion}").Add(Paragraph("credits_packages")).ToString();
    }

    /// <summary>A path has no spaces at which a label could break it.</summary>
    static string InLines(string path) => Regex.Replace(path, @".{1,32}([/\\]|$)", "$0<br>");

    /// <summary>
    /// Ends by setting the size back to 100%, or whatever is appended next would stay small.
    /// </summary>
    static string Paragraph(string key) => $"<size=70%>{GetText(key, "")}<size=100%>";

    static string GetText(string key, string english) => LocalizationManager.Instance.GetText(key, english);
}
