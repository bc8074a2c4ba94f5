/*
 * Plays the daycare playroom the way a child would and checks the scene afterwards: jigsaw,
 * castle, toy band, surprise box and snow mould. Every test opens a town of its own through Open,
 * which lets 2.5 seconds go by first, then drags, taps and waits, and reads objects from the scene
 * by name or type. Restart comes in the middle of several tests, and what is asserted after it has
 * to come from saved state. Objects are therefore looked up again after a restart, and only plain
 * values such as a guid are kept across it.
 */
using Wuvi.Characters;
using Wuvi.Kit.Puzzles;
using Wuvi.Kit.Toys;
using Wuvi.Palette;
using Wuvi.Worlds.Daycare;

namespace Wuvi.Tests.Play.Worlds.Daycare;

using Castle = Wuvi.Worlds.Daycare.Castle;

public class ToyRoomTests
{
    static Playtime Open() => Town.Open("daycare/playroom").Wait(2.5f);

    [Fact]
    public void Each_piece_fits_its_own_place_and_the_last_one_gives_the_picture_and_later_the_next_puzzle()
    {
        // The steps build on each other: whale puzzle, its picture, rocket puzzle, then two
        // restarts at different moments. Moving a step changes which puzzle lies in the room for
        // those after it.
        using var town = Open();
        var board = town.Find<IOJigsawPuzzle>("jigsaw/board");
        // At the start they lie in two rows, and none on another.
        var places = town.Scene.Node.GetAllBelow<IOJigsawPuzzlePiece>().ConvertAll(piece => piece.Position.AsVector2());
        // The inner list includes the place itself, so Single passes only if no other piece lies
        // within 2 across and 1 up or down.
        Assert.All(places, place => Assert.Single(places, other => Math.Abs(other.X - place.X) < 2 && Math.Abs(other.Y - place.Y) < 1));
        town.Drag("jigsaw-whale-3").Onto("jigsaw/slot2").Heard("wrong", times: 1).Expect("jigsaw-whale-3").OnTheFloor();
        // Stops at 5, so the board is one piece short for the checks on an occupied slot and on an
        // unfinished puzzle.
        for (int piece = 1; piece < 6; piece++) Place("whale", piece);
        // Nothing fits where a piece is already.
        town.Drag("jigsaw-whale-6").Onto("jigsaw/slot5").Expect("jigsaw-whale-6").OnTheFloor();
        Assert.False(board.IsAllPiecesPlacedPerfectly());
        Place("whale", 6).Heard("win", times: 1);
        // Told once more, it gives no second picture. And what is taken off meanwhile stays.
        board.PiecePlaced();
        // Piece 2 comes off after the win but before the picture is there; the 4 seconds then
        // cover the change from puzzle to picture.
        town.Drag("jigsaw/jigsaw-whale-2").ToAFreeSpot().Wait(4);
        // One picture shows that the extra PiecePlaced counted for nothing, and one piece shows
        // that the five left on the board went away with the puzzle.
        Assert.Equal((1, "jigsaw-whale-2"), (town.HowMany("picture-whale"), Pieces()));
        town.Expect("picture-whale").OnTheFloor();
        // An empty board answers a tap: more will come.
        int stars = board.particle!.Count;
        town.Tap(board);
        Assert.True(board.particle.Count > stars);
        town.Wait(30);
        Assert.Equal("daycare/jigsaw-rocket-pale", board.silhouette.sprite!.Name);
        // In the sorted order that Pieces gives. The loose whale piece outlives the arrival of the
        // rocket, but not the restart further down.
        const string RocketAndTail =
            "jigsaw-rocket-1 jigsaw-rocket-2 jigsaw-rocket-3 jigsaw-rocket-4 jigsaw-rocket-5 jigsaw-rocket-6 jigsaw-whale-2";
        Assert.Equal(RocketAndTail, Pieces());

        // The picture is the child's, the puzzle is the room's: it begins anew, but not with what is done.
        town.Restart().Expect("picture-whale").OnTheFloor();
        Assert.Equal("jigsaw-rocket-1 jigsaw-rocket-2 jigsaw-rocket-3 jigsaw-rocket-4 jigsaw-rocket-5 jigsaw-rocket-6", Pieces());

        // Whoever leaves as soon as the last piece is in has the picture all the same.
        for (int piece = 1; piece <= 6; piece++) Place("rocket", piece);
        // The picture comes some time after the last piece, so none is there yet. The restart on
        // the next line falls into that gap and must still bring exactly one.
        Assert.Equal(0, town.HowMany("picture-rocket"));
        Assert.Equal(1, town.Restart().HowMany("picture-rocket"));

        // Sorted, so that the order of nodes in the scene has no say in the comparison.
        string Pieces() => string.Join(' ', town.Scene.Node.GetAllBelow<IOJigsawPuzzlePiece>().Select(piece => piece.Name).Order());

        // Drops a piece on the slot of the same number and checks that the slot holds a piece that
        // knows this number. An empty slot gives null and fails. The town is returned so that a
        // sound can be checked in the same chain.
        Playtime Place(string picture, int piece)
        {
            town.Drag($"jigsaw-{picture}-{piece}").Onto($"jigsaw/slot{piece}");
            Assert.Equal(piece, town.Find<IOJigsawSlot>($"jigsaw/slot{piece}").Piece?.placedOnSlotNo);
            return town;
        }
    }

    [Fact]
    public void The_finished_pictures_stand_side_by_side()
    {
        using var town = Open();
        // Must be the order in which the puzzles come, since the pieces of the next one can only
        // be dragged by name once the one before is done.
        string[] names = ["whale", "rocket", "toadstool"];
        foreach (string picture in names)
        {
            for (int piece = 1; piece <= 6; piece++) town.Drag($"jigsaw-{picture}-{piece}").Onto($"jigsaw/slot{piece}");
            // Time for the picture to appear and for the next six pieces to be laid out.
            town.Wait(12);
        }
        var pictures = names.Select(name => town.Find<IObject>($"picture-{name}")).ToList();
        // A picture overlaps itself, so it is left out of its own comparison.
        foreach (var picture in pictures) Assert.DoesNotContain(pictures, other => other != picture && other.IsOverlapAABB(picture));
    }

    [Fact]
    public void The_board_slides_up_and_down_between_its_ends_with_all_that_is_on_it()
    {
        using var town = Open().Drag("jigsaw-whale-1").Onto("jigsaw/slot1");
        var (board, piece) = (town.Find<IOJigsawPuzzle>("jigsaw/board"), town.Find<IObject>("jigsaw/jigsaw-whale-1"));
        // Both directions are measured from this first position, not from where the previous drag
        // ended.
        var (from, way) = (board.Position, piece.Position - board.Position);
        foreach (int direction in (int[])[1, -1])
        {
            // View coordinates grow downwards: direction 1 pulls to 140 and must end 0.6 above the
            // start, direction -1 pulls to 740 and must end 0.6 below it. The sideways part of the
            // drag must not move the board.
            town.Drag(board).To(3400, 440 - 300 * direction);
            Assert.Equal((from.X, 0.6f * direction), (board.Position.X, MathF.Round(board.Position.Y - from.Y, 3)));
            Assert.Equal(way.Y, piece.Position.Y - board.Position.Y, 0.001f);
        }
    }

    [Fact]
    public void Pieces_of_the_castle_find_their_places_and_are_there_tomorrow()
    {
        using var town = Open();
        // Two pieces are not enough for the fanfare; the third drop below sets it off.
        town.Drag("castle-red-roof").Onto("toy-castle").Drag("castle-flag-roof").Onto("toy-castle").Heard("castle-fanfare", times: 0);
        // A second roof finds no place, and counts all the same.
        var castle = town.Find<Castle>("toy-castle");
        var second = town.Scene.Spawn(town.Find<Castle_pieces>("castle-red-roof"), castle.Position + 3 * Vector3.UnitX);
        town.Drag(second).Onto("toy-castle");
        // No parent means that the castle did not take it in, yet the counter stands at 3: two
        // roofs placed and one refused.
        Assert.Null(second.Parent);
        Assert.Equal(3, castle.counter);
        town.Heard("castle-fanfare", times: 1);
        second.DestroySceneObject();
        AssertPlaces();
        town.Restart();
        AssertPlaces();
        town.Drag("castle-red-roof").ToAFreeSpot().Expect("castle-red-roof").OnTheFloor();

        // Four places are filled although the test drags only two pieces that stay, so the other
        // two were not put there by it. The place is the node above the piece, while Parent is the
        // castle itself.
        void AssertPlaces() => Assert.Equal(["place0", "place2", "place3", "place5"], town.Things.OfType<Castle_pieces>()
            .Where(piece => piece.Parent is Castle).Select(piece => piece.Node.Parent!.Name).Order());
    }

    [Fact]
    public void A_toy_plays_on_its_own_outline_until_the_concert_is_over()
    {
        using var town = Open();
        // The frog belongs on place2; on any outline but its own, as here on place1, it must end
        // on the floor.
        town.Drag("band-frog").Onto("toy-band/place1").Expect("band-frog").OnTheFloor();
        town.Drag("band-frog").Onto("toy-band/place2").Heard("band-cymbals").Expect("band-frog").In("toy-band/place2");
        // Pulling at it after the restart still leaves it in place2. Only the button, and the
        // second that follows, lets it go.
        town.Restart().Drag("band-frog").To(4700, 1090).Expect("band-frog").In("toy-band/place2");
        town.Tap("toy-band/button").Wait(1).Expect("band-frog").OnTheFloor();
        Assert.Null(town.Find<IOSpecialToy>("band-frog").Parent);
    }

    [Fact]
    public void Whoever_comes_out_of_the_box_is_new_in_town_and_makes_room_for_the_next()
    {
        using var town = Open();
        var first = MakeSomebody();
        // Kept as text, because after the restart the person has to be found again as an object
        // and is recognised by this guid.
        string guid = first.PreferredGuid;
        // A tap while somebody is still in the box must not make a second person.
        town.Tap("surprise-box").Wait(2);
        Assert.Single(Made());
        // She waits there, dressed as she was.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        first = Assert.Single(Made());
        Assert.Equal((guid, "surprise-box"), (first.PreferredGuid, first.Parent!.Node.GetAbove<IOWrapper>()!.placementId));
        // With somebody to carry she steps out, for there is room for one.
        town.Drag("nuno").Onto(first.Hands.First()).Wait(1);
        Assert.Equal(first.Hands.First(), town.Find<CharacterBehaviour>("nuno").Parent);
        Assert.Null(first.Parent);
        town.Drag(first).ToAFreeSpot();
        Assert.NotEqual(guid, MakeSomebody().PreferredGuid);
        Assert.Equal(2, Made().Count);
        // She is listed among the created characters even while she stands in the room.
        Assert.Contains(guid, town.Scene.gameplay.palette!.database.GetTab(TabType.Created).characters);

        // When it has made enough people, those come again who are in no room.
        town.Find<CharacterSpawning>("surprise-box").mostPeople = 2;
        town.Drag(Made().Single(one => one.Parent is CharacterSpawning)).ToAFreeSpot().Tap("surprise-box").Wait(2.5f);
        Assert.Equal(2, Made().Count);
        Made().Single(one => one.PreferredGuid == guid).PlaceInsidePalette();
        Assert.Equal(guid, MakeSomebody().PreferredGuid);

        List<CharacterBehaviour> Made() => town.Scene.Node.GetAllBelow<CharacterBehaviour>().FindAll(one => one.CustomizedGuid != "");

        // Needs an empty box and somebody able to come out: Single fails if nobody is in the box
        // after 2.5 seconds, and also if there are two.
        CharacterBehaviour MakeSomebody()
        {
            town.Tap("surprise-box").Wait(2.5f);
            return Made().Single(one => one.Parent is CharacterSpawning);
        }
    }

    [Fact]
    public void A_child_who_drums_on_the_surprise_box_gets_one_person_who_stays_in_it()
    {
        using var town = Open();
        var at = town.Find<CharacterSpawning>("surprise-box").MainCollider.Bounds.Centre;
        town.Look(5205);
        // 25 taps 0.15 seconds apart last 3.75 seconds, longer than the 2.5 that other tests allow
        // for a person to appear, so they fall both before and after the arrival.
        for (int tap = 0; tap < 25; tap++)
        {
            // The view position is worked out anew for each tap, from a place in the world that
            // stays the same.
            town.Finger(0).Press(town.Scene.Camera.ToView(at)).Lift();
            town.Wait(0.15f);
        }
        var made = Assert.Single(town.Scene.Node.GetAllBelow<CharacterBehaviour>(), one => one.CustomizedGuid != "");
        Assert.IsType<CharacterSpawning>(made.Parent);
    }

    [Fact]
    public void Whatever_passes_over_the_mould_fills_it_with_snow_once()
    {
        using var town = Open();
        // The penguin passes twice, and the second pass meets a mould that is already full.
        for (int time = 0; time < 2; time++) town.Drag("band-penguin").HoldOver("snow-mould", 0.3f).Over(4700, 1000).LetGo();
        Assert.Equal(1, town.HowMany("snow-bear"));
        town.Restart().Expect("snow-bear").In("snow-mould");
        // The bear that is carried off fills it again, and one that is only tapped does not stay in the next one.
        // Also out of a mould that has shrunk with the box that it lies in.
        town.Find<IObject>("snow-mould").LocalScale = new(0.8f);
        town.Drag("snow-bear").ToAFreeSpot();
        // The bear without a parent is the one carried off; the one in the mould has the same
        // name.
        Assert.Equal(Vector2.One, town.Things.Find(thing => thing is { Name: "snow-bear", Parent: null })!.LocalScale);
        // The one carried off and the one that filled the mould again. The tap below pushes that
        // one out and brings a third.
        Assert.Equal(2, town.HowMany("snow-bear"));
        town.Tap(town.Find<IObject>("snow-mould/snow-bear")).Wait(2);
        var places = town.Things.Where(thing => thing.Name == "snow-bear").Select(bear => bear.Position.X).ToList();
        Assert.Equal(3, places.Count);
        // Each bear matches itself, so Single means that no other lies within 0.3 of it.
        Assert.All(places, place => Assert.Single(places, other => Math.Abs(other - place) < 0.3f));
    }
}
