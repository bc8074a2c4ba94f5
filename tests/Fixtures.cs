using Wuvi.Characters;
using Wuvi.Creator;
using Wuvi.Desktop;
using Wuvi.Services.Ads;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests;

/// <summary>Scenes and content for tests that need something the real rooms do not have.</summary>
static class Fixtures
{
    public const string Kitchen = "apartment/kitchen", Balcony = "apartment/balcony", Workshop = "workshop/engine", Room = "test/room";
    public const string LivingRoom = "apartment/living-room";

    public const string Roof = "apartment/roof";

    static readonly Lazy<HashSet<string>> bases = new(() =>
        [.. Playtime.SharedContent.Files.All(AssetKind.Template).Select(asset => asset.ReadJson()["like"]?.Guid).OfType<string>()]);

    /// <summary>The templates that others are like.</summary>
    public static IReadOnlySet<string> Bases => bases.Value;

    /// <summary>The real content, these files, and the components that the tests declare.</summary>
    public static ContentLibrary Content(params (string Path, string Text)[] files) =>
        new(Playtime.SharedContent.Files.With(files), typeof(Town).Assembly, typeof(Fixtures).Assembly)
        {
            Lender = Playtime.SharedContent,
        };

    /// <summary>Content with a bare room, two views wide, that has these entries besides.</summary>
    public static ContentLibrary RoomWith(string entries, params (string Path, string Text)[] files) =>
        Content([("test/room.scene.json", $$"""{ "width": 4096, "backdrop": "apartment/kitchen", {{entries}} }"""), .. files]);

    public static Playtime OpenRoom(string entries, params (string Path, string Text)[] files) => Town.Open(Room, RoomWith(entries, files));

    /// <summary>All ways in which a server can let down whoever asks it.</summary>
    public static TheoryData<Manners> RudeManners =>
        [Manners.Silent, Manners.Slow, Manners.Error, Manners.Half, Manners.Huge, Manners.Nonsense];

    /// <summary>The example's server, on a port of its own.</summary>
    public static ExampleServer OpenServer() => new(Playtime.SharedContent.Files.Folder);

    /// <summary>
    /// What a town finds that has everything which this server offers, but for advertisements, which ask a question at the start.
    /// </summary>
    public static Surroundings Around(this ExampleServer server, double patience = 20) =>
        new() { Services = server.Settings with { Ads = new() }, Patience = TimeSpan.FromSeconds(patience) };

    /// <summary>What a town finds that shows the house network's advertisements, at once or after a question.</summary>
    public static Surroundings WithPosters(bool asks = false, bool usesSecondNetwork = false)
    {
        AdInfo unit = new() { androidAId = "ads/posters" };
        AdsPreferencesSO ads = new()
        {
            NeedsConsent = asks,
            bannerAdData = [unit],
            interstitialAdData = [unit],
            rewardedAdData = [unit with { placementName = AdPlacements.Character }],
            SecondNetworkAds = usesSecondNetwork,
            secondNetworkAppKey = "key",
        };
        return new() { Services = new() { Ads = ads } };
    }

    /// <summary>A stage without a town, on which any error is thrown.</summary>
    public static Stage BareStage(ContentLibrary? content = null)
    {
        var stage = new Stage(content ?? Playtime.SharedContent, seed: 1);
        stage.Journal.Written += (severity, line) => Assert.False(severity == Severity.Error, line);
        return stage;
    }

    public static void Tick(this Stage stage, int ticks)
    {
        while (ticks-- > 0) stage.Tick();
    }

    /// <summary>Somebody who lives nowhere yet comes to stand in the middle of the view.</summary>
    public static Playtime Invite(this Playtime town, string guid)
    {
        var guest = town.Scene.gameplay.palette!.MoveIn(guid)!;
        guest.Node.Position = new(SceneLayout.ToWorld(new(town.LookingAt, 1120)), 0);
        guest.OnReleased();
        return town.Settle();
    }

    /// <summary>
    /// What one of three wild fingers does next: it presses on the target, rushes to it or anywhere, or is lifted.
    /// The first is the town's own hand, which may be the mouse.
    /// </summary>
    public static void Fidget(this Playtime town, Random chance, Vector2? target = null)
    {
        int id = chance.Next(3) is > 0 and var other ? other : town.Hand.Id;
        var anywhere = new Vector2(chance.Next(-100, 2150), chance.Next(-100, 1350));
        if (!town.Stage.Pointers.Down.Any(pointer => pointer.Id == id)) town.Finger(id).Press(target ?? anywhere);
        else if (chance.Next(2) == 0) town.Finger(id).MoveTo(chance.Next(3) == 0 ? anywhere : target ?? anywhere, chance.Next(1, 12));
        else town.Finger(id).Lift();
    }

    /// <summary>Wild fingers can then not leave, nor furnish an own room, which has its own tests.</summary>
    public static Playtime KeepToTheRoom(this Playtime town, bool mayLeave = false)
    {
        town.OntoTheStage();
        town.Scene.creator.palette.Value?.Node.Parent!.SetActive(false);
        foreach (var entity in town.Scene.Node.GetAllBelow<IEntity>(includeInactive: true)) entity.Enabled &= mayLeave || !entity.IsWayOut;
        foreach (var button in town.Town.GameManager.Node.GetAllBelow<Button>(includeInactive: true)) button.interactable = false;
        return town;
    }

    /// <summary>
    /// A creator begins in its chamber, which has its own tests. Whoever is there goes home, and the view leads into the room.
    /// </summary>
    public static Playtime OntoTheStage(this Playtime town)
    {
        if (town.Scene is not CharacterCreatorInteractiveSystem { IsCreatorMode: true } creator) return town;
        town.WaitUntil(() => creator.characterCreator is { character.Value: not null, IsBusy: false }, "somebody has come");
        creator.characterCreator.GiveBack(creator.characterCreator.Release());
        creator.SwitchToScene();
        return town.ShutDrawer().Wait(2);
    }

    /// <summary>Presses back until no panel lies before the room.</summary>
    public static Playtime ClosePanels(this Playtime town)
    {
        while (town.Scene.Foreground.Value?.OnBackButton() == true) town.Settle();
        return town;
    }

    /// <summary>
    /// Lets go, stops whatever would run on, and waits until what was thrown away is back and magic juice has lost its power.
    /// </summary>
    public static Playtime CalmDown(this Playtime town)
    {
        town.Stage.Pointers.CancelAll();
        town.Wait(2).Scene.Node.GetAllBelow<IRunsUntilStopped>(includeInactive: true).ForEach(running => running.Stop());
        foreach (var alarm in town.Scene.Node.GetAllBelow<IOSimpleTap>().Where(alarm => alarm.stopsAfter > 0)) alarm.ChangeTo(0);
        town.Wait(12);
        bool isSomebodyTinted = town.Things.OfType<CharacterBehaviour>().Select(person => person.skinData.bodyColorHandler)
            .Any(skin => skin.bodySkinColor != skin.trueSkinColor);
        town.Wait(isSomebodyTinted ? 4 : 0).Settle();
        // A bird may have eaten only now, and food comes back after a while.
        return town.Things.Exists(thing => thing is IOSimple { IsAway: true }) ? town.Wait(8).Settle() : town;
    }

    public static string SaveFile(this Playtime town) =>
        Path.Combine(town.Folder, "Storage", GameSceneDataScriptable.SceneIdOf(town.SceneName) + ".json");

    /// <summary>Another program holds these files of the storage folder, and lets nobody else at them.</summary>
    public static HeldFiles Hold(this Playtime town, params string[] files) => new([.. files.Select(file =>
        File.Open(Path.Combine(town.Folder, "Storage", file), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None))]);

    /// <summary>The disk refuses to replace these files.</summary>
    public static HeldFiles Jam(this Playtime town, params string[] files) => town.Hold([.. files.Select(file => file + ".new")]);

    public sealed class HeldFiles(List<FileStream> files) : IDisposable
    {
        public void Dispose() => files.ForEach(file => file.Dispose());
    }
}
