namespace Wuvi.Services.Dialogs;

/// <summary>A title, a message and a row of round buttons with pictures, on a panel that grows to fit them.</summary>
public sealed class QuestionDialog : Modal
{
    const float Margin = 0.9f, Gap = 0.25f, RowHeight = 3, ButtonWidth = 3.4f, ButtonRise = 0.35f, LeastWidth = 9;

    /// <summary>What lies behind the words.</summary>
    [Own] public PanelRenderer panel = null!;

    /// <summary>Shows the title.</summary>
    [Own] public Label title = null!;

    /// <summary>Shows the message below the title.</summary>
    [Own] public Label message = null!;

    /// <summary>One button, with a node "picture" and a label.</summary>
    public Template answer = null!;

    public void Init(string heading, string text, IReadOnlyList<string> labels, string[] pictures, Action<int>? handler)
    {
        (title.text, message.text) = (heading, text);
        panel.size = new(
            Math.Max(LeastWidth, Math.Max(labels.Count * ButtonWidth, Math.Max(title.Size.X, message.Size.X)) + 2 * Margin),
            title.Size.Y + message.Size.Y + RowHeight + 2 * (Gap + Margin));
        float top = panel.size.Y / 2 - Margin;
        title.Node.LocalPosition = title.Node.LocalPosition with { Y = top - title.Size.Y / 2 };
        message.Node.LocalPosition = message.Node.LocalPosition with { Y = top - title.Size.Y - Gap - message.Size.Y / 2 };
        foreach (var (index, label) in labels.Index())
        {
            var place = new Vector3((index - (labels.Count - 1) / 2f) * ButtonWidth, RowHeight / 2 + ButtonRise - top, -1);
            var button = answer.Instantiate(panel.Node, panel.Node.ToWorld(place));
            button.GetBelow<Label>()!.text = button.Name = label;
            button.Find("picture")!.Get<SpriteRenderer>()!.sprite =
                Stage.Content.FindSprite(pictures.ElementAtOrDefault(index) ?? UsualPicture(index, labels.Count));
            button.Get<Button>()!.Clicked += () =>
            {
                Close();
                handler?.Invoke(index);
            };
        }
    }

    static string UsualPicture(int index, int count) => "shell/answers#" + (index == 0 ? "yes" : index == count - 1 ? "no" : "other");
}
