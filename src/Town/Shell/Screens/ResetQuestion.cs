using Wuvi.Services;
using Wuvi.Shell.Gifts;

namespace Wuvi.Shell.Screens;

/// <summary>A panel that asks a grown-up whether the saved scenes may be erased, and shows them being swept away.</summary>
public abstract class ResetQuestion : UIScreen
{
    protected const float LongestAnimation = 10;

    /// <summary>The window with the question.</summary>
    [Own] public Node popup = null!;

    /// <summary>Shown in its place once the answer is yes.</summary>
    [Own] public Node resetAnim = null!;

    /// <summary>Shows the question's title.</summary>
    [Own] public Label resetTitleText = null!;

    /// <summary>Says what will be lost.</summary>
    [Own] public Label resetDescText = null!;

    /// <summary>Leads to the gate for grown-ups, and through it to erasing.</summary>
    [Own] public Button confirm = null!;

    /// <summary>Leaves everything as it is.</summary>
    [Own] public Button cancel = null!;

    public override void Init()
    {
        resetTitleText.text = GetText("reset_game_question", "Reset Game?");
        resetDescText.text = GetText("delete_data", "This will delete all your saved scenes data");
        confirm.Node.GetBelow<Label>()!.text = GetText("yes", "Yes");
        cancel.Node.GetBelow<Label>()!.text = GetText("no", "No");
        confirm.Clicked += () =>
            PluginManager.Instance.UI.ShowParentalDialog(OnGateAnswered, GetText("erase_once_more", "The same year again, to reset"));
        cancel.Clicked += () => OnBack();
        resetAnim.Show(false);
    }

    /// <summary>Notes that the scenes are erased, and says how long the animation is to be seen.</summary>
    protected abstract Wait OnErased();

    void OnGateAnswered(bool passed)
    {
        // A second finger may have said no in the same moment.
        if (passed && ScreenManager.instance.CurrentScreen == this) Run(Reset());
    }

    Steps Reset()
    {
        popup.Show(false);
        resetAnim.Show(true);
        // The gifts go with their rooms, so they can be had again.
        GiftCalendar.BeginAnew();
        StorageManager.EraseEverything();
        Town.Current.CameraPositions.Clear();
        yield return OnErased();
        ScreenManager.SetScreen(null);
    }
}
