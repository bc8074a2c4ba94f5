namespace Wuvi.Shell.Gifts;

/// <summary>What there is to be given, and how often. Saved numbers count into these lists, so new toys go at the end.</summary>
public sealed class RewardList : Component
{
    /// <summary>The ordinary gifts. Their numbers begin with 1, because a saved 0 means none.</summary>
    public List<string> rewardItemsGUIDs = [];

    /// <summary>The seventh day's gift of each week; after the last, the first comes again.</summary>
    public List<string> weeklyRewardGUIDs = [];

    /// <summary>After so many hours the next gift is ready even on the same day.</summary>
    public float hours = 24;

    public IObject Daily(int number) => Load(rewardItemsGUIDs[number - 1]);

    public IObject Weekly(int week) => Load(weeklyRewardGUIDs[week % weeklyRewardGUIDs.Count]);

    static IObject Load(string guid) =>
        AssetLoader.instance.LoadAssetByGUID<IObject>(guid) ?? throw new InvalidOperationException($"there is no gift \"{guid}\"");
}
