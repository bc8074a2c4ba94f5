using Wuvi.Services;
using Wuvi.Services.Dialogs;

namespace Wuvi.Shell.Screens;

/// <summary>Five stars for the town. Many lead to the store, few to a letter to the makers.</summary>
public sealed class RateUs : UIScreen, IAsksForStars
{
    const int StarsForStore = 4, StarsForNothing = 3;
    const float SecondsBetweenStars = 0.07f;

    /// <summary>From left to right; each is a button, and has a clip "shine".</summary>
    [Own] public List<SpriteRenderer> stars = [];

    /// <summary>A star that is not given.</summary>
    public Sprite hollowStar = null!;

    /// <summary>A star that is given.</summary>
    public Sprite ratedStar = null!;

    /// <summary>Gives the stars. It rests until there are some, as <see cref="later"/> does.</summary>
    [Own] public Button submit = null!;

    /// <summary>The button that puts the question off.</summary>
    [Own] public Button later = null!;

    /// <summary>Puts it off at any time.</summary>
    [Own] public Button close = null!;

    /// <summary>All that lies around the panel; it closes it.</summary>
    [Own] public Button background = null!;

    /// <summary>Shows the question.</summary>
    [Own] public Label title = null!;

    /// <summary>Of the words below the buttons, once they can be pressed.</summary>
    public Tint enabledColor = Tint.Parse("#1D8453")!.Value;

    Action<bool>? handler;
    int starsGiven;

    public override void Init()
    {
        foreach (var (index, star) in stars.Index()) star.Get<Button>()!.Clicked += () => Star(index);
        submit.Clicked += Submit;
        later.Clicked += NotNow;
        close.Clicked += NotNow;
        background.Clicked += Background;
    }

    public void SetButtonText(string titleText, string submitText, string notNowText, Action<bool> answered)
    {
        handler = answered;
        title.text = titleText;
        submit.Node.GetBelow<Label>()!.text = submitText;
        later.Node.GetBelow<Label>()!.text = notNowText;
    }

    public void Star(int index)
    {
        if (starsGiven == 0) EnableButtons();
        starsGiven = index + 1;
        foreach (var (place, star) in stars.Index())
        {
            star.sprite = place <= index ? ratedStar : hollowStar;
            if (place <= index) star.Invoke(() => star.Get<Animator>()!.Restart("shine"), place * SecondsBetweenStars);
        }
    }

    public void Submit()
    {
        Log.Info($"submit called starsGiven = {starsGiven}");
        if (starsGiven >= StarsForStore)
        {
            PluginManager.Instance.UI.OpenBehindGate(Town.Current.Surroundings.Services.StorePage, () => Answer(true));
            return;
        }
        if (starsGiven is > 0 and < StarsForNothing) PluginManager.Instance.UI.ShowFeedbackDialog();
        if (starsGiven == 0) NotNow();
        else Answer(false);
    }

    public void NotNow() => ScreenManager.SetScreen(null);

    public void Background() => ScreenManager.SetScreen(null);

    void EnableButtons()
    {
        foreach (var button in (Button[])[submit, later])
        {
            button.interactable = true;
            button.Get<SpriteRenderer>()!.tint = Tint.White;
            button.Node.GetBelow<Label>()!.tint = enabledColor;
        }
    }

    void Answer(bool isRated)
    {
        handler?.Invoke(isRated);
        if (ScreenManager.instance.CurrentScreen == this) ScreenManager.SetScreen(null);
    }
}
