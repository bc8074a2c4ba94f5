using System.Text;
using SkiaSharp;
using Wuvi.Desktop;
using Wuvi.Kit.Promotion;
using Wuvi.Services;
using Wuvi.Services.Dialogs;
using Wuvi.Services.Promotion;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Services;

/// <summary>The makers' other games: where they are shown, and that none of it ever stands in a child's way.</summary>
public sealed class PromotionTests : IDisposable
{
    const string MoreGames = "workshop/more-games", Here = "http://localhost/";

    /// <summary>A few bytes that would unpack to more memory than the whole town may take.</summary>
    static byte[] Bomb
    {
        get
        {
            using var paper = new SKBitmap(9000, 9000, SKColorType.Gray8, SKAlphaType.Opaque);
            // The paper has 9000 × 9000 = 81 million pixels, which at four bytes each would unpack
            // to 324 million bytes. Being blank, it shrinks to very little as a PNG.
            using var png = paper.Encode(SKEncodedImageFormat.Png, 100);
            return png.ToArray();
        }
    }

    static string Examples => Path.Combine(Playtime.SharedContent.Files.Folder, "../examples/services");

    readonly ExampleServer server = Fixtures.OpenServer();
    readonly List<string> opened = [];

    public void Dispose() => server.Dispose();

    /// <summary>Nothing but the other games: no posters, and no questions about them.</summary>
    Playtime Open(string scene, double patience = 20)
    {
        // These settings replace those that server.Around brings, and carry over nothing but
        // Promotion. Otherwise a question or a poster could come between a test and the scene it
        // is looking at.
        var services = new ServiceSettings { Promotion = server.Settings.Promotion };
        var town = Town.Open(scene, surroundings: server.Around(patience) with { Services = services });
        // The server's address is cut off, so expected pages can be written as "/pages/..."
        // whatever port the server has.
        town.Town.Plugin.UI.Browser = page => opened.Add(page.AbsoluteUri.Replace(server.Address, ""));
        return town;
    }

    static Playtime ArriveHome(Playtime town) => town.WaitUntil(() => town.SceneName == SceneNames.HomeScreen, "home is open").Settle();

    /// <summary>
    /// Gives the last part of the sprite's name, so "some/folder/poster-castle.png" becomes
    /// "poster-castle.png". It is null as long as the popup has no picture.
    /// </summary>
    static string? PictureIn(Playtime town) => town.Find<SpriteRenderer>("popup/displayImage").sprite?.Name.Split('/')[^1];

    /// <summary>
    /// Texts are written with one fixed address, which is exchanged here for that of the running
    /// server. Links that kept the written address would not lead to it.
    /// </summary>
    void Publish(string path, string text) =>
        server.Publish(path, Encoding.UTF8.GetBytes(text.Replace(ExampleServer.WrittenAddress, server.Address)));

    [Fact]
    public void As_shipped_nothing_tells_of_other_games()
    {
        using var town = Town.Open(Fixtures.Roof);
        Assert.Empty(town.Stage.Root.GetAllBelow<OnTapMoreApps>());
        Assert.Empty(town.Stage.Root.GetAllBelow<URLRedirect>());
        Assert.False(town.GoTo(SceneNames.HomeScreen).Node("front/wuviGlobe").Visible);
        // The buttons may be in the scene, but none may be live, even after a second in which a
        // list could have arrived.
        Assert.DoesNotContain(town.GoTo(MoreGames).Wait(1).Stage.Root.GetAllBelow<Button>(), button => button.IsLive);
    }

    [Fact]
    public void Between_the_intro_and_home_one_game_is_shown_and_its_page_lies_behind_the_gate()
    {
        using var town = Open(SceneNames.Intro);
        town.WaitUntil(() => town.SceneName == SceneNames.AdPopup, "the picture's scene is open").Settle()
            .WaitUntil(() => Assert.Equal("poster-castle.png", PictureIn(town)));
        // A birth year of 2020 does not pass the gate, and going back leaves the popup as it was.
        // The same picture can then be clicked again with 1985.
        town.Click("displayImage").TypeYear(2020).Wait(2).Town.OnBack();
        Assert.Empty(opened);
        town.Click("displayImage").TypeYear(1985).Wait(2);
        // Assert.Single hands back the one page, so this line checks both the count and the
        // address. The referrer is itself a query, so its "=" and "&" appear as %3D and %26.
        Assert.StartsWith("/pages/store.html?game=castle&referrer=utm_source%3Dwuvi%26", Assert.Single(opened));
        // A history of one entry means that neither the intro nor the popup can be reached by
        // going back from home.
        Assert.Equal(1, ArriveHome(town.Click("popup/skipButton")).Town.GameManager.HistoryCount);
    }

    [Theory, MemberData(nameof(Fixtures.RudeManners), MemberType = typeof(Fixtures))]
    public void A_rude_server_holds_up_nobody_and_what_was_there_before_still_shows(Manners manners)
    {
        using var town = Open(SceneNames.HomeScreen, patience: 2.5);
        // The town no longer waits for transfers, so the way home must open while the rude answer
        // is still pending or failing. Waiting is turned on again where a result is needed.
        town.WaitsForTheWeb = false;
        server["promotion/popup.xml"] = manners;
        town.Town.GameManager.StartAt(SceneNames.AdPopup);
        ArriveHome(town.Settle());

        town.WaitsForTheWeb = true;
        server["promotion/popup.xml"] = Manners.Polite;
        Assert.Equal("poster-castle.png", PictureIn(ShowPopup(town)));
        // The new version number makes the town fetch the list again. The list itself is good this
        // time, but one of its pictures fails, so the old poster must stay.
        Publish("promotion/popup-version.txt", "2");
        // The first rude answer has already been dealt with, so errors are counted from here on.
        int before = town.LogLines.Count;
        server["promotion/poster-sea.png"] = manners;
        town.WaitsForTheWeb = false;
        Assert.Equal("poster-castle.png", PictureIn(ShowPopup(town)));
        // Home must be reached without waiting for the picture. Waiting is then turned on, and one
        // more second lets the download come to its end before preferences and log are read.
        ArriveHome(town.Click("popup/skipButton")).WaitsForTheWeb = true;
        town.Wait(1);
        // The stored text joins version and address. It still says 1, because version 2 did not
        // arrive complete and so has to be tried again.
        Assert.Equal($"1 {server.Address}", town.Town.Preferences["AdPopupversion"]!.ToString());
        Assert.Single(town.LogLines.Skip(before), line => line.StartsWith("error", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void A_new_list_replaces_the_old_one_only_with_all_its_pictures_and_shows_without_a_network_too()
    {
        using var town = Open(SceneNames.HomeScreen);
        ShowPopup(town);
        Publish("promotion/popup-version.txt", "2");
        Publish("promotion/popup.xml", """
            <LOAD><Icon>
            <Bottom Imagelink="http://localhost:8090/promotion/bomb.png" ImageClicklink="http://localhost:8090/bomb"/>
            <Bottom Imagelink="http://localhost:8090/promotion/valley.png" ImageClicklink="http://localhost:8090/valley"/>
            </Icon></LOAD>
            """);
        // The list now names two pictures, and this one is too large to unpack. The valley alone
        // is not enough to replace the old list, so the castle is still shown.
        server.Publish("promotion/bomb.png", Bomb);
        Assert.Equal("poster-castle.png", PictureIn(ShowPopup(town)));
        server.Publish("promotion/bomb.png", File.ReadAllBytes(Path.Combine(Examples, "promotion/fair.png")));
        Assert.Equal("bomb.png", PictureIn(ShowPopup(town)));
        // The cache holds exactly the pictures of the new list; those of the old one have been
        // cleared away.
        Assert.Equal(["bomb.png", "valley.png"],
            Directory.GetFiles(Path.Combine(town.Folder, "PopupAds/ThumbsCache")).Select(Path.GetFileName).Order());
        town.Town.Web.IsUnplugged = true;
        Assert.Equal("bomb.png", PictureIn(ShowPopup(town)));
    }

    [Theory]
    [InlineData("""<!DOCTYPE x [<!ENTITY a "b">]><LOAD/>""")]
    [InlineData("""<?xml version="1.0" encoding="nonsense"?><LOAD/>""")]
    [InlineData("<LIST/>")]
    [InlineData("""<LOAD><Icon><Bottom Imagelink="@a.png"/></Icon></LOAD>""")]
    [InlineData("""<LOAD><Icon><Bottom Imagelink="@a.png" ImageClicklink="http://example.org/"/></Icon></LOAD>""")]
    [InlineData("""<LOAD><Icon><Bottom Imagelink="@a.png" ImageClicklink="https://elsewhere.org/"/></Icon></LOAD>""")]
    [InlineData("""<LOAD><Icon><Bottom Imagelink="@a.png" ImageClicklink="file:///etc/passwd"/></Icon></LOAD>""")]
    [InlineData("""<LOAD><Icon><Bottom Imagelink="@b/.." ImageClicklink="@"/></Icon></LOAD>""")]
    [InlineData("""<LOAD><Icon><Bottom Imagelink="@..\a.png" ImageClicklink="@"/></Icon></LOAD>""")]
    [InlineData("""<LOAD><Img priority="999999" scale="0.2" Align="" Imagelink="@a" ImageClicklink="@"/></LOAD>""")]
    [InlineData("""<LOAD><Img priority="1" scale="NaN" Align="" Imagelink="@a" ImageClicklink="@"/></LOAD>""")]
    public void A_list_that_is_not_what_it_should_be_is_refused_as_a_whole(string list)
    {
        using var town = Town.Open(SceneNames.HomeScreen);
        // Refusal means null together with a reason in error. A list with one bad entry does not
        // come back shortened.
        Assert.Null(MoreAppsList.Read(Encoding.UTF8.GetBytes(list.Replace("@", Here)), Here, out string error));
        Assert.NotEqual("", error);
    }

    [Fact]
    public void Each_game_has_its_turns_in_the_corner_and_its_page_leads_out_only_through_the_gate()
    {
        // The sea has priority 0 and the others 2, so the sea must not turn up in any of the
        // twelve turns below. The three entries share one page, so the address reached does not
        // depend on whose turn it is.
        Publish("promotion/thumbs.xml", $"<LOAD>{string.Concat(((string[])["castle", "sea", "space"]).Select(game => $"""
            <Img priority="{(game == "sea" ? 0 : 2)}" scale="0.2" Align="left bottom" Imagelink="http://localhost:8090/promotion/{game}.png"
                ImageClicklink="http://localhost:8090/pages/castle.html"/>
            """))}</LOAD>");
        using var town = Open(MoreGames);
        HashSet<string> seen = [];
        for (int turn = 0; turn < 12; turn++)
        {
            // Each turn notes the picture, opens its page and goes back, which gives the corner a
            // chance to change.
            seen.Add(town.Wait(1).Button("MoreApps").Get<SpriteRenderer>()!.sprite!.Name.Split('/')[^1]);
            town.Click("MoreApps").Wait(1).Town.OnBack();
        }
        Assert.Equal(["castle.png", "space.png"], seen.Order());

        town.Wait(1).Click("MoreApps").Wait(1).Click("Get it").TypeYear(1985).Wait(1);
        Assert.Equal(["/pages/store.html?game=castle"], opened);
        town.Click("Back").Wait(1);
        Assert.Null(town.Town.Plugin.UI.Open);

        // What the window cannot show is for the browser, and the corner does not stay empty.
        server["pages/castle.html"] = Manners.Nonsense;
        town.Restart().Wait(1).Click("MoreApps").Wait(1).Town.OnBack();
        Assert.True(town.Wait(1).Button("MoreApps").IsLive);
    }

    [Fact]
    public void A_page_shows_no_picture_from_another_machine_nor_from_another_program_on_this_one()
    {
        using var town = Open(MoreGames);
        // This is the same server and port under another host name. A page from localhost may not
        // show it, so it is the written host that is compared and not the machine behind it.
        string elsewhere = server.Address.Replace("localhost", "127.0.0.1") + "/promotion/sea.png?from=page";
        Publish("pages/castle.html", $"<html><body><img src='{elsewhere}'/></body></html>");
        town.Restart().Wait(1).Click("MoreApps").Wait(1);
        // The page was fetched, yet what stands open is the gate and not the page, and the log
        // names the refused picture once.
        Assert.NotNull(town.Stage.Overlay.GetBelow<ParentalGateAge>());
        Assert.Contains(server.Requests, request => request.Path == "pages/castle.html");
        Assert.Single(town.LogLines, line => line.EndsWith($"may not show \"{elsewhere}\""));
    }

    [Fact]
    public void Icons_and_films_lead_to_the_page_of_the_game_that_they_show()
    {
        // One film is spoilt, so the screen has to go on to a film that can be read.
        server["promotion/space-film.webp"] = Manners.Nonsense;
        using var town = Open(MoreGames);
        Assert.Equal("The whale's bay", town.Wait(2).Find<Label>("more-apps-video/gameText").text);
        var screen = town.Find<SpriteRenderer>("more-apps-video/imageObj");
        var frame = screen.sprite;
        // Half a second later the sprite is another one, which shows that the film is running and
        // not standing still on a frame.
        Assert.NotEqual(frame, town.Wait(0.5f).Find<SpriteRenderer>("more-apps-video/imageObj").sprite);
        town.Click("more-apps-video").TypeYear(1985).Click("MoreApps4").TypeYear(1985);
        // Cutting at "=" and "&" leaves the game's name second: "/pages/store.html?game=sea&..."
        // gives "sea".
        Assert.Equal(["sea", "valley"], opened.Select(page => page.Split('=', '&')[1]));
    }

    [Theory]
    [InlineData(40, true)]
    [InlineData(60, false)]
    public void A_tiny_film_takes_as_much_memory_as_it_is_shown_large(int frames, bool isTaken)
    {
        byte[] head = [.. "GIF89a"u8, 1, 0, 1, 0, 0x80, 0, 0, 0, 0, 0, 255, 255, 255];
        byte[] frame = [0x21, 0xF9, 4, 0, 10, 0, 0, 0, 0x2C, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, 0x44, 1, 0];
        // The same 23 bytes are repeated for each frame, so 40 frames make a file of 940 bytes and
        // 60 one of 1,400. Neither is large as a file; the limit applies to the frames at the size
        // at which they are shown, which is the last argument.
        Assert.Equal(isTaken,
            Film.Read([.. head, .. Enumerable.Repeat(frame, frames).SelectMany(bytes => bytes), 0x3B], "", new(7.2f, 4)) != null);
    }

    [Fact]
    public void The_billboard_changes_and_leads_to_what_it_shows_and_the_island_and_the_globe_lead_to_theirs()
    {
        using var town = Open(Fixtures.Roof);
        List<string> seen = [];
        // Twenty looks, ten seconds apart, are enough for all four pictures to come round. The
        // part after "#" in the sprite's name tells them apart.
        for (int turn = 0; turn < 20; turn++) seen.Add(town.Wait(10).Find<SpriteRenderer>("billboard/picture").sprite!.Name.Split('#')[1]);
        Assert.Equal(4, seen.Distinct().Count());
        town.Tap("billboard").Heard("button").TypeYear(1985).Tap("flying-island").Heard("button").TypeYear(1985);
        town.GoTo(SceneNames.HomeScreen).Click("wuviGlobe").TypeYear(1985);
        // The billboard must lead to the picture seen last, not to the first of its list. "%" is a
        // cut here as well, because the globe's address has an encoded query and yields
        // "utm_source".
        Assert.Equal([seen[^1], "island", "utm_source"], opened.Select(page => page.Split('=', '&', '%')[1]));

        // Surroundings are read at a restart, so the same town can go on without any promotion.
        town.Surroundings = new();
        Assert.Empty(town.Restart().GoTo(Fixtures.Roof).Stage.Root.GetAllBelow<OnTapMoreApps>());
    }

    /// <summary>
    /// Begins at the popup's scene as a new start would, then allows three seconds for list and
    /// pictures. It can be called repeatedly on one town, which is how the tests compare what is
    /// shown before and after a change on the server.
    /// </summary>
    static Playtime ShowPopup(Playtime town)
    {
        town.Town.GameManager.StartAt(SceneNames.AdPopup);
        return town.Settle().Wait(3);
    }
}
