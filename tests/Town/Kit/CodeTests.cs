/*
 * Plays everything that has to be unlocked: lockers with keys, a cupboard with a card, a number
 * pad, pictures in pieces, and two telephones. Most tests open a small room of their own, where
 * names with a leading slash in the JSON tie one object to another, such as a pad to its locker.
 * Whether a door is really open is mostly judged by an apple behind it, which is within reach or
 * shut away. PutTogether solves a picture by tapping and is shared by the picture tests. Restarts
 * and awkward moments check that keys are neither lost nor doubled.
 */
using Wuvi.Characters.Parts;
using Wuvi.Kit.Alarms;
using Wuvi.Kit.Codes;
using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Tests.Play.Kit;

public sealed class CodeTests
{
    /// <summary>
    /// Two lockers and two keys. The one called "quick" has the number 3, and so does "third-key",
    /// which also brings an unlocking sound of its own. The duck is there as something that is no
    /// key.
    /// </summary>
    const string Lockers = """
        "fixed": [
          { "is": "codes/locker", "at": [400, 905] }, { "is": "codes/locker-key", "at": [900, 500] },
          { "id": "quick", "is": "codes/locker", "at": [1300, 905],
            "nodes": { "door": { "IOLocker": { "lockeropened": true, "lockernumber": 3 } } } },
          { "id": "third-key", "is": "codes/locker-key", "at": [900, 700],
            "LockerKey": { "lockerkeynumber": 3, "playUnlockSound": true, "unlockedSound": "chime" } }],
        "things": [{ "is": "food/apple", "in": "locker/inside" }, { "is": "toys/duck", "at": [1700, 1060] }]
        """;

    [Fact]
    public void The_poster_shows_a_code_of_this_visit_behind_its_blind()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "codes/code-poster", "at": [700, 500] }], "things": [{ "is": "toys/duck", "at": [1700, 1060] }]
            """);
        HashSet<int> codes = [];
        for (int visit = 0; visit < 4; visit++)
        {
            // The enlarged poster is looked for under the stage and not in the room, and again on
            // each visit, since a new visit makes a new one.
            var poster = town.Tap("code-poster").Wait(1).Stage.Root.First<IOSecretCode>()!;
            Assert.Equal(1, poster.states);
            Assert.Equal($"{poster.code}", string.Concat(poster.mytext.Select(label => label.text)));
            // Four digits that are not 0: a code such as 3071 would give three here and fail.
            Assert.Equal(4, $"{poster.code}".Count(digit => digit != '0'));
            codes.Add(poster.code);
            town.Tap("code-poster").LeaveAndReturn();
        }
        // Codes may repeat by chance, so four visits have to show just two different ones.
        Assert.True(codes.Count > 1, "every visit has the same code");
    }

    [Fact]
    public void A_key_opens_a_locker_comes_back_with_a_tap_and_is_never_lost()
    {
        using var town = Fixtures.OpenRoom(Lockers).Wait(2.5f);
        var key = town.Find<LockerKey>("locker-key");
        var home = key.Position;
        town.Tap("locker/door").Expect("locker").Shows("hint");
        town.Drag("duck").Onto("locker/door").Expect("duck").OnTheFloor();
        town.Drag("locker-key").Onto("locker/door").Wait(1).Heard("lock-turn").Expect("apple").IsWithinReach();
        // The locker is already open with the first key in it. The second key finds no place
        // there.
        town.Drag("third-key").Onto("locker/door").Wait(1);
        // A key without a parent is a loose one. Exactly one of the two is loose, because the
        // first is still held by the lock.
        Assert.Single(town.Scene.Node.GetAllBelow<LockerKey>(), key => key.Parent == null);
        town.Tap("locker/door").Wait(1.5f).Expect("apple").IsShutAway();
        // Shutting the door with a tap sends the key back to its hook.
        Assert.Equal(home, key.Position);
        // The town closes while the key is in the lock. The locker stays open, but the key is
        // found on its hook and not inside the door.
        town.Drag(key).Onto("locker/door").Wait(1).Restart().Expect("apple").IsWithinReach();
        Assert.Equal(home, town.Find<LockerKey>("locker-key").Position);
    }

    [Fact]
    public void Its_own_key_opens_a_quick_lock_by_mere_touch()
    {
        using var town = Fixtures.OpenRoom(Lockers).Wait(2.5f);
        // The ordinary key is held there as long as the right one below, and the door stays shut.
        town.Drag("locker-key").HoldOver("quick/door", 0.4f);
        town.Expect("quick/door").InState(0);
        town.Restart().Wait(2.5f);
        var key = town.Find<LockerKey>("third-key");
        var home = key.Position;
        // The finger has not let go yet: the touch of the matching key is enough for the chime and
        // the open door.
        var held = town.Drag(key).HoldOver("quick/door", 0.4f);
        town.Heard("chime").Expect("quick/door").InState(1);
        // Shut again while the lock still turns, it lets go of the key.
        held.Finger.Lift();
        town.Tap(town.Find<IOLocker>("quick/door")).WaitUntil(() => Assert.Equal(home, key.Position)).Expect("quick/door").InState(0);
    }

    [Fact]
    public void A_key_of_the_childs_own_is_there_once_whenever_the_game_ends()
    {
        // This key is a thing that can be carried about and not a fixture with a hook to return
        // to. The lock therefore has to give it back in some other way, also across a restart.
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "codes/locker", "at": [1300, 905] }], "things": [{ "is": "test/own-key", "at": [900, 1000] }]
            """, ("test/own-key.json", """{ "drawing": "codes/locker-key", "LockerKey": {} }"""));
        town.Drag("own-key").Onto("locker/door").Wait(1).Restart().Expect("locker/door").InState(1);
        // Half a second after the tap the lock is still giving the key back, and just then the
        // town closes.
        town.Tap(town.Find<IOLocker>("locker/door")).Wait(0.5f).Restart();
        // Hidden nodes are counted too, so a second key that was merely switched off would be
        // found.
        Assert.Single(town.Scene.Node.GetAllBelow<LockerKey>(includeInactive: true));
        town.Drag("own-key").Onto("locker/door").Wait(1).Expect("locker/door").InState(1);
    }

    [Fact]
    public void A_card_opens_the_cupboard_for_a_while_when_it_is_held_there_for_a_second()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/strong-cupboard", "at": [600, 905] }, { "is": "codes/card", "at": [1200, 500] }],
            "things": [{ "is": "food/apple", "in": "strong-cupboard/upper" }]
            """).Wait(2.5f);
        var card = town.Find<Card>("card");
        var passing = town.Drag(card).HoldOver("strong-cupboard", 0.3f);
        // The card sweeps on after 0.3 seconds, less than the second that it has to be held. It
        // must not open the cupboard later on its own.
        passing.Finger.Slide(900, 0);
        passing.LetGo().Wait(1.5f);
        Assert.Equal(0, town.Find<CardScanner>("strong-cupboard").states);
        var held = town.Drag(card).HoldOver("strong-cupboard", 3);
        Assert.True(town.Find<IObject>("apple").TouchCollider.IsLive, "it is open, and nothing in it can be touched");
        // The card is still held there, and the cupboard shuts all the same when its time is up.
        town.WaitUntil(() => town.Expect("apple").IsShutAway());
        // It opens once for each time that the card comes.
        town.Wait(3).Expect("strong-cupboard/count").Reads("");
        held.LetGo().Wait(1).Drag(card).HoldOver("strong-cupboard", 1.3f);
        // The card had to leave and come back to count again. After 1.3 seconds the cupboard has
        // just opened, and its countdown stands at 9.
        town.Expect("strong-cupboard/count").Reads("9");
    }

    [Fact]
    public void Whoever_comes_near_the_beams_sets_off_the_alarm_and_a_card_ends_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/laser-room", "at": [800, 908] }, { "is": "codes/card", "at": [1500, 500] },
                      { "is": "alarms/siren", "at": [300, 300] }],
            "people": [{ "is": "people/mia", "at": [1700, 1100] }]
            """).Wait(2.5f);
        var alarm = town.Scene.Node.First<EmergencyCore>()!;
        town.Drag("mia").To(800, 940).Wait(1);
        Assert.True(alarm.isEmergency);
        town.Drag("mia").To(1700, 1100).Wait(1);
        // Walking away from the beams ends the alarm without a card.
        Assert.False(alarm.isEmergency);
        town.Drag("mia").To(800, 940).Wait(1);
        Assert.True(alarm.isEmergency);
        // This time Mia stays in the beams, so it is the card that ends the alarm.
        town.Drag("card").HoldOver("laser-room", 1.5f).LetGo().Wait(2);
        Assert.False(alarm.isEmergency);
    }

    [Fact]
    public void The_number_of_the_sign_opens_the_locker_with_keys()
    {
        // The names with a slash tie the three together: the locker listens to the pad's ok
        // button, and that button compares what was typed with the sign and works the locker.
        using var town = Fixtures.OpenRoom("""
            "fixed": [
              { "is": "bank/year-sign", "at": [300, 300] },
              { "is": "codes/code-locker", "at": [600, 905], "IO_SecretCodeLocker": { "okbutton": "/pad/ok" } },
              { "id": "pad", "is": "codes/locker-pad", "at": [0, 0],
                "nodes": { "ok": { "Code_verify": { "code": "/year-sign", "anim": "/code-locker" } } } }],
            "things": [{ "is": "food/apple", "in": "code-locker/inside" }]
            """).Wait(2.5f);
        town.Expect("apple").IsShutAway();
        // A wrong digit is typed and cancelled first. If it stayed in the display, the right
        // number after it would not open the door.
        town.Tap("code-locker").Wait(1).Tap("pad/key7").Tap("pad/cancel");
        // The number is read from the sign digit by digit, so the test does not depend on which
        // year is written there.
        foreach (char digit in town.Find<Wuvi.Kit.Vaults.IOCode>("year-sign").text.text) town.Tap($"pad/key{digit}");
        town.Tap("pad/ok").WaitUntil(() => town.Expect("apple").IsWithinReach());
        town.Tap("code-locker").WaitUntil(() => town.Expect("apple").IsShutAway());
        town.Restart().Expect("apple").In("code-locker/inside");
    }

    [Fact]
    public void A_finished_picture_uncovers_the_owl_and_the_owl_gives_one_key()
    {
        // Both the covers and the owl's beak wait for the same picture: one uncovers the ledge,
        // the other gives the key.
        using var town = Fixtures.OpenRoom("""
            "fixed": [
              { "is": "puzzles/town-picture", "at": [2000, 0] }, { "is": "codes/locker", "at": [1500, 905] },
              { "is": "office/owl-niche", "at": [600, 400],
                "nodes": { "covers": { "HiddenArea_Manager": { "puzzlemanager": "/town-picture/puzzle" } },
                           "beak": { "HiddenKey": { "frame": "/town-picture/puzzle" } } } }],
            "things": [{ "is": "food/apple", "in": "owl-niche/ledge" }]
            """).Wait(2.5f);
        // Put away unfinished, it comes back.
        town.Expect("apple").IsShutAway();
        town.Tap("owl-niche/covers").Wait(2.5f).ClosePanels().Wait(2.5f).Tap("owl-niche/covers").Wait(2.5f);
        PutTogether(town, "town-picture/puzzle");
        // The worst moment: before the last piece has been noticed.
        town.ClosePanels().WaitUntil(() => town.Expect("apple").IsWithinReach());
        town.Expect("owl-niche").Shows("held");
        // Two taps on the beak, and the single key that is asserted below shows that the second
        // gives nothing more.
        town.Tap("owl-niche/beak").Wait(1).Tap("owl-niche/beak").Wait(1).Expect("owl-niche").Hides("held");
        town.Drag(Assert.Single(town.Scene.Node.GetAllBelow<LockerKey>())).Onto("locker/door").Wait(1).Expect("locker/door").InState(1);
        // None of this is kept: after a restart the ledge is covered again and the key is gone.
        town.Restart().Expect("apple").IsShutAway();
        Assert.Empty(town.Scene.Node.GetAllBelow<LockerKey>());
    }

    [Fact]
    public void A_toy_telephone_shows_ten_dots_and_then_each_number_alone()
    {
        using var town = Town.Open("office/office").Wait(2.5f);
        town.Tap("phone").Wait(1).Expect("phone-pad/display").Reads("..........");
        // The 2 replaces the 3 instead of joining it, and the first key has replaced the dots.
        town.Tap("phone-pad/key3").Tap("phone-pad/key2").Heard("cow").Expect("phone-pad/display").Reads("2");
        // Closing the pad forgets the number, so it opens with the ten dots again.
        town.Tap("phone-pad/close").Wait(1).Tap("phone").Wait(1).Expect("phone-pad/display").Reads("..........");
    }

    [Fact]
    public void A_hidden_door_waits_until_both_its_pictures_are_in_one_piece()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "puzzles/picture-cupboard", "at": [600, 910] }],
            "things": [{ "is": "food/apple", "in": "picture-cupboard/inside" }]
            """).Wait(2.5f);
        town.Tap("picture-cupboard/lid").Wait(1).Expect("apple").IsShutAway();
        // With one of the two pictures done, three seconds are given for a door that might open
        // too early.
        PutTogether(town, "picture-cupboard/picture").Wait(3).Expect("apple").IsShutAway();
        PutTogether(town, "picture-cupboard/second-picture").WaitUntil(() => town.Expect("apple").IsWithinReach());
        town.Tap("picture-cupboard/lid").Wait(1).Expect("apple").IsShutAway();
        // The restart undoes the pictures as well, so the lid is as useless as it was at the
        // beginning.
        town.Restart().Wait(2.5f).Tap("picture-cupboard/lid").Wait(1).Expect("apple").IsShutAway();
    }

    [Fact]
    public void A_picture_that_is_shuffled_while_two_pieces_change_places_can_still_be_finished()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "puzzles/picture-cupboard", "at": [600, 910] }],
            "things": [{ "is": "food/apple", "in": "picture-cupboard/inside" }]
            """).Wait(2.5f);
        var puzzle = town.Find<PuzzleFrameManager>("picture-cupboard/picture");
        for (int round = 0; round < 5; round++)
        {
            // Two ticks after the second tap the pieces are still on their way to each other's
            // places. The shuffle has to cope with positions that lie in between.
            town.Tap("picture-cupboard/piece1").Tap(town.Find<PuzzleFrame>("picture-cupboard/piece2")).Tick(2);
            puzzle.StartGame();
            town.Wait(1);
            // Three pieces on three different places. If two shared one, a place would be empty
            // and the picture could not be finished.
            Assert.Equal(3, puzzle.Node.GetAllBelow<PuzzleFrame>().DistinctBy(piece => piece.LocalPosition).Count());
        }
        PutTogether(PutTogether(town, "picture-cupboard/second-picture"), "picture-cupboard/picture").Wait(3)
            .Expect("apple").IsWithinReach();
    }

    [Fact]
    public void A_piece_that_is_dragged_onto_another_changes_places_with_it_and_the_room_stays()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "puzzles/picture-cupboard", "at": [600, 910] }],
            "things": [{ "is": "food/apple", "in": "picture-cupboard/inside" }]
            """).Wait(2.5f);
        var pieces = town.Find<PuzzleFrameManager>("picture-cupboard/picture").Node.GetAllBelow<PuzzleFrame>();
        var (one, other) = (pieces[0], pieces[1]);
        var (place, goal, view) = (one.LocalPosition, other.LocalPosition, town.Scene.CameraPosition);
        // A piece is selected first, so that the drag begins with a selection left open. Let go
        // where there is no other piece, the dragged one returns to its place.
        town.Tap(pieces[2]).Drag(one).Over(600, 300).LetGo().Wait(1);
        Assert.Equal((place, goal), (one.LocalPosition, other.LocalPosition));
        // The camera turns world positions into view positions, so the finger lands on the pieces
        // wherever the picture hangs.
        var hand = town.Hand.Press(town.Scene.Camera.ToView(one.Position.AsVector2()));
        hand.MoveTo(town.Scene.Camera.ToView(other.Position.AsVector2()), 10).Lift().Wait(1);
        Assert.Equal((goal, place), (one.LocalPosition, other.LocalPosition));
        // Neither the two that changed places nor the one tapped before may stay selected, or the
        // next tap would swap the wrong pieces.
        Assert.False(pieces.Exists(piece => piece.isSelected));
        // The drag belongs to the piece alone and must not scroll the room along.
        Assert.Equal(view, town.Scene.CameraPosition);
        PutTogether(PutTogether(town, "picture-cupboard/second-picture"), "picture-cupboard/picture")
            .WaitUntil(() => town.Expect("apple").IsWithinReach());
    }

    [Fact]
    public void A_receiver_reaches_as_far_as_its_cord_and_springs_back()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "living/telephone", "at": [600, 1060] }], "people": [{ "is": "people/mia", "at": [800, 1060] }]
            """).Wait(2.5f);
        var receiver = town.Find<IOTelePhone>("telephone/receiver");
        var held = town.Drag(receiver).Over(1900, 900);
        // The finger is at 1900, but the receiver stays left of 960 because the cord holds it
        // back.
        Assert.True(receiver.Position.X < SceneLayout.ToWorld(new(960, 0)).X, "its cord is endless");
        held.LetGo().Wait(1);
        Assert.True(receiver.IsHome);
        town.Drag(receiver).Over(town.Scene.Node.First<CharacterMouth>()!).LetGo().Wait(1);
        Assert.NotEmpty(Voices());
        // After it was let go at the mouth it may have sprung back or have been taken hold of, but
        // it may not be left hanging loose.
        Assert.True(receiver.IsHome || receiver.Parent != null);
        // Whoever shuts the telephone away takes the receiver out of her hand.
        town.Drag(receiver).Onto(town.Scene.Node.First<CharacterHand>()!).Wait(30);
        Assert.False(receiver.IsHome);
        // Thirty seconds in the hand are enough for several calls, and more than two different
        // sounds must be among them.
        Assert.True(Voices().Distinct().Count() > 2, "it is always the same who calls");
        town.Find<IObject>("telephone").Node.SetActive(false);
        town.Wait(0.5f);
        Assert.True(receiver.IsHome);

        // Picks the voices out of everything heard so far. It looks again at each enumeration, so
        // later calls include later sounds.
        IEnumerable<string> Voices() =>
            town.Ear.Heard.Where(sound => sound is "babble" || sound.StartsWith("call-", StringComparison.Ordinal));
    }

    /// <summary>
    /// Solves the picture by swaps: it takes a piece that is wrong, finds the one lying on its true
    /// place and taps both. Each swap puts at least one piece right and moves none that was right
    /// already, so three pieces need two swaps at most. Every true place must have a piece on it,
    /// which is why swaps have to be finished first.
    /// </summary>
    static Playtime PutTogether(Playtime town, string picture)
    {
        var pieces = town.Find<PuzzleFrameManager>(picture).Node.GetAllBelow<PuzzleFrame>();
        while (pieces.Find(piece => !piece.CheckPlacedOnRightPlace) is { } wrong)
        {
            var there = pieces.Find(piece => Vector3.Distance(piece.LocalPosition, wrong.truePosition) < 0.01f)!;
            // The 0.4 seconds let the swap finish before the positions are compared again.
            town.Tap(wrong).Tap(there).Wait(0.4f);
        }
        return town;
    }
}
