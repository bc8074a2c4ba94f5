/*
 * Plays short scenes with single kinds of things and checks the behaviour they share: shadows,
 * hovering, clips, sirens, open pictures, resets and repeated actions. A test opens a small room
 * from JSON or one of the town's own, acts through the fluent Playtime calls, and then looks at
 * positions, sounds or what lies under a finger. Those calls run in the order they are written,
 * and the state they leave is what the next one meets. Wand is a probe that writes down when it is
 * told of a hover.
 */
namespace Wuvi.Tests.Play.Core;

/// <summary>The hooks and helpers that kinds of things are built from.</summary>
public class ObjectTests
{
    [Fact]
    public void A_box_that_gets_up_and_walks_off_takes_its_shadow_along()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "supermarket/walking-box", "at": [600, 908] }] """);
        // Measured before the tap, because only the distance is checked: two seconds later the
        // shadow has to be 430 further on, give or take 1.
        float before = PlaceOfShadow();
        town.Tap("walking-box").Wait(2);
        Assert.Equal(before + 430, PlaceOfShadow(), 1f);

        float PlaceOfShadow()
        {
            var picture = new Picture();
            picture.Take(town.Stage);
            // The shadow is looked for in the drawn picture and not among the nodes. M31 is the
            // horizontal shift of its matrix, and Single fails if there is no shadow or more than
            // one.
            return picture.Stamps.ToArray().Single(stamp => stamp.Sprite.Name.StartsWith("kit/shadow")).Place.M31;
        }
    }

    /// <summary>Some sizes meet nothing half way, and others only nearly.</summary>
    [Theory]
    [InlineData(-1), InlineData(-0.5f), InlineData(-0.2f)]
    public void What_turns_to_face_the_other_way_has_a_width_all_along_for_whoever_seeks_its_place(float from)
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "food/apple", "at": [600, 1050] }] """);
        var apple = town.Things.Single();
        // Read while the apple is at rest, as the measure for the ticks that follow.
        float width = apple.FinalBox.Size.X;
        (apple.LocalScale, apple.LocalScaleLerped) = (new(from, -from), Vector2.One);
        // The tick stands in the loop's last part, so the first check comes before anything has
        // moved.
        for (int tick = 0; tick < 20; tick++, town.Tick()) Assert.Equal(width, apple.FinalBox.Size.X, 0.01f);
    }

    [Fact]
    public void Whoever_holds_a_basket_still_has_the_shadow_at_the_feet_tomorrow()
    {
        using var town = Town.Open("monsters/garden");
        // The position is relative to the parent, so it can be compared even if the figure itself
        // stands differently after the restart.
        var place = town.Node("zwick/shadow").LocalPosition;
        town.Drag("snore-basket").Onto("zwick/RHand_Script").Restart().Expect("snore-basket").In("zwick/RHand_Script");
        Assert.Equal(place, town.Node("zwick/shadow").LocalPosition);
    }

    [Fact]
    public void What_a_thing_hovers_over_is_told_as_it_comes_and_goes_and_is_asked_first()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/table", "at": [1000, 1104] }],
            "things": [{ "is": "wand", "at": [300, 1050] }, { "is": "kit/bowl", "in": "table" }]
            """, ("test/wand.json", """{ "drawing": "food/apple", "Wand": {} }"""));
        // The way leads onto the table, off it and onto it again, which gives enter, exit, enter.
        // Letting go ends the hover and adds the last exit.
        town.Drag("wand").Over(1000, 960).Over(1000, 500).Over(1000, 960).LetGo().Expect("wand").On("table");
        Assert.Equal(["enter", "exit", "enter", "exit"], town.Find<Wand>("wand").Diary);
    }

    [Fact]
    public void A_clip_can_hand_out_copies_of_a_thing_and_they_are_kept()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "hen", "at": [500, 910] }] """, ("test/hen.json", """
            { "drawing": "toys/duck", "IOSimpleTap": { "totalStates": 2, "go": "food/egg", "Spawnlocation": [8, 2, -1] },
              "clips": { "anim0": { "events": [[0.1, "AnimationEventTrigger", 1]], "length": 0.2 }, "anim1": "anim0" } }
            """));
        // The x of 8 in Spawnlocation is found again at 800, a hundred to the unit, so it counts
        // from the room and not from the hen at 500. Two taps play one clip each, which makes the
        // two eggs.
        town.Tap("hen").Tap("hen").Restart().Expect("egg").At(800, 920);
        Assert.Equal(2, town.Things.Count);
    }

    [Fact]
    public void The_alarm_drives_its_second_animator_and_sounds_until_it_is_tapped_again()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        var light = town.Tap("smoke-alarm").Find<IOSiren>("smoke-alarm").animator1.Value!;
        Assert.Equal(("anim1", 1), (light.CurrentClip, town.Ear.LoopsOfThings.Count()));
        town.Tap("smoke-alarm");
        Assert.Equal(("anim0", 0), (light.CurrentClip, town.Ear.LoopsOfThings.Count()));
    }

    [Fact]
    public void The_alarm_stops_by_itself_counting_from_the_last_tap_and_also_when_it_was_left_ringing()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // The second tap silences the alarm and the third starts it afresh. Ten seconds after the
        // first tap it still has to sound, since only five have gone by since the last.
        Assert.Single(town.Tap("smoke-alarm").Wait(5).Tap("smoke-alarm").Tap("smoke-alarm").Wait(5).Ear.LoopsOfThings);
        town.WaitUntil(() => Assert.Empty(town.Ear.LoopsOfThings));
        Assert.Single(town.Tap("smoke-alarm").Ear.LoopsOfThings);
        // The alarm is left ringing over the restart, so its end has to come without another tap.
        town.Restart().WaitUntil(() => Assert.Empty(town.Ear.LoopsOfThings));
        Assert.Equal("anim0", town.Find<IOSiren>("smoke-alarm").animator1.Value!.CurrentClip);
    }

    /// <summary>The place is in parts of its open picture, from the lower left corner.</summary>
    [Theory]
    [InlineData("flying/umbrella", 0.08f, 0.66f), InlineData("police/lost-umbrella", 0.92f, 0.66f), InlineData("airport/star-map", 0.1f, 0.5f)]
    [InlineData("heroes/comic", 0.9f, 0.5f), InlineData("toys/jack-in-the-box", 0.5f, 0.8f)]
    public void What_is_larger_once_it_is_open_is_carried_by_any_part_of_it(string thing, float x, float y)
    {
        using var town = Fixtures.OpenRoom($$""" "things": [{ "is": "{{thing}}", "at": [600, 1050] }] """);
        var toy = town.Things.Single();
        // Measured after the tap and the wait, so the parts refer to the open picture and not to
        // the smaller closed one.
        var seen = SpriteRenderer.InkBelow(town.Tap(toy).Wait(1).Find<IObject>(toy.Name).Node)!.Value;
        town.Hand.Press(town.Scene.Camera.ToView(seen.Min + seen.Size * new Vector2(x, y))).Slide(600, 0).Rest(0.5f).Lift().Settle();
        // The toy stood at 600 and the finger slides 600 to the right, which makes 1200, or 12 in
        // world units, with 1 to spare on either side.
        Assert.InRange(toy.Position.X, 11, 13);
    }

    [Fact]
    public void In_the_light_of_a_siren_a_finger_has_what_is_lit()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "toys/siren", "at": [600, 1100] }, { "is": "toys/stacking-rings", "at": [740, 1050] }]
            """);
        var rings = town.Find<IObject>("stacking-rings");
        // The pattern "is var" matches whatever it is given and serves to name the box inside the
        // expression. The spot lies a fifth from the left and 15 hundredths from the bottom.
        var left = SpriteRenderer.InkBelow(rings.Node)!.Value is var ink ? ink.Min + ink.Size * new Vector2(0.2f, 0.15f) : default;
        town.Tap(town.Find<IObject>("siren"));
        // Asked anew at each of 60 ticks, because the siren is running and its light must not come
        // before the rings at any of them.
        for (int tick = 0; tick < 60; tick++, town.Tick()) Assert.Equal(rings, town.Scene.iInputSystem!.OverlappingListeners(left).First());
    }

    [Theory]
    [InlineData("police", "lost-umbrella"), InlineData("apartment", "duck-umbrella")]
    public void Below_her_open_umbrella_Ana_herself_is_touched(string package, string umbrella)
    {
        using var town = Fixtures.OpenRoom($$"""
            "things": [{ "is": "{{package}}/{{umbrella}}", "at": [600, 1050] }], "people": [{ "is": "people/ana", "at": [1200, 1130] }]
            """);
        town.Drag(umbrella).Onto("ana/RHand_Script").Tap(umbrella).Wait(1);
        var (hand, mouth) = (Centre("RHand_Script"), Centre("Mouth_Script"));
        // The point lies six tenths of the way from her hand to her mouth, and the first listener
        // there has to be Ana and not the umbrella.
        Assert.Equal("ana", town.Scene.iInputSystem!.OverlappingListeners(Vector2.Lerp(hand, mouth, 0.6f)).First().Name);

        Vector2 Centre(string part) => town.Find<IEntity>($"ana/{part}").MainCollider.Bounds.Centre;
    }

    [Fact]
    public void A_thing_that_is_reset_vanishes_and_drops_where_it_began()
    {
        using var town = Town.Open(Fixtures.Workshop);
        var ball = town.Drag("ball").ToAFreeSpot().Find<IObject>("ball");
        ball.Run(ball.ResetPosition(1));
        // After half a second the ball is still hidden. Only later does it land at its first
        // place, not at the free spot it was dragged to.
        town.Wait(0.5f).Expect("ball").IsShutAway().Hides("body");
        town.WaitUntil(() => town.Expect("ball").At(560, 1090).IsWithinReach());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 3)]
    [InlineData(-1, 10)]
    public void A_repeated_action_runs_once_more_than_its_count_or_for_ever(int count, int times)
    {
        var stage = Fixtures.BareStage();
        int ran = 0;
        // The count says how many repeats follow the first run: 0 gives 1 run and 2 gives 3. With
        // -1 there is no end, and the 60 ticks below leave room for 10.
        stage.Root.Add<Collider>().InvokeContinuous(() => ran++, 0.1f, count);
        stage.Tick(60);
        Assert.Equal(times, ran);
    }

    /// <summary>
    /// 86400 seconds are one day, so the year is still 1970. A fraction, or a number of seconds
    /// beyond the range of DateTime, gives the default, which the year 2000 reveals.
    /// </summary>
    [Theory]
    [InlineData("86400", 1970)]
    [InlineData("1.5", 2000)]
    [InlineData("999999999999999", 2000)]
    public void A_saved_time_that_makes_no_sense_reads_as_the_default(string text, int year) =>
        Assert.Equal(year, DateTimeExtension.FromUnixTime(text, new DateTime(2000, 1, 1)).Year);
}

public sealed class Wand : IOSimple
{
    public List<string> Diary { get; } = [];

    public override bool OnHoverEnter(IEntity interactor)
    {
        // What is refused leaves no entry, so the diary tells only of surfaces such as the table.
        if (interactor.id != ID.GROUNDSURFACE) return false;
        Diary.Add("enter");
        return true;
    }

    public override void OnHoverExit(IEntity interactor) => Diary.Add("exit");
}
