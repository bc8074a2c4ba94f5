/*
 * Checks the tree of nodes and the rules for whatever hangs in it: places in the world, searches,
 * hiding, destruction, links, copies, and fields that hold other objects. Most tests build a few
 * nodes below the stage's root and read them back, ticking where an effect waits for the end of a
 * tick. The rest cover the allocations of a roster and the separation of two open towns.
 */
using System.Reflection;

namespace Wuvi.Tests.Engine;

public class TreeTests
{
    readonly Stage stage = Fixtures.BareStage();

    /// <summary>
    /// The tip sits one unit off its parent's origin, so a wrong turn, scale or mirroring would
    /// move it even if the thing itself kept its place.
    /// </summary>
    [Fact]
    public void Reparenting_keeps_the_place_in_the_world_also_under_a_mirrored_and_turned_parent()
    {
        var parent = new Node("parent", stage.Root) { Position = new(3, 1, -2), LocalTurn = 30, LocalScale = new(-2, 2) };
        var thing = new Node("thing", stage.Root) { Position = new(5, 4, 7), LocalTurn = 10 };
        var tip = new Node("tip", thing) { LocalPosition = new(1, 0, 0) };
        var before = tip.Position;
        thing.SetParent(parent);
        Assert.True(Vector3.Distance(before, tip.Position) < 0.0001f);
        parent.Position += Vector3.One;
        Assert.True(Vector3.Distance(before + Vector3.One, tip.Position) < 0.0001f);
    }

    /// <summary>
    /// Nearest means fewest levels down: the hand on the root comes before the one in the arm,
    /// though the arm was made first. Searches by name find hidden nodes as well; only GetBelow has
    /// to be asked for them, and GetAbove finds the component on an inactive node unasked.
    /// </summary>
    [Fact]
    public void Searches_find_the_nearest_and_leave_hidden_ones_out_unless_asked()
    {
        var arm = new Node("arm", stage.Root);
        var deepHand = new Node("hand", arm);
        var hand = new Node("hand", stage.Root);
        var busy = deepHand.Add<Busy>();
        arm.SetActive(false);
        Assert.Equal([hand, deepHand], stage.Root.FindAllDeepChildren("hand"));
        Assert.Same(deepHand, stage.Root.Find("arm/hand"));
        Assert.Null(stage.Root.FindByHierarchy("leg", "hand"));
        Assert.Null(stage.Root.GetBelow<Busy>());
        Assert.Same(busy, stage.Root.GetBelow<Busy>(includeInactive: true));
        Assert.Same(busy, new Node("finger", deepHand).GetAbove<Busy>());
    }

    /// <summary>
    /// The second tick adds nothing, so "gone" stays the last line.
    /// </summary>
    [Fact]
    public void An_invisible_node_lives_on_and_an_inactive_one_rests()
    {
        var busy = new Node("busy", stage.Root) { Visible = false }.Add<Busy>();
        stage.Tick();
        busy.Node.SetActive(false);
        stage.Tick();
        Assert.Equal(["update", "late", "gone"], busy.Diary);
    }

    /// <summary>
    /// Destroying the parent takes the child along. Until the tick ends the link still gives the
    /// component; afterwards it reads as null, and a walk over Links skips the dead node.
    /// </summary>
    [Fact]
    public void A_destroyed_thing_reads_as_none_from_the_end_of_the_tick()
    {
        var parent = new Node("parent", stage.Root);
        var busy = new Node("child", parent).Add<Busy>();
        Link<Busy> link = busy;
        Links<Node> links = new([busy.Node, stage.Overlay]);
        parent.Destroy();
        Assert.Same(busy, link.Value);
        stage.Tick();
        Assert.Null(link.Value);
        Assert.Equal([stage.Overlay], links);
    }

    [Fact]
    [Trait("Package", "any")]
    public void No_component_remembers_another_object_in_a_plain_field()
    {
        // Only declared fields are read, so an inherited one is reported once, under the class
        // that declares it. Private and static fields count too, including those behind auto
        // properties.
        var plain = new[] { typeof(Stage).Assembly, typeof(Town).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(Component)))
            .SelectMany(type => type.GetFields(
            BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(field => Remembers(field.FieldType) && !field.IsDefined(typeof(OwnAttribute)))
            .Select(field => $"{field.DeclaringType!.Name}.{field.Name}: make it a Link, or mark it [Own]");
        Assert.False(plain.Any(), string.Join('\n', plain));

        // Looks through arrays and generic arguments to any depth: for an IMortal type X, a
        // List<X[]> counts as remembering. Delegates pass, and so does any type whose name starts
        // with "Link", so the name alone exempts it.
        static bool Remembers(Type type) => type.IsAssignableTo(typeof(IMortal))
            || (!type.IsAssignableTo(typeof(Delegate)) && !type.Name.StartsWith("Link")
                && (type.IsArray ? Remembers(type.GetElementType()!) : type.GenericTypeArguments.Any(Remembers)));
    }

    [Fact]
    public void A_copy_points_at_its_own_parts_and_shares_nothing_that_changes()
    {
        var template = stage.Content.FindTemplate("apartment/fridge")!;
        var first = template.Instantiate(stage.Root).GetBelow<IOAnimatedDoor>()!;
        first.currentState = 1;
        var second = Copier.Instantiate(first.Node.Parent!, stage.Root, default).GetBelow<IOAnimatedDoor>()!;
        // Cleared only after copying: if the copy shared the list, its slots would vanish too. The
        // check for not being empty is needed because Assert.All passes on an empty list.
        first.Slots.Clear();

        Assert.All(second.Slots, slot => Assert.Same(second.Node.Parent, slot.Parent));
        Assert.NotEmpty(second.Slots);
        // The copy takes over the changed state 1, while the template keeps 0.
        Assert.Equal((1, 0), (second.currentState, template.Root.GetBelow<IOAnimatedDoor>()!.currentState));
    }

    [Fact]
    public void A_roster_whose_members_come_and_go_does_not_grow_while_nobody_walks_it()
    {
        var (roster, comer, stayer) = (new Roster<string>(), "comes and goes", "stays");
        roster.Add(stayer);
        // A warm-up, so that whatever is allocated only the first few times is not counted below.
        // After it, a thousand rounds may not allocate a single byte on this thread.
        ComeAndGo(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        ComeAndGo(1000);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        roster.Add(comer);
        Assert.Equal([stayer, comer], roster.ToList());

        void ComeAndGo(int times)
        {
            while (times-- > 0) Assert.True(roster.Add(comer) && roster.Remove(comer));
        }
    }

    /// <summary>
    /// Both towns are open at once. The ball is looked for after leaving and returning, so what a
    /// town keeps between visits must be separate too, not just the rooms on show.
    /// </summary>
    [Fact]
    public void Two_towns_share_nothing()
    {
        using var one = Town.Open(Fixtures.Workshop);
        using var other = Town.Open(Fixtures.Workshop);
        one.Drag("ball").To(900, 1000);
        other.LeaveAndReturn().Expect("ball").At(560, 1090);
        one.LeaveAndReturn().Expect("ball").At(900, 1000);
    }
}
