/*
 * Drops people and things on beds, a bunk, a chair and a table top, and checks who is accepted,
 * what the furniture then shows and what a sleeper is like after leaving. Many tests go through
 * Open, which puts the furniture under test into a room under the id "bed", next to three dolls
 * and an apple. The dolls are made from JSON by DollOf, while other tests bring in real people
 * where a rig or clothes matter. Each test opens its own town and disposes of it, so no state
 * passes between them.
 */
using Wuvi.Characters;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Core;

/// <summary>The least that beds and seats ask of a person.</summary>
public class SleepyDoll : IObject
{
    public override bool IsCharacter => true;

    /// <summary>
    /// Bed has to be listed for a drop on one to count. Ground and wall give a refused doll
    /// somewhere to end up, as mum does on the floor while dad has the bed.
    /// </summary>
    public override void Init() => onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.BED, ID.CHAIR);
}

/// <summary>
/// Plays both the cart and the lift in the vehicle test, so it has to be wheeled and a vehicle at
/// once.
/// </summary>
public sealed class DollOnWheels : SleepyDoll, IWheeled, IVehicle;

public class BedTests
{
    /// <summary>
    /// Returns a file name and its content. In a string with two dollar signs single braces are
    /// plain JSON and only the doubled ones are filled in, here with the id that makes a doll grown
    /// up or newborn.
    /// </summary>
    static (string, string) DollOf(string name, int kind) =>
        ($"test/{name}.json", $$"""{ "drawing": "toys/teddy", "SleepyDoll": { "id": {{kind}} } }""");

    static Playtime Open(string bed) => Fixtures.OpenRoom($$"""
        "fixed": [{ "id": "bed", "is": "{{bed}}", "at": [900, 910] }],
        "things": [{ "is": "test/dad", "at": [300, 1100] }, { "is": "test/mum", "at": [500, 1100] },
                   { "is": "test/baby", "at": [1400, 1100] }, { "is": "food/apple", "at": [1600, 1100] }]
        """, DollOf("dad", ID.CHARACTER), DollOf("mum", ID.CHARACTER), DollOf("baby", ID.NEW_BORN_BABY_CHARACTER));

    [Fact]
    public void One_sleeper_lies_under_the_quilt_and_the_next_must_wait_until_the_bed_is_free()
    {
        using var town = Open("bedroom/bed").Wait(3);
        town.Drag("dad").Onto("bed").Expect("dad").In("bed");
        town.Expect("bed").Shows("tucked").Hides("quilt");
        // The sleeper's z has to be the larger one by 0.02. At equal depth nothing would settle
        // which of the two covers the other.
        Assert.Equal(0.02f, town.Node("dad").Position.Z - town.Node("bed/tucked").Position.Z, 0.001f);
        Assert.Contains("snore-once", town.Ear.Heard);

        // The same drag is made twice for mum, once before and once after dad leaves, so only his
        // being there can explain the refusal.
        town.Drag("mum").Onto("bed").Expect("mum").OnTheFloor();
        town.Drag("dad").ToAFreeSpot().Expect("bed").Hides("tucked").Shows("quilt");
        town.Drag("mum").Onto("bed").Expect("mum").In("bed");
    }

    [Fact]
    public void A_wide_skirt_stays_under_the_blanket_and_is_back_in_the_morning()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "id": "bed", "is": "bedroom/bed", "at": [900, 910] }], "people": [{ "is": "people/ana", "at": [1500, 1120] }]
            """);
        // Looks ana up at every call, so the answer after LeaveAndReturn comes from the person in
        // the room at that moment and not from one kept from before.
        bool SkirtIsShown() => !town.Find<CharacterBehaviour>("ana").Rig["lowerBody"].IsHidden;
        town.Drag("ana").Onto("bed").LeaveAndReturn().Expect("ana").In("bed");
        Assert.False(SkirtIsShown());
        town.Drag("ana").ToAFreeSpot();
        Assert.True(SkirtIsShown());
    }

    [Theory]
    [InlineData("bedroom/cot", "dad", false)]
    [InlineData("bedroom/cot", "baby", true)]
    [InlineData("bedroom/bed", "baby", true)]
    [InlineData("bedroom/bed", "apple", false)]
    public void Beds_are_for_people_and_the_cot_for_newborns(string bed, string who, bool sleeps)
    {
        using var town = Open(bed);
        town.Drag(who).Onto("bed");
        Assert.Equal(sleeps, town.Find<IEBed>("bed").IsCharacterPresent());
    }

    [Theory]
    [InlineData(false, 0.5f)]
    [InlineData(true, -0.5f)]
    public void A_sleepers_own_point_shifts_it_by_the_way_the_bed_faces(bool rightOriented, float shift)
    {
        using var town = Open("bedroom/bed");
        var bed = town.Find<IEBed>("bed");
        bed.rightOriented = rightOriented;
        town.Node("dad").Add(new SleepPoint { sleepPoint = new(0.5f, 0.2f) });
        town.Drag("dad").Onto("bed");
        // The sleeper's own x is added to the bed's point, or subtracted if the bed is right
        // oriented, while its y is subtracted both times. With (0.5, 0.2) that gives (0.5, -0.2)
        // or (-0.5, -0.2). The SleepPoint has to be on the doll before the drag, as the place is
        // worked out on lying down.
        Assert.InRange(Vector3.Distance(bed.sleepPoint + new Vector3(shift, -0.2f, 0), town.Node("dad").LocalPosition), 0, 0.001f);
    }

    [Fact]
    public void Whoever_leaves_the_upright_bed_has_their_own_size_again()
    {
        using var town = Open("bedroom/rocket-bed");
        town.Drag("dad").Onto("bed").Expect("dad").In("bed");
        // Sets the bed's scale by hand, so the return to one on leaving is tested whether or not
        // lying down has already scaled him.
        town.Node("dad").LocalScale = new(town.Find<IEBed>("bed").vertcalScale);
        town.Drag("dad").ToAFreeSpot();
        Assert.Equal(Vector2.One, town.Node("dad").LocalScale);
    }

    [Fact]
    public void The_bunk_sleeps_two_and_both_berths_answer_with_the_name_of_the_whole()
    {
        using var town = Open("bedroom/bunk");
        town.Drag("dad").Onto("bed/lower").Expect("bed").Shows("tuckedLow").Hides("tuckedTop");
        town.Drag("mum").Onto("bed/upper").Expect("mum").In("bed/upper");
        var berth = town.Find<IEBed>("bed/lower");
        // Has to be asked before SetGUID: the berth answers with the guid of the whole bunk only
        // until it is given one of its own.
        Assert.Equal("bedroom/bunk", berth.GetPrefabGuidForStaticObject());
        berth.SetGUID("bedroom/bed");
        Assert.Equal("", berth.GetPrefabGuidForStaticObject());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_held_by_the_hair_sleeps_on_the_pillow_that_her_head_is_on(bool isLowerTaken)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "bedroom/bunk", "at": [900, 905] }],
            "people": [{ "is": "people/omar", "at": [1500, 1100] }, { "is": "people/ana", "at": [1750, 1100] }]
            """).UseMouse().Wait(3);
        if (isLowerTaken) town.Drag("ana").Onto("bunk/lower").Expect("ana").In("bunk/lower");
        var omar = town.Find<IObject>("omar");
        // Pressed 0.3 below his top, omar hangs down from the finger past the lower berth, yet the
        // pillow under the finger has to decide. The rest before lifting lets him catch up, since
        // what is dragged trails behind.
        town.Hand.Press(town.Scene.Camera.ToView(new(omar.Position.X, omar.Top - 0.3f)))
            .MoveTo(town.Scene.Camera.ToView(town.Node("bunk/pillowTop").Get<SpriteRenderer>()!.Bounds.Centre), 30).Rest(0.3f).Lift()
            .Settle();
        town.Expect("omar").In("bunk/upper");
    }

    [Fact]
    public void A_table_top_refuses_people()
    {
        using var town = Open("bedroom/play-table");
        var (top, dad) = (town.Find<IETableTop>("bed/meadow"), town.Find<IObject>("dad"));
        town.Drag(dad).Onto(top);
        Assert.NotEqual(top, dad.Parent);
    }

    [Theory]
    [InlineData("bedroom/bed")]
    [InlineData("apartment/chair")]
    public void A_patient_lifted_out_of_a_bed_or_chair_in_a_vehicle_belongs_to_the_scene_again(string furniture)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "id": "bed", "is": "{{furniture}}", "at": [900, 910] }],
            "things": [{ "is": "test/cart", "at": [300, 1100] }, { "is": "test/lift", "at": [500, 1100] }]
            """, ("test/cart.json", """{ "drawing": "toys/teddy", "DollOnWheels": {} }"""), ("test/lift.json", """{ "like": "cart" }"""));
        town.Invite("people/mia");
        var (bed, trolley, vehicle) = (town.Find<IEntity>("bed"), town.Find<IObject>("cart"), town.Find<IObject>("lift"));
        // Takes mia out of the scene's keeping while she lies there. Lifting her out later has to
        // undo this, or the restart would not bring her back on the floor.
        town.Drag("mia").Onto(bed).Scene.gameplay.palette!.TransferObjectFromCurrentScene(town.Find<PaletteObject>("mia"));
        trolley.SetParent(vehicle);
        bed.SetParent(trolley, bed.Node.Parent);
        town.Drag("mia").ToAFreeSpot().Restart().Expect("mia").OnTheFloor();
    }

    [Fact]
    public void A_book_that_is_opened_on_a_sleepers_blanket_is_found_where_it_was()
    {
        using var town = Town.Open("apartment/bedroom");
        town.Drag("picture-book-whale").Onto("bunk/lower-top").Tap("picture-book-whale");
        // Measured after the tap, so it is the opened book's place that has to survive the
        // restart.
        float x = town.Find<IObject>("picture-book-whale").Position.X;
        Assert.Equal(x, town.Restart().Find<IObject>("picture-book-whale").Position.X, 0.01f);
    }
}
