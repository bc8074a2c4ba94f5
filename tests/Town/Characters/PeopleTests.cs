/*
 * Plays with people in a small made-up room and checks what becomes of them, from dressing,
 * carrying and sitting to how they are saved and loaded. Flat writes the room as JSON, with
 * Standing and Lying supplying the entries, and Town.Open starts a town from it. A test then drags
 * things about as a child would and reads the outcome from the live objects, the drawn sprites or
 * the saved files. Many tests restart the town halfway, so they look people up again by name
 * afterwards instead of trusting an earlier reference.
 */
using System.Text.RegularExpressions;
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;

namespace Wuvi.Tests.Play.Characters;

public class PeopleTests
{
    /// <summary>A bare room with a chair, a bed, some things, and these people on the floor.</summary>
    internal static ContentLibrary Flat(string people = "mia", string more = "", params (string, string)[] files) => Fixtures.RoomWith($$"""
        "fixed": [{ "is": "bedroom/bed", "at": [1700, 930] }],
        "things": [{ "is": "apartment/chair", "at": [1150, 1000] }, { "is": "kit/cup", "at": [100, 1100] },
                   { "is": "toys/teddy", "at": [220, 1100] }, { "is": "toys/ball", "at": [340, 1100] } {{more}}],
        "people": [{{string.Join(',', people.Split(' ').Select(Standing))}}]
        """, files);

    /// <summary>
    /// Each entry begins with a comma because the text is pasted behind the last entry of a
    /// "things" list; with no guids it is empty and the list stays valid. Two guids come to lie at
    /// x 100 and 250, both at y 960.
    /// </summary>
    internal static string Lying(params string[] guids) =>
        string.Concat(guids.Select((guid, i) => $$""", { "is": "{{guid}}", "at": [{{100 + 150 * i}}, 960] }"""));

    /// <summary>
    /// The place counts from 0 and sets people 300 apart: place 0 stands at x 600, place 1 at 900,
    /// place 3 at 1500. Flat passes the position in the list as the place, so the order of the
    /// names decides who stands where.
    /// </summary>
    static string Standing(string name, int place) => $$"""{ "is": "people/{{name}}", "at": [{{600 + 300 * place}}, 1130] }""";

    static CharacterBehaviour Mia(Playtime town) => town.Find<CharacterBehaviour>("mia");

    static string? Cloth(CharacterBehaviour person, string bone) => person.Rig[bone].Cloth.sprite?.Name;

    /// <summary>
    /// The three cases are three ways to leave the room: a restart, a restart after a kill, and a
    /// visit to the balcony. The same state has to come back from each of them.
    /// </summary>
    [Theory]
    [InlineData("restart")]
    [InlineData("kill")]
    [InlineData("return")]
    public void A_child_is_dressed_given_things_and_put_to_bed_and_sleeps_there_tomorrow(string how)
    {
        var clothes = Lying("clothes/hat-crown", "clothes/glasses-stars", "clothes/red-boots", "clothes/tiger");
        using var town = Town.Open(Fixtures.Room, Flat(more: clothes));
        foreach (string thing in (string[])["hat-crown", "glasses-stars", "red-boots", "tiger"]) town.Drag(thing).Onto("mia");
        town.Drag("cup").Onto("mia/LHand_Script").Drag("teddy").Onto("mia/RHand_Script");
        town.Drag("mia").Onto("chair").Expect("mia").In("chair");
        Assert.Equal("sit", Mia(town).animator.CurrentClip);
        town.Drag("mia").Onto("bed").Wait(1);

        // The value is dropped because only the effect on the town matters. An unknown word falls
        // into the last arm and makes the trip to the balcony.
        _ = how switch
        {
            "restart" => town.Restart(),
            "kill" => town.KillAndRestart(),
            _ => town.GoTo(Fixtures.Balcony).GoTo(Fixtures.Room),
        };
        town.Expect("mia").In("bed");
        town.Expect("teddy").In("mia/RHand_Script");
        town.Expect("hat-crown").In("mia");
        // The tiger suit took the place of the outfit she came in, so that one has to be found
        // lying in the room and not be lost.
        town.Expect("little-sailor").OnTheFloor();
        var mia = Mia(town);
        Assert.Equal(
            ("sleep-left", "clothes/suit-tiger#shirt", "clothes/shoes-boots#RFoot"),
            (mia.animator.CurrentClip, Cloth(mia, "shirt"), Cloth(mia, "RFoot")));
        // The room holds no template twice, so as many things as distinct guids means that nothing
        // was doubled on the way back.
        Assert.Equal(town.Inventory().Count, town.Inventory().DistinctBy(thing => thing.PrefabGuid).Count());
        // A visit to another scene may leave one recent character behind, while a restart has to
        // begin with none. Skipping one entry allows for just that.
        Assert.Empty(InteractiveSystem.RecentCharacters.Skip(how == "return" ? 1 : 0));
    }

    [Fact]
    public void Somebody_who_is_lifted_is_surprised_dangles_and_lands_and_no_two_breathe_in_step()
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana sam"));
        var (ana, sam) = (town.Find<CharacterBehaviour>("ana"), town.Find<CharacterBehaviour>("sam"));
        // Both were opened at the same moment, so their heads would be at the same height if their
        // breathing began in step.
        Assert.NotEqual(ana.Rig["head"].Node.LocalPosition, sam.Rig["head"].Node.LocalPosition);
        // The finger stays down after Over, which is the only time the lifted clip can be seen.
        // LetGo comes afterwards.
        var carrying = town.Drag("ana").Over(300, 600);
        Assert.Equal("lifted", ana.animator.CurrentClip);
        carrying.LetGo().WaitUntil(() => Assert.Equal(CharacterState.Rest, ana.animator.CurrentClip)).Expect("ana").OnTheFloor();
        Assert.Contains("character-drop", town.Ear.Heard);
    }

    [Theory]
    [InlineData("ana")]
    [InlineData("ren")]
    [InlineData("mia")]
    [InlineData("otto")]
    public void Whatever_their_size_people_sit_on_the_seat_and_lie_on_the_pillow(string name)
    {
        using var town = Town.Open(Fixtures.Room, Flat(name));
        var (person, chair) = (town.Find<CharacterBehaviour>(name), town.Find<IOChair>("chair"));
        town.Drag(name).Onto("chair");
        // The rest point is given in the chair's own space and has to be turned into world space
        // before it is compared with the hips. One range serves the four people, so their size
        // must be made up for in the sitting itself.
        Assert.InRange(person.Rig["hips"].Node.Position.Y - chair.Node.ToWorld(chair.restPoint).Y, 0.05f, 0.2f);
        town.Drag(name).Onto("bed");
        var bed = town.Find<IEBed>("bed");
        Assert.InRange(person.Rig["head"].Node.Position.X - bed.Left, 1.6f, 2.2f);
        town.Drag(name).ToAFreeSpot().Expect(name).OnTheFloor();
        // Getting up has to be noted on both sides: the person forgets the bed and the bed forgets
        // the person. If one side kept it, the bed would count as taken or the person as lying.
        Assert.Equal((CharacterState.STAND, null, false), (person.State.Name, person.currentBed, bed.IsCharacterPresent()));
    }

    /// <summary>
    /// The sign picks the end of the body. A positive number is measured inwards from the left
    /// edge, a negative one inwards from the right.
    /// </summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(-0.3f)]
    public void Whoever_is_pulled_out_of_a_bunk_by_the_head_or_the_feet_hangs_where_the_pointer_is(float fromEnd)
    {
        using var town = Town.Open(Fixtures.Room, Fixtures.RoomWith($$"""
            "fixed": [{ "id": "bed", "is": "bedroom/bunk", "at": [1000, 910] }], "people": [{{Standing("ana", 3)}}]
            """)).UseMouse();
        town.Drag("ana").Onto("bed/lower").Wait(1.5f);
        var ana = town.Find<CharacterBehaviour>("ana");
        var lying = ana.TouchCollider.Bounds;
        // For bounds from 2 to 6 the two cases give x 2.3 and x 5.7, both a little inside the
        // body, so that the press surely meets it. The bounds are read only after the wait, when
        // she has lain down.
        var end = new Vector2(fromEnd > 0 ? lying.Left + fromEnd : lying.Right + fromEnd, lying.Bottom + 0.3f);
        town.Hand.Press(town.Scene.Camera.ToView(end)).Slide(-200, -200, 30).Rest(1);
        // IsSelected is asked first, so HeldAt is only read for somebody who is really held.
        Assert.True(ana.IsSelected && ana.IsOverlapPoint(ana.HeldAt!.Value), $"{ana.MainCollider.Bounds} is away from {ana.HeldAt}");
    }

    [Fact]
    public void A_hand_holds_one_thing_and_what_nobody_takes_lands_at_the_feet()
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana"));
        town.Drag("cup").Onto("ana/LHand_Script").Drag("teddy").Onto("ana/LHand_Script").Expect("teddy").OnTheFloor();
        town.Expect("cup").In("ana/LHand_Script");
        // Let go in the air in front of Ana, who stands at 600, 1130, the ball drops straight
        // down: x stays 600 and y ends at 1140, by her feet.
        town.Drag("ball").To(600, 800).Expect("ball").At(600, 1140);
        town.Drag("cup").ToAFreeSpot();
        // An empty hand must hand the arm back to the other animation layers, so the weight of its
        // layer returns to 0.
        Assert.Equal(0, town.Find<Animator>("ana").GetLayerWeight(CharacterBehaviour.LEFT_HAND_ANIM_LAYER));
    }

    /// <summary>In a bed, its lower half, or the bed itself, with what it lies on there.</summary>
    [Theory]
    [InlineData("bedroom/bed", "bed", "bed/top")]
    [InlineData("bedroom/bunk", "bed/lower", "bed/lower-top")]
    [InlineData("hospital/lifting-bed", "bed/bed", null)]
    [InlineData("hospital/upright-bed", "bed", null)]
    public void What_is_let_go_over_a_sleeper_is_never_lost_below_the_blanket(string template, string bed, string? top)
    {
        // The id is "bed" for all four templates, which lets the cases name the place to lie in
        // without knowing the template.
        using var town = Town.Open(Fixtures.Room, Fixtures.RoomWith($$"""
            "fixed": [{ "id": "bed", "is": "{{template}}", "at": [1000, 910] }],
            "things": [{ "is": "kit/cup", "at": [100, 1100] }
                       {{Lying("clinic/sticky-heart", "clinic/sticky-star", "clinic/plaster-pink")}}],
            "people": [{{Standing("ana", 3)}}]
            """));
        town.Drag("ana").Onto(bed).Wait(1.5f).Expect("ana").In(bed);
        var ana = town.Find<CharacterBehaviour>("ana");
        // The hands are copied into a list first, so that the dragging inside the loop cannot
        // disturb the walk through them.
        foreach (var hand in ana.Hands.ToList())
        {
            town.Drag("cup").Over(hand).LetGo().Wait(1).Expect("cup").IsWithinReach();
            // A sleeper's hand takes nothing. The cup has to end where it can be reached, and on
            // the named surface if the case gives one; the two hospital beds give null and skip
            // that last check.
            Assert.Null(hand.Child);
            if (top != null) town.Expect("cup").On(top);
        }
        // One after the other they stick on the forehead, which can be seen.
        town.Drag("sticky-heart").Over(ana).LetGo().Drag("sticky-star").Over(ana).LetGo().Wait(1);
        // There is room for one sticker on the forehead: the star now hangs there and the heart,
        // which came first, has lost its parent. It must still be within reach, which the next
        // line checks.
        Assert.Equal(("stickyBandage0", null), (town.Node("sticky-star").Parent!.Name, town.Find<IObject>("sticky-heart").Parent));
        town.Expect("sticky-heart").IsWithinReach();
        town.Drag("plaster-pink").Over(ana.Hands.First()).LetGo().Wait(1).Expect("plaster-pink").IsWithinReach();
    }

    [Fact]
    public void Who_goes_to_bed_with_a_teddy_hugs_it_and_has_it_in_the_hand_again_in_the_morning()
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana"));
        // The size is taken before anybody touches the teddy, because hugging or the hand could
        // scale it. The last line compares with this value and so catches any scale that was left
        // behind.
        var (teddy, size) = (town.Find<IObject>("teddy"), town.Find<IObject>("teddy").MainCollider.Bounds.Size);
        town.Drag("teddy").Onto("ana/RHand_Script").Drag("ana").Onto("bed").Wait(1.5f).Expect("teddy").IsWithinReach();
        // The teddy must not sink through the bed while it is being hugged.
        Assert.True(teddy.Bottom > town.Find<IEBed>("bed").Bottom);
        town.Drag("ana").To(600, 1130).Wait(1).Expect("teddy").In("ana/RHand_Script");
        town.Drag("teddy").To(220, 1100).Wait(1);
        Assert.Equal(size, teddy.MainCollider.Bounds.Size);
    }

    [Fact]
    public void What_is_taken_off_stays_off_and_what_is_replaced_lands_on_the_floor_even_from_a_bed()
    {
        // Bruno comes with a chef's hat and clogs on. The hat is taken off by hand, while the
        // clogs are pushed off by the boots as he lies in bed, so both ways of losing a garment
        // are covered.
        using var town = Town.Open(Fixtures.Room, Flat("bruno", Lying("clothes/red-boots")));
        town.Drag("hat-chef").ToAFreeSpot().Drag("bruno").Onto("bed").Drag("red-boots").Onto("bruno");
        town.Restart().Expect("clogs").OnTheFloor().IsWithinReach();
        // Single also rules out a second hat, which would appear if he were dressed again from his
        // template after the restart. No parent means that the hat is on nobody.
        Assert.Null(Assert.Single(town.Things, thing => thing.Name == "hat-chef").Parent);
    }

    /// <summary>
    /// The rule works both ways: a belly outfit does not fit Ana, and an ordinary one does not fit
    /// Lea.
    /// </summary>
    [Theory]
    [InlineData("ana", "pink-belly", false)]
    [InlineData("lea", "pink-belly", true)]
    [InlineData("lea", "cook", false)]
    public void Clothes_for_a_belly_fit_only_a_belly(string name, string outfit, bool fits)
    {
        using var town = Town.Open(Fixtures.Room, Flat(name, Lying("clothes/" + outfit)));
        var garment = town.Find<IObject>(outfit);
        var carrying = town.Drag(garment).Over(town.Find<IEntity>(name));
        // The garment is shown on a mannequin while it is carried over somebody, even over
        // somebody it will not fit.
        Assert.NotNull(garment.Node.GetBelow<Mannequin>());
        carrying.LetGo();
        // Inactive nodes are searched too, so a mannequin that was only hidden would fail here.
        // The parent tells whether the garment was put on.
        Assert.Equal((fits, null), (garment.Parent is CharacterBehaviour, garment.Node.GetBelow<Mannequin>(includeInactive: true)));
    }

    [Theory]
    [InlineData("instrument_5")]
    [InlineData("skipping")]
    public void Things_are_put_away_for_a_trumpet_or_a_rope_which_is_still_used_tomorrow_and_come_back_for_a_seat(string clip)
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        var cup = town.Find<IObject>("cup");
        town.Drag(cup).Onto("mia/LHand_Script");
        Mia(town).State.SetAnimation(clip);
        // The trumpet and the rope need free hands, so the cup is switched off, but the hand keeps
        // its claim to it. Sitting down ends the clip and brings the cup back to the same hand,
        // even with a restart in between.
        Assert.False(cup.IsLive);
        town.Restart();
        Assert.Equal(clip, Mia(town).animator.CurrentClip);
        town.Drag("mia").Onto("chair").Expect("cup").In("mia/LHand_Script");
    }

    [Fact]
    public void Whoever_is_shut_away_on_a_chair_still_sits_when_the_door_opens()
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        var chair = town.Drag("mia").Onto("chair").Node("chair");
        // The tick between off and on lets the town run once with the chair shut away. Without it
        // the two calls could cancel each other out unnoticed.
        chair.SetActive(false);
        town.Tick();
        chair.SetActive(true);
        Assert.Equal("Sit", Mia(town.Tick()).State.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_thing_that_hides_while_it_is_used_comes_back_even_when_the_hand_lets_go_meanwhile(bool letsGo)
    {
        // This template exists only in the test and borrows the drawing of the cup. It is handed
        // over as test/brush.json, which is how the guid test/brush is found.
        const string brush = """
            { "drawing": "kit/cup", "IOSimple": { "characterAnimNameOnHandleByCharacter": "brush",
              "characterAnimDurationOnHandleByCharacter": -1, "disableOnCharacterInteraction": true } }
            """;
        using var town = Town.Open(Fixtures.Room, Flat(more: Lying("test/brush"), files: ("test/brush.json", brush)));
        var thing = town.Find<IObject>("brush");
        town.Drag(thing).Onto("mia/RHand_Script").Wait(1);
        Assert.Equal(("brush", false), (Mia(town).animator.CurrentClip, thing.IsLive));
        if (letsGo) town.Find<CharacterHand>("mia/RHand_Script").RemoveItemFromHand();
        // Letting go cuts the use short, so one second is enough; otherwise the clip has to run
        // out first, which gets five.
        town.Wait(letsGo ? 1 : 5);
        // The thing is live again in both cases. Only after letting go has it no parent; otherwise
        // it is back in the hand.
        Assert.Equal((CharacterState.Rest, true, letsGo), (Mia(town).animator.CurrentClip, thing.IsLive, thing.Parent == null));
    }

    [Fact]
    public void New_looks_last_a_short_cut_grows_no_old_hair_and_a_tint_remembers_the_true_skin()
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        // The true skin colour has to be noted before the tint goes on, since it is what the last
        // line expects back.
        var (skin, green) = (Mia(town).skinData.bodyColorHandler.bodySkinColor, new Tint(0, 1, 0));
        Mia(town).skinData.hairHandler.Apply(new HairAsset("people/hair-buzz#hairWear"));
        Mia(town).skinData.mouthHandler.Apply(new MouthAsset("people/mouth-gap#mouth"));
        Mia(town).ChangeSkinColor(green);

        var mia = Mia(town.Restart());
        mia.SetCharacterAnimation("crying", -1);
        town.Wait(1);
        // The buzz cut has no back part. The old one must be cleared along with the front, or it
        // would still hang behind the head.
        Assert.Equal(("people/hair-buzz#hairWear", null), (mia.Rig["hairWear"].Skin.sprite?.Name, mia.Rig["hairWearBack"].Skin.sprite));
        Assert.Equal((true, false), (mia.Rig["mouth"].Skin.Node.Visible, mia.Rig["eyebrow"].Skin.Node.Visible));
        Assert.Equal(green, mia.Rig["RFist"].Skin.tint);
        mia.ChangeSkinColorToOriginal();
        // The colours are compared as hex text, which ignores tiny differences in the floats, and
        // the check is repeated until it holds.
        town.WaitUntil(() => Assert.Equal(skin.ToHex(), Mia(town).Rig["RFist"].Skin.tint.ToHex()));
    }

    [Fact]
    public void A_spell_that_colours_somebody_reaches_the_tail_but_not_a_red_nose_be_it_new_or_her_own()
    {
        using var town = Fixtures.OpenRoom("""
            "people": [{ "is": "monsters/rummel", "at": [600, 1130] }, { "is": "creators/MonsterCreator_WUVI_2", "at": [1200, 1130] }]
            """);
        CharacterBehaviour Person(string name) => town.Find<CharacterBehaviour>(name);
        string[] names = ["rummel", "MonsterCreator_WUVI_2"];
        // One person gets a red nose put on and the other has one by nature, so both sources are
        // tested with the same spell.
        Person(names[1]).ApplyNose(new("monsters/nose-berry#nose"));
        foreach (string name in names) Person(name).ChangeSkinColor(new(0, 0, 1));
        town.Restart();
        Assert.All(names, name => Assert.Equal(Tint.White, Person(name).Rig["nose"].Skin.tint));
        Assert.Equal(new Tint(0, 0, 1), Person("rummel").Rig["tail"].Skin.tint);
        // An ordinary nose takes the blue of the skin again. The exemption therefore belongs to
        // the nose and not to the person who wears it.
        Person("rummel").ApplyNose(new("people/nose-snub#nose"));
        Assert.Equal(new Tint(0, 0, 1), Person("rummel").Rig["nose"].Skin.tint);
    }

    [Fact]
    public void Painted_tattoos_are_bright_end_at_the_face_and_stay_until_they_are_wiped_off_which_leaves_freckles()
    {
        using var town = Town.Open(Fixtures.Room, Flat("lea"));
        static CharacterBehaviour Lea(Playtime town) => town.Find<CharacterBehaviour>("lea");
        List<SpriteRenderer> Tattoos() =>
            [.. Lea(town).Rig["tattoo"].Node.Children.Where(paint => paint.Name == "Tattoo").Select(paint => paint.Get<SpriteRenderer>()!)];
        // The text joins the sprite name and colour of each painted tattoo and ends with the
        // person's own mark. Without paint only the mark remains, which is why the last check can
        // compare it with the freckles.
        string Look() => string.Join(' ', Tattoos().Select(paint => paint.sprite!.Name + paint.tint.ToHex()).Append(OwnMark()));
        string? OwnMark() => Lea(town).Rig["tattoo"].Skin.sprite?.Name;
        void Paint(string name, Action<Sprite> way) => way(town.Stage.Content.FindSprite($"people/tattoo-{name}#tattoo")!);
        string? freckles = OwnMark();

        // Traced through the list: the star is added because there is no last one to change, the
        // waves are appended, the bolt replaces the waves, and the hearts leave the list as it is.
        // Star and bolt remain.
        Paint("star", Lea(town).FaceTattooHandler.ModifyLastTatto);
        Paint("waves", Lea(town).FaceTattooHandler.AddNewTattoo);
        Paint("bolt", Lea(town).FaceTattooHandler.ModifyLastTatto);
        Paint("hearts", Lea(town).FaceTattooHandler.ApplyTattoo);
        Assert.Equal(["people/tattoo-star#tattoo", "people/tattoo-bolt#tattoo"], Tattoos().Select(paint => paint.sprite!.Name));
        var face = Lea(town).Rig["head"].Skin.sprite!.Bounds;
        Assert.All(Tattoos(), paint =>
        {
            // Joining bounds changes nothing if the second lies within the first. So the whole
            // sprite reaches beyond the face, while the part that is drawn stays inside it.
            Assert.NotEqual(face, face.Joined(paint.sprite!.Bounds));
            Assert.Equal(face, face.Joined(paint.Sprites.Single().Bounds));
            // The strongest channel is at least 0.6 and the weakest at most 0.6, which rules out
            // dark colours as well as pale greys: 0.9, 0.9, 0.9 would fail on the second check.
            Assert.InRange(Math.Max(paint.tint.R, Math.Max(paint.tint.G, paint.tint.B)), 0.6f, 1);
            Assert.InRange(Math.Min(paint.tint.R, Math.Min(paint.tint.G, paint.tint.B)), 0, 0.6f);
        });

        string painted = Look();
        town.Restart();
        Assert.Equal(painted, Look());
        Lea(town).FaceTattooHandler.ClearAllTattoo();
        town.Restart();
        Assert.Equal(freckles, Look());
    }

    [Fact]
    public void People_are_saved_in_the_palettes_files_and_not_in_the_scenes()
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        town.Drag("cup").Onto("mia/RHand_Script").Drag("mia").Onto("chair").Restart();
        JsonNode Saved(string file) => StorageManager.ReadJson(file)!;
        // One file tells who somebody is and what they carry or wear, the other tells for each
        // scene where they are and what they do.
        var mia = Saved("CharacterPalette.json")["people/mia"]!;
        var place = Saved("SystemTabs.json")["test_room"]!["characters"]!["people/mia"]!;

        // The cup is in her hand and is saved with her. If the scene's file named it too, it would
        // come back twice.
        Assert.DoesNotMatch("people/mia|kit/cup", File.ReadAllText(town.SaveFile()));
        // The order of the keys counts here as well as their names.
        Assert.Equal(["name", "path", "guid", "pos", "rot", "parts", "wearables", "skin"], mia.AsObject().Select(entry => entry.Key));
        Assert.Equal("(0.0000, 0.0000, 0.0000, 1.0000)", mia.Text("rot"));
        Assert.Equal(
            ("kit/cup", "none"), (mia["parts"]!["RHand_Script"]!["child"].Text("guid"), mia["wearables"]!["headWear"].Text("guid")));
        // Nobody changed her looks, so each of the 15 entries stays null instead of repeating what
        // her template says.
        Assert.Equal(Enumerable.Repeat<JsonNode?>(null, 15), mia["skin"]!.AsObject().Select(entry => entry.Value));
        // The chair is noted by its template, and the state by the name under which it is found
        // again.
        Assert.Equal("""{"name":"Sit","chair":"apartment/chair"}""", place["CharacterState"]!.ToJsonString());
        Assert.Equal(System.Text.Json.JsonValueKind.String, place["pos_x"]!.GetValueKind());
    }

    [Fact]
    public void Somebody_whom_two_scenes_list_lives_in_the_first_that_was_seen()
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        // The room was opened first and so owns Mia. The kitchen has to leave her out although it
        // lists her too.
        Assert.DoesNotContain(town.GoTo(Fixtures.Kitchen).Things, thing => thing.Name == "mia");
        town.GoTo(Fixtures.Room).Expect("mia").At(600, 1130);
    }

    /// <summary>
    /// The cases are a file that is no JSON, a garment that does not exist, a guid that exists but
    /// is food, and a position with one coordinate missing.
    /// </summary>
    [Theory]
    [InlineData("CharacterPalette.json", ".+", "{ oops")]
    [InlineData("CharacterPalette.json", "clothes/little-sailor", "clothes/gone")]
    [InlineData("CharacterPalette.json", "clothes/plum-canvas", "food/apple")]
    [InlineData("SystemTabs.json", "\"pos_x\":\"[^\"]*\",", "")]
    public void Nonsense_in_a_saved_file_loses_nobody_and_leaves_nobody_bare(string file, string pattern, string nonsense)
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        string path = Path.Combine(town.Folder, "Storage", file);
        // The file is spoilt between shutting down and starting up; at any other time the running
        // town could overwrite it or would not read it.
        town.Restart(meanwhile: () => StorageManager.Write(file, Regex.Replace(File.ReadAllText(path), pattern, nonsense)));
        town.Expect("mia").OnTheFloor();
        // Whatever garment could not be loaded, something has to cover her.
        Assert.NotNull(Cloth(Mia(town), "shirt"));
    }

    [Fact]
    public void People_whom_an_older_file_holds_like_things_are_taken_over_where_they_stood()
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        town.Restart(meanwhile: () =>
        {
            StorageManager.EraseEverything();
            // Here the person is an ordinary item of the scene, with its position as text in world
            // units: 8 has to turn up as x 800 and -5.24 as y 1100. The scene also counts her as
            // seen already.
            StorageManager.Write("test_room.json", """
                {"items":[{"name":"mia","guid":"people/mia","pos_x":"8","pos_y":"-5.24","pos_z":"-18"}],"seen":["mia"]}
                """);
        });
        // The second restart shows that she was not just read from the older form but also saved
        // in the present one, and the next line that the room's own list did not add her again.
        town.Restart().Expect("mia").At(800, 1100);
        Assert.Single(town.Things, thing => thing.Name == "mia");
    }
}
