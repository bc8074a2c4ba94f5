namespace Wuvi.Shell.Gifts;

/// <summary>
/// What there is to be given, and how often. Saved numbers count into these lists, so new toys go at the end.
/// The calendar's own list is followed by those that other packages bring in a template "rewards".
/// </summary>
public sealed class RewardList : Component
{
    public const string FileName = "rewards";

    /// <summary>The ordinary gifts. Their numbers begin with 1, because a saved 0 means none.</summary>
    public List<string> rewardItemsGUIDs = [];

    /// <summary>The seventh day's gift of each week; after the last, the first comes again.</summary>
    public List<string> weeklyRewardGUIDs = [];

    /// <summary>After so many hours the next gift is ready even on the same day.</summary>
    public float hours = 24;

    public List<string> AllDaily => [.. rewardItemsGUIDs.Union(Gathered.SelectMany(list => list.rewardItemsGUIDs))];

    public List<string> AllWeekly => [.. weeklyRewardGUIDs.Union(Gathered.SelectMany(list => list.weeklyRewardGUIDs))];

    static List<RewardList> Gathered => Stage.Current.Content.Gather<RewardList>(FileName);

    public IObject Daily(int number) => Load(AllDaily[number - 1]);

    public IObject Weekly(int week) => Load(AllWeekly[week % AllWeekly.Count]);

    static IObject Load(string guid) =>
        AssetLoader.instance.LoadAssetByGUID<IObject>(guid) ?? throw new InvalidOperationException($"there is no gift \"{guid}\"");
}
