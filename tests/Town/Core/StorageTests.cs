/*
 * Checks how files are kept and how assets are looked up, partly by calling StorageManager and
 * AssetLoader directly and partly by playing until the room has been saved. Each test case has a
 * town of its own, and those that ask what lasts restart it before they look again.
 */
namespace Wuvi.Tests.Play.Core;

public sealed class StorageTests : IDisposable
{
    readonly Playtime town = Town.Open(Fixtures.Workshop);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData("../secret.txt")]
    [InlineData("rooms/../../secret.txt")]
    [InlineData("FOLDER/secret.txt")]
    [InlineData("file://FOLDER/secret.txt")]
    public void No_name_leads_out_of_the_storage_folder(string name)
    {
        string secret = Path.Combine(town.Folder, "secret.txt");
        File.WriteAllText(secret, "mine");
        // The absolute names need the real folder, which an attribute cannot hold. The relative
        // ones climb instead: rooms/../../secret.txt enters rooms and goes up two levels, which
        // ends outside the storage folder.
        name = name.Replace("FOLDER", town.Folder);
        Assert.Equal(
            ("none", false, false), (StorageManager.ReadNow(name, "none"), StorageManager.IsFileExist(name), StorageManager.Delete(name)));
        Assert.Throws<IOException>(() => StorageManager.Write(name, "theirs"));
        Assert.Equal("mine", File.ReadAllText(secret));
    }

    [Fact]
    public void Erasing_takes_the_scenes_and_spares_the_folders()
    {
        // This file lies in a folder and has to outlive the erasing, unlike the scene's save file.
        StorageManager.Write("custom_rooms/mine/1.json", "room");
        town.LeaveAndReturn().GoTo(Fixtures.Balcony).GoBack();
        Assert.False(StorageManager.IsStorageEmpty());
        StorageManager.EraseEverything();
        Assert.Equal(
            (false, "room"), (File.Exists(town.SaveFile()), StorageManager.Read("custom_rooms/mine/1.json", "").Start(town.Scene).data));
    }

    [Fact]
    public void A_new_file_name_is_never_handed_out_twice_not_even_after_a_restart()
    {
        StorageManager.Write("photo2.png", [1]);
        Assert.Equal("photo1.png", StorageManager.GetNewFileName("photo", ".png"));
        town.Restart();
        // 1 was handed out before the restart although nothing was written under it, and 2 is
        // taken by a file, so 3 is next.
        Assert.Equal("photo3.png", StorageManager.GetNewFileName("photo", ".png"));
    }

    [Fact]
    public void A_write_that_fails_leaves_the_old_file_whole_and_the_game_running()
    {
        town.Drag("ball").To(900, 1000).Wait(1);
        // The jam lasts for this one statement. The second place cannot be saved, so the restart
        // has to bring back the first.
        using (town.Jam(Path.GetFileName(town.SaveFile()), Backlog.Unfinished)) town.Drag("ball").To(400, 1100).Wait(1);
        Assert.Equal(2, town.Errors.RemoveAll(error => error.Contains("could not be written")));
        town.KillAndRestart().Expect("ball").At(900, 1000);
    }

    [Fact]
    public void Assets_are_found_by_guid_name_and_path_and_as_the_kind_asked_for()
    {
        var assets = AssetLoader.instance;
        var apple = assets.LoadAssetByGUID<IObject>("food/apple")!;
        Assert.Same(apple, assets.LoadAssetByName<IOSimple>("apple"));
        Assert.Same(apple, assets.LoadAssetByPath<IEntity>(apple.AssetPath));
        Assert.Same(apple, assets.LoadAssetByGUID("none", apple));
        // An asset of another kind counts as not found: the apple is no chair, and a drawing's
        // path gives no object.
        Assert.Null(assets.LoadAssetByGUID<IOChair>("food/apple"));
        Assert.Null(assets.LoadAssetByPath<IObject>("kit/puff.svg"));
    }
}
