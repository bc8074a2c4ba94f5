namespace Wuvi.Shell.Gifts;

/// <summary>The chest that rattles and flies open. Its clips fade the gifts in: "anim0" one, "anim1" two, "weekly" the week's.</summary>
public sealed class GiftChest : Component
{
    /// <summary>Where the first and the second gift rise.</summary>
    [Own] public List<GiftPicture> holders = [];

    public Steps Present(List<IObject> gifts, bool isWeekly)
    {
        foreach (var (holder, gift) in holders.Zip(gifts)) holder.Show(gift);
        var animator = Get<Animator>()!;
        animator.Play(isWeekly ? "weekly" : $"anim{gifts.Count - 1}");
        yield return Wait.Seconds(animator.Length);
    }
}
