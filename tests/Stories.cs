using Wuvi.Characters;
using Wuvi.Kit.Paths;
using Wuvi.Kit.Pets;
using Wuvi.Kit.Seats;
using Wuvi.Palette;
using Wuvi.Worlds.Airport.Lounge;
using Wuvi.Worlds.Garden;

namespace Wuvi.Tests;

/// <summary>What the child would call "as I left it".</summary>
static class Stories
{
    /// <summary>Every thing with its holder, place, size and looks, the looks of all that is fixed, and every state.</summary>
    public static List<Detail> Story(this Playtime town)
    {
        var things = town.OntoTheStage().Inventory();
        var lasting = town.Scene.Node.GetAllBelow<IObject>(includeInactive: true)
            .FindAll(thing => thing.Node.GetAbove<IStartsAnew>() == null);
        var looks = new Looks(town.Scene.Node, things);
        return
        [
            .. things.Select(thing =>
                new Detail($"{thing.Name} x{SizeOf(thing):0.00} with {thing.Parent?.Node}", PlaceOf(thing), looks.Of(thing.Node))),
            .. lasting.OfType<IOWrapper>().Except(things).Select(whole => new Detail($"{whole.Node}", default, looks.Of(whole.Node))),
            .. lasting.OfType<IOSimpleTap>().Where(thing => thing.Node.ActiveSelf)
                .Select(thing => new Detail($"{thing.Node} in state {thing.CurrentState}", PlaceOf(thing), [])),
            .. town.Things.OfType<CharacterBehaviour>().Select(person => new Detail($"{person.Name}: {person.State.Name}", default, [])),
        ];
    }

    /// <summary>The scene's things, and the clothes that are hidden in its people.</summary>
    public static List<IObject> Inventory(this Playtime town) =>
    [
        .. town.Things
            .Union(town.Scene.gameplay.paletteObjects
                .Concat(town.Scene.Node.GetAllBelow<CharacterBehaviour>().Where(dummy => !dummy.IsLoose))
                .SelectMany(someone => someone.Node.GetAllBelow<IObject>(includeInactive: true))
                // The mint in a glass is a part of that.
                .Where(thing => thing.PrefabGuid != "" && thing is not Kit.Liquids.Topping)),
    ];

    public static void AssertStoryIs(this Playtime town, List<Detail> story)
    {
        var found = town.Story();
        var lost = story.Where(detail => !found.Remove(found.Find(detail.IsSameAs)!)).ToList();
        var told = lost.Select(was => found.Find(was.IsAt) is { } now && found.Remove(now)
            ? $"{was.What} looks different: {string.Join("; ", was.ChangesIn(now))}"
            : $"was: {was.What} at {was.Where}").ToList().Concat(found.Select(now => $"is: {now.What} at {now.Where}"));
        Assert.True(!told.Any(), string.Join('\n', told));
    }

    /// <summary>A fish in its tank turns round now and then.</summary>
    static float SizeOf(IObject thing) => thing.Parent is IOFishTank ? thing.LocalScale.Y : thing.LocalScale.X;

    /// <summary>
    /// What is on a body moves with every breath, so its place is the one on whatever carries it. Of a fish only the height stays, and so
    /// it is with a sun that goes along with the view: that begins at the lift when somebody is in there. A stand that begins each visit
    /// lowered takes what is on it along. On a ring belt everything goes round, on a big wheel everybody; swings and other rides take
    /// along whoever is on them, and a seesaw rocks whenever there are two.
    /// </summary>
    static Vector2 PlaceOf(IObject thing) =>
        thing.Parent is IOCircularConveyorBelt or IOCircularFoodConveyorBelt ? default
        : thing.Parent is IOFishTank || IsScenery(thing) ? new(0, thing.Position.Y)
        : (IsOnSomethingThatMoves(thing) ? thing.LocalPosition : thing.Position).AsVector2();

    static bool IsScenery(IObject thing) => thing.Node.SelfAndAncestors().Any(node => node.Tag == IOScrollingObject.Parallax);

    static bool IsOnSomethingThatMoves(IObject thing) =>
        thing.Node.Parent!.GetAbove<PaletteObject>() != null || thing.Parent is Ferrychair
        || thing.Parent?.Node.GetAbove<IOSeeSaw>() != null || thing.Parent?.Node.GetAbove<IOSwing>() != null
        || thing.Parent?.Node.GetAbove<GoesWithItsClip>() != null
        || thing.Parent?.Node.GetAbove<IOCircularConveyorBelt>() != null
        || thing.Parent?.Node.GetAbove<IStartsAnew>() != null;

    /// <param name="Looks">By part and aspect, such as "/filler colour". Parts that code has made may share a name.</param>
    public sealed record Detail(string What, Vector2 Where, Dictionary<string, List<Look>> Looks)
    {
        public bool IsAt(Detail other) => What == other.What && Vector2.Distance(Where, other.Where) < 0.01f;

        public bool IsSameAs(Detail other) => IsAt(other) && !ChangesIn(other).Any();

        public IEnumerable<string> ChangesIn(Detail other) =>
            from aspect in Looks.Keys.Union(other.Looks.Keys)
            let was = Looks.GetValueOrDefault(aspect, [])
            let now = other.Looks.GetValueOrDefault(aspect, [])
            where !was.Concat(now).Any(look => look.IsInMotion) && (was.Count != now.Count || was.Exists(look => !now.Exists(look.IsLike)))
            select $"{aspect} was {string.Join(" and ", was).Or("nothing")} and is {string.Join(" and ", now).Or("nothing")}";
    }

    /// <summary>A name or a text, or else up to two numbers. What a clip is moving just now may be anything.</summary>
    public sealed record Look(string? Words, Vector2 Numbers, bool IsInMotion)
    {
        public bool IsLike(Look other) => Words == other.Words && Vector2.Distance(Numbers, other.Numbers) < 0.03f;

        public override string ToString() => Words ?? (Numbers.Y == 0 ? $"{Numbers.X:0.##}" : $"{Numbers:0.##}");
    }

    static string Or(this string words, string otherwise) => words == "" ? otherwise : words;

    /// <summary>Notes sprite, colour, fill, words and place of each part that is seen.</summary>
    sealed class Looks(Node scene, List<IObject> things)
    {
        readonly HashSet<Node> owners = [.. things.Select(thing => thing.Node)];
        readonly HashSet<(Node, Aspect)> moving =
            [.. scene.GetAllBelow<Animator>(includeInactive: true).SelectMany(animator => animator.InMotion)];

        public Dictionary<string, List<Look>> Of(Node whole) =>
            Below(whole, "", mayBeHidden: false).GroupBy(seen => seen.Aspect, seen => seen.Look)
                .ToDictionary(alike => alike.Key, alike => alike.ToList());

        IEnumerable<(string Aspect, Look Look)> Below(Node part, string path, bool mayBeHidden)
        {
            if (part.Get<IStartsAnew>() != null || part.Get<GroundShadow>() != null) return [];
            mayBeHidden |= moving.Contains((part, Aspect.Hidden)) || moving.Contains((part, Aspect.Alpha));
            if (!mayBeHidden && (!part.ActiveSelf || !part.Visible || part.Pose.Alpha * part.Flourish.Alpha == 0)) return [];
            var own = part.Get<Figure>() is { } figure ? Coats(figure) : Seen(part, isWhole: path == "");
            var parts = part.Get<Figure>() != null ? [] : part.Children.Where(child => !owners.Contains(child));
            return own.Select(seen => ($"{path} {seen.Aspect}", seen.Look with { IsInMotion = seen.Look.IsInMotion || mayBeHidden }))
                .Concat(parts.SelectMany(child => Below(child, $"{path}/{child.Name}", mayBeHidden)));
        }

        IEnumerable<(string Aspect, Look Look)> Seen(Node part, bool isWhole)
        {
            if (part.Get<SpriteRenderer>() is { Enabled: true } shown)
            {
                yield return ("sprite", new(shown.sprite?.Name ?? "", default, moving.Contains((part, Aspect.Swap))));
                yield return ("colour", new(ColourOf(shown), default, false));
                yield return ("alpha", new(null, new(part.Pose.Alpha * part.Flourish.Alpha, 0), false));
                yield return ("fill", new(null, new(shown.fill, 0), false));
            }
            if (part.Get<Label>() is { Enabled: true } label) yield return ("text", new(label.text, default, false));
            if (isWhole || part.Tag == IOScrollingObject.Parallax || (part.Get<Renderer>() ?? (object?)part.Get<SpriteMask>()) == null)
                yield break;
            yield return ("place", new(null, part.LocalPosition.AsVector2(), part.Get<GoesWithItsClip>() != null));
            yield return ("size", new(null, part.LocalScale, false));
        }

        /// <summary>Clips move, hide and swap all of a body's joints; what stays is what they are coated with.</summary>
        static IEnumerable<(string Aspect, Look Look)> Coats(Figure figure) =>
            from joint in figure.Joints
            from coat in joint.Node.Children
            where coat.Name is nameof(Joint.Skin) or nameof(Joint.Cloth)
            let painted = coat.Get<SpriteRenderer>()
            where painted?.sprite != null
            select ($"{joint.Bone.Name}/{coat.Name}", new Look($"{painted.sprite!.Name} {ColourOf(painted)}", default, false));

        static string ColourOf(SpriteRenderer shown) => shown.Pattern?.Name ?? shown.tint.ToHex();
    }
}
