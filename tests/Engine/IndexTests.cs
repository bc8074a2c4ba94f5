/*
 * Compares the quick search for components by class with a plain walk of the tree, through 600
 * random changes, and checks that a repeated search allocates nothing.
 */
namespace Wuvi.Tests.Engine;

public class IndexTests
{
    readonly Stage stage = Fixtures.BareStage();

    [Fact]
    public void Finding_by_class_agrees_with_a_walk_of_the_tree_whatever_has_happened_to_it()
    {
        // The fixed seed repeats the same changes in each run, so a failure can be found again.
        var chance = new Random(3);
        List<Node> nodes = [new("room", stage.Root)];
        for (int step = 0; step < 600; step++)
        {
            Node one = nodes[chance.Next(nodes.Count)], other = nodes[chance.Next(nodes.Count)];
            switch (chance.Next(9))
            {
                case < 3: nodes.Add(new Node($"{step}", one)); break;
                case < 5: one.Add<AudioSource>(); break;
                case 5: one.SetActive(!one.ActiveSelf); break;
                // A node must not move below itself. If the condition fails, this step changes
                // nothing.
                case < 8 when !other.IsWithin(one): one.SetParent(other); break;
                // The room stays, as the other nodes hang on it, and sparing nodes with two or
                // more children keeps the tree from shrinking fast.
                case 8 when one != nodes[0] && one.Children.Count < 2: one.Destroy(); break;
            }
            stage.Tick();
            nodes.RemoveAll(node => node.IsDestroyed);
            foreach (var top in nodes)
            {
                Assert.Equal(top.GetAllBelow<AudioSource>(), top.All<AudioSource>());
                Assert.Equal(top.GetAllBelow<AudioSource>(true), top.All<AudioSource>(true));
                Assert.Same(top.GetBelow<AudioSource>(), top.First<AudioSource>());
            }
        }
    }

    [Fact]
    public void It_allocates_nothing_while_the_answer_stays_the_same()
    {
        var voice = new Node("radio", stage.Root).Add<AudioSource>();
        var lamp = new Node("lamp", stage.Root);
        long Allocated()
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            lamp.SetActive(!lamp.ActiveSelf);
            // A wrong answer gives -1, which fails the test just as an allocation does.
            return stage.Root.First<AudioSource>() == voice ? GC.GetAllocatedBytesForCurrentThread() - before : -1;
        }
        // Only the third round counts; the earlier ones may allocate while things are set up.
        Assert.Equal(0, Enumerable.Range(0, 3).Select(_ => Allocated()).ToList()[^1]);
    }
}
