/*
 * Makes each template of one package in a running workshop, plays its clips, taps it, removes it
 * and compares the town with a census taken beforehand. The theory runs once per package, and all
 * its templates share one town, so whatever one of them left behind would also spoil the baseline
 * for the next. Census does the counting and the local Remove does the clearing, while the stock
 * is balanced against the ledger only once, after the last template.
 */
namespace Wuvi.Tests.Content;

/// <summary>Covers all templates, also those that are added later.</summary>
public class EveryTemplate
{
    const float SecondsToMake = 4;

    public static TheoryData<string> Packages =>
        [.. Playtime.SharedContent.Files.All(AssetKind.Template).Select(asset => asset.Package).Distinct()];

    [SideBySide]
    [MemberData(nameof(Packages))]
    public void Can_be_made_ticked_through_all_its_clips_and_removed_with_nothing_left_over(string package)
    {
        using var town = Town.Open(Fixtures.Workshop);
        town.Wait(1);
        // Taken after a second of play and before the first template is made, since all later
        // comparisons go back to these three.
        var (before, stock, furniture) = (Census(town), new Stock(town), town.Things);
        var files = town.Stage.Content.Files;
        // A base without a drawing is only whole in the templates that are like it.
        var bases = Fixtures.Bases.Where(guid => files.Find(AssetKind.Drawing, guid) == null).ToHashSet();
        foreach (var asset in files.All(AssetKind.Template).Where(asset => asset.Package == package && !bases.Contains(asset.Guid)))
        {
            var template = town.Stage.Content.FindTemplate(asset.Guid)!;
            // A static object, or a template with no IObject at all, goes in a wrapper, because
            // the removal below needs an IObject on the node.
            var node = template.Get<IObject>() is { IsStatic: false } thing
                ? town.Scene.Make(thing, new(16, 2, 0)).Node
                : town.Scene.Make(IOWrapper.Around(template, "trial"), new(16, 2, 0)).Node;
            town.Tick(5);
            foreach (var animator in node.GetAllBelow<Animator>())
                foreach (string clip in animator.clips.Clips.Keys)
                {
                    animator.Restart(clip);
                    town.Wait(Math.Min(animator.Length, 5));
                }
            var tappables = node.GetAllBelow<IObject>().FindAll(part => EveryScene.AnswersTaps(part) && !part.IsWayOut);
            tappables.ForEach(tappable => tappable.OnTap(default, 0));
            if (tappables.Count > 0) town.Wait(SecondsToMake);
            Remove(node.Get<IObject>()!);
            // Clips and taps may have made things of their own; whatever was not among the
            // furniture at the start goes too.
            foreach (var made in town.Tick().Things.Except(furniture)) Remove(made);
            town.Scene.Node.GetAllBelow<IRunsUntilStopped>().ForEach(running => running.Stop());
            // Remains may take a while to go, so this ticks until the census matches, for about
            // four seconds at most. The GUID stands on both sides of the assertion only so that a
            // failure names the template.
            for (int left = Stage.TicksIn(SecondsToMake); Census(town.Tick()) != before && left > 0;) left--;
            Assert.Equal((asset.Guid, before), (asset.Guid, Census(town)));
        }
        stock.Book(town.Scene.Ledger.Entries).AssertIs(town);

        void Remove(IObject thing)
        {
            town.Scene.Ledger.UsedUp(thing);
            thing.Node.Destroy();
        }
    }

    static (int Nodes, int Colliders, int Objects, int Loops) Census(Playtime town) =>
        (town.Stage.Root.SelfAndDescendants().Count, town.Stage.Colliders.Live.Count, town.Scene.Objects.Count, town.Ear.Loops.Count());
}
