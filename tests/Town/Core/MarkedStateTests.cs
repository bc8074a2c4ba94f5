/*
 * Checks how members marked with Saved travel to JSON and back, and when a room tells its things
 * that it is ready. TestDiary is the probe: it has marked members of differing kinds beside
 * counters without a mark, and the tests place it through a small template or make it during play.
 * One test fills it, restarts the town and compares the written text. Another reads compiled
 * methods by reflection, to find entities whose ToJSON or FromJSON never gets to SavedMembers.
 */
using System.Reflection;
using Wuvi.Survey;

namespace Wuvi.Tests.Play.Core;

/// <summary>Keeps one value of each kind, and counts what it is told.</summary>
public sealed class TestDiary : IOSimple
{
    [Saved("pages")] public int pages;

    /// <summary>
    /// Without OnlyIfSet a plain zero is written too: the first test finds the text "0" in a new
    /// diary.
    /// </summary>
    [Saved("weight", AsText = true)] public float weight;

    [Saved("isOpen", OnlyIfSet = true)] public bool isOpen;

    [Saved("ink", OnlyIfSet = true)] public Tint? ink;

    /// <summary>
    /// Unset means null here and not zero: a new diary leaves the key out, but a bookmark of 0 is
    /// kept and comes back as 0.
    /// </summary>
    [Saved("bookmark", OnlyIfSet = true)] public int? bookmark;

    [Saved("place")] public Vector3 place;

    [Saved("mood")] public Ease mood;

    [Saved("sticker", OnlyIfSet = true)] public Sprite? sticker;

    [Saved("present", OnlyIfSet = true)] public Template? present;

    public int ReadyRooms { get; private set; }

    public int PagesWhenReady { get; private set; }

    public int EarlyTicks { get; private set; }

    [Saved("stars")]
    public int Stars
    {
        get;
        // The limits sit in the setter, so a value read from JSON passes them as well: 99 becomes
        // 5.
        set => field = Math.Clamp(value, 0, 5);
    }

    public override void OnRoomReady()
    {
        ReadyRooms++;
        // Copied at this moment, so that a test can tell whether the saved pages were read before
        // this call or after it.
        PagesWhenReady = pages;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        // Counts the updates that arrive before OnRoomReady; the tests expect none.
        if (ReadyRooms == 0) EarlyTicks++;
    }
}

public class MarkedStateTests
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly (string, string) Diary = ("test/diary.json", """{ "drawing": "toys/teddy", "TestDiary": {} }""");

    /// <summary>The class and all that it derives from, nearest first.</summary>
    static IEnumerable<Type> FamilyOf(Type? type) => type == null ? [] : FamilyOf(type.BaseType).Prepend(type);

    /// <summary>
    /// Declared leaves out what is inherited, so a type answers for its own marks only, and
    /// FamilyOf has to bring in its bases.
    /// </summary>
    static bool HasMarks(Type type) => type.GetMembers(Declared).Any(member => member.IsDefined(typeof(SavedAttribute)));

    static TestDiary DiaryIn(Playtime town) => town.Find<TestDiary>("diary");

    [Fact]
    public void Whatever_a_thing_marks_is_found_again_and_damage_stays_within_limits()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "test/diary", "at": [600, 1080] }] """, Diary);
        var fresh = DiaryIn(town).ToJSON()!;
        Assert.Equal("0", fresh.Text("weight"));
        Assert.All(["isOpen", "ink", "bookmark", "sticker", "present"], key => Assert.Null(fresh[key]));

        var content = town.Stage.Content;
        var (diary, duck) = (DiaryIn(town), content.FindTemplate("toys/duck"));
        (diary.pages, diary.weight, diary.isOpen, diary.Stars, diary.ink) = (12, 0.25f, true, 4, Tint.Parse("#FF8800"));
        (diary.place, diary.mood, diary.present, diary.bookmark) = (new(1, 2, 3), Ease.EaseOutQuad, duck, 0);
        diary.sticker = content.FindSprite("phone-faces#dog") ?? content.FindSprite("codes/phone-faces#dog");
        var written = diary.ToJSON()!.ToJsonString();

        diary = DiaryIn(town.Restart());
        Assert.Equal(written, diary.ToJSON()!.ToJsonString());
        Assert.Equal((12, 0.25f, true, 4, Ease.EaseOutQuad), (diary.pages, diary.weight, diary.isOpen, diary.Stars, diary.mood));
        Assert.Equal("toys/duck", diary.present!.Guid);
        Assert.NotNull(diary.sticker);
        Assert.Equal(0, diary.bookmark);

        // Stars are clamped to 5, while a word for a number, an unknown mood and a truth value for
        // a colour leave pages, mood and ink as they were.
        diary.FromJSON(new JsonObject { ["stars"] = 99, ["pages"] = "many", ["mood"] = "cross", ["ink"] = true });
        Assert.Equal((12, 5, Ease.EaseOutQuad, Tint.Parse("#FF8800")), (diary.pages, diary.Stars, diary.mood, diary.ink));
    }

    [Fact]
    public void Nothing_stands_between_a_mark_and_the_file()
    {
        // Going up from the type, the first override that does not call its base is where the
        // chain of calls ends. That one has to use SavedMembers, or the marks are silently neither
        // written nor read.
        var deaf =
            from type in typeof(Town).Assembly.GetTypes()
            where type.IsSubclassOf(typeof(IEntity)) && FamilyOf(type).Any(HasMarks)
            from step in (string[])[nameof(IEntity.ToJSON), nameof(IEntity.FromJSON)]
            let own = FamilyOf(type).Select(one => one.GetMethod(step, Declared, [typeof(JsonNode)])).OfType<MethodInfo>()
            let last = own.First(method => !CompiledCode.CallsItsBase(method))
            where !CompiledCode.MembersIn(last).Any(named => named?.DeclaringType == typeof(SavedMembers))
            select $"{type.Name} has a [Saved] member, but {last.DeclaringType!.Name}.{step} does not call its base";
        Assert.False(deaf.Any(), string.Join('\n', deaf));
    }

    [Fact]
    public void A_room_lives_only_when_it_is_ready_and_tells_everybody_once_also_who_comes_later()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "test/diary", "at": [600, 1080] }] """, Diary);
        foreach (var visit in (Playtime[])[town, town.Restart()])
            Assert.Equal((1, 0), (DiaryIn(visit).ReadyRooms, DiaryIn(visit).EarlyTicks));
        var late = town.Scene.Make(town.Stage.Content.FindTemplate("test/diary")!.Get<TestDiary>()!, new(3, -5, 0));
        town.Wait(0.1f);
        // Switching the node off and on must not announce the room again, so ReadyRooms has to
        // stay at 1.
        late.Node.SetActive(false);
        town.Wait(0.1f);
        late.Node.SetActive(true);
        Assert.Equal((1, 0), (late.ReadyRooms, late.EarlyTicks));

        // What somebody brings in her hand has what was saved of it by then.
        late.pages = 7;
        var brought = (TestDiary)town.Scene.RestoreHeld(late.ToJSON()!, _ => { })!;
        // Seven pages at that call show that the saved state was read first and OnRoomReady came
        // after it.
        Assert.Equal((1, 7), (brought.ReadyRooms, brought.PagesWhenReady));
    }
}
