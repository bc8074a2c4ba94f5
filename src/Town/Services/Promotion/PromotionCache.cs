using Wuvi.Services.Web;

namespace Wuvi.Services.Promotion;

/// <summary>
/// A list from afar and its pictures, kept on disk, so that they show without a network too. What is kept stays until a newer list and
/// all that it names have arrived.
/// </summary>
public sealed class PromotionCache
{
    const string NoVersion = "0.0";
    const int MostVersionBytes = 256, MostPictureBytes = 1 << 20;

    readonly string folder, versionKey, listAddress, versionAddress;
    TimedTask? refreshing;

    /// <param name="name">Of its folder, beside that of the saves.</param>
    /// <param name="versionKey">The preference that tells which list is kept.</param>
    /// <param name="listAddress">Left empty, nothing is ever asked for.</param>
    /// <param name="versionAddress">A text that changes whenever the list does.</param>
    public PromotionCache(string name, string versionKey, string listAddress, string versionAddress)
    {
        folder = Path.Combine(Town.Current.DataFolder, name);
        (this.versionKey, this.listAddress, this.versionAddress) = (versionKey, listAddress, versionAddress);
    }

    /// <summary>None when nothing is kept, or nothing that may be used.</summary>
    public MoreAppsList? List => StorageManager.Try(() => Disk.Read(ListPath)) is { } bytes ? Read(bytes, out _) : null;

    string ListPath => Path.Combine(folder, "XmlForThumbs", "moreApps.xml");

    string PicturesPath => Path.Combine(folder, "ThumbsCache");

    static WebClient Web => Town.Current.Web;

    public void MakeFolder() => StorageManager.Try(() => Directory.CreateDirectory(folder));

    /// <summary>A kept picture, as large as fits into <paramref name="room"/>, in world units; none when it is not kept.</summary>
    public Task<Sprite?> Picture(string address, Vector2 room)
    {
        byte[] bytes = StorageManager.Try(() => Disk.Read(PathOf(address))) ?? [];
        return Stage.Current.InBackground(() => StoredPictures.Unpack(address, bytes, room));
    }

    /// <summary>
    /// Fetches what is new or missing. It runs on, whatever scene is opened; who waits for it should not wait for long. When something
    /// fails, one line of the log says so.
    /// </summary>
    public TimedTask Refresh() =>
        refreshing is { IsRunning: true } ? refreshing : refreshing = PluginManager.Instance.Host.Run(AskForNews());

    Steps AskForNews()
    {
        if (listAddress == "") yield break;
        var version = Web.Get(versionAddress, MostVersionBytes);
        yield return Wait.Until(() => version.IsDone);
        if (version.Error != null)
        {
            Log.Warning($"Error {version.Address}: {version.Error}");
            yield break;
        }
        string known = Town.Current.Preferences[versionKey]?.ToString() ?? NoVersion;
        Log.Info($"versionInfo = {version.Text.Trim()} currentVersion = {known.Trim()}");
        var kept = List;
        if (version.Text == known && kept != null)
        {
            yield return Wait.For(FetchPictures(kept.Pictures.Where(picture => !File.Exists(PathOf(picture))), null, known));
            yield break;
        }

        Log.Info("version not matched - download xml");
        var answer = Web.Get(listAddress, MoreAppsList.MostBytes);
        yield return Wait.Until(() => answer.IsDone);
        string error = $"{answer.Address}: {answer.Error}";
        if (answer.Error == null && Read(answer.Bytes, out error) is { } list)
            yield return Wait.For(FetchPictures(list.Pictures, answer.Bytes, version.Text));
        else Log.Warning($"Error {error}");
    }

    /// <summary>All at once, so that one that is missing keeps no other from coming.</summary>
    Steps FetchPictures(IEnumerable<string> addresses, byte[]? newList, string version)
    {
        var answers = addresses.Select(address => Web.Get(address, MostPictureBytes)).ToList();
        yield return Wait.Until(() => answers.TrueForAll(answer => answer.IsDone));
        var checking = Stage.Current.InBackground(() => answers.FindAll(answer => StoredPictures.IsPicture(answer.Bytes)));
        yield return Wait.Until(() => checking.IsCompleted);
        var missing = answers.Except(checking.Result).FirstOrDefault();
        if (missing != null) Log.Warning($"error = {missing.Address}: {missing.Error ?? "it is no picture"}");
        // Half of what is new is better than nothing, but not better than all of what there was.
        if (newList == null || missing == null || List == null) yield return Wait.For(Keep(checking.Result, newList, version));
    }

    /// <summary>
    /// The pictures come before the list and the list before its version, so that a power cut leaves nothing half done. A slow disk takes
    /// its time for so many files, and the child is playing.
    /// </summary>
    Steps Keep(List<WebAnswer> pictures, byte[]? newList, string version)
    {
        string[] named = newList == null ? [] : [.. Read(newList, out _)!.Pictures.Select(PathOf)];
        var writing = Stage.Current.InBackground(Write);
        yield return Wait.Until(() => writing.IsCompleted);
        if (writing.Result is { } refusal) Log.Warning(refusal);
        else if (newList != null) Town.Current.Preferences.Set(versionKey, version);

        string? Write()
        {
            try
            {
                foreach (var picture in pictures) Disk.Replace(PathOf(picture.Address), picture.Bytes);
                if (newList == null) return null;
                Disk.Replace(ListPath, newList);
                foreach (string old in Directory.GetFiles(Directory.CreateDirectory(PicturesPath).FullName).Except(named)) File.Delete(old);
                return null;
            }
            catch (Exception failure) when (Disk.IsRefusal(failure))
            {
                return failure.Message;
            }
        }
    }

    MoreAppsList? Read(byte[] bytes, out string error) => MoreAppsList.Read(bytes, listAddress, out error);

    string PathOf(string picture) => Path.Combine(PicturesPath, MoreAppsList.FileName(picture));
}
