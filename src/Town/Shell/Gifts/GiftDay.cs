namespace Wuvi.Shell.Gifts;

/// <summary>One box of the calendar: opened, hopping because it is today's, or still to come, when a tap only makes it rattle.</summary>
public sealed class GiftDay : Button
{
    /// <summary>The box while it is shut.</summary>
    [Own] public Node giftImage = null!;

    /// <summary>The box once its gift has been given.</summary>
    [Own] public Node openGiftImage = null!;

    /// <summary>Shows the day's number until the box is opened.</summary>
    [Own] public Label dayText = null!;

    /// <summary>Shows what the week's last box holds; the others keep their secret.</summary>
    [Own] public GiftPicture? preview;

    public void Show(int day, GiftCalendar calendar)
    {
        bool isOpened = day < calendar.CurrentDay;
        dayText.text = isOpened ? "" : $"{day + 1}";
        giftImage.Show(!isOpened);
        openGiftImage.Show(isOpened);
        preview?.Show(calendar.WeeklyGift);
    }

    public void Beckon() => Get<Animator>()!.Play("ready");

    public void Rattle() => Get<Animator>()!.Restart("rattle");

    public void Burst() => Get<Animator>()!.Play("burst");
}
