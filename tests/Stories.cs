namespace Wuvi.Tests;

/// <summary>What the child would call "as I left it".</summary>
static class Stories
{
    const string InMotion = "in motion";

    /// <summary>Every thing with its holder, place, size and looks, the looks of all that is fixed, and every state.</summary>
    public static List<Detail> Story(this Playtime town)
    {
        var things = town.Inventory();
        var lasting = town.Scene.Node.GetAllBelow<IObject>(includeInactive: true)
            .FindAll(thing => thing.Node.GetAbove<IStartsAnew>() == null);
        var looks = new Looks(town.Scene.Node, things);
        return
        [
            .. things.Select(thing =>
                new Detail($"{thing.Name} x{thing.LocalScale.X:0.00} with {thing.Parent?.Node}", PlaceOf(thing), looks.Of(thing.Node))),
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
            .Union(town.Scene.gameplay.paletteObjects.SelectMany(someone => someone.Node.GetAllBelow<IObject>(includeInactive: true))
                .Where(thing => thing.PrefabGuid != "")),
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

    /// <summary>What is on a body moves with every breath, so its place is the one on whatever carries it.</summary>
    static Vector2 PlaceOf(IObject thing) =>
        (thing.Node.Parent!.GetAbove<PaletteObject>() == null ? thing.Position : thing.LocalPosition).AsVector2();

    /// <param name="Looks">By part and aspect, such as "filler tint".</param>
    public sealed record Detail(string What, Vector2 Where, Dictionary<string, string> Looks)
    {
        public bool IsAt(Detail other) => What == other.What && Vector2.Distance(Where, other.Where) < 0.005f;

        public bool IsSameAs(Detail other) => IsAt(other) && !ChangesIn(other).Any();

        public IEnumerable<string> ChangesIn(Detail other) =>
            from aspect in Looks.Keys.Union(other.Looks.Keys)
            let was = Looks.GetValueOrDefault(aspect, "nothing")
            let now = other.Looks.GetValueOrDefault(aspect, "nothing")
            where was != now && was != InMotion && now != InMotion
            select $"{aspect} was {was} and is {now}";
    }

    /// <summary>Sprite, tint, fill, words and place of each part that is seen. What a clip is moving just now may be anything.</summary>
    sealed class Looks(Node scene, List<IObject> things)
    {
        readonly HashSet<Node> owners = [.. things.Select(thing => thing.Node)];
        readonly HashSet<(Node, Aspect)> moving =
            [.. scene.GetAllBelow<Animator>(includeInactive: true).SelectMany(animator => animator.InMotion)];

        public Dictionary<string, string> Of(Node whole)
        {
            List<(string Aspect, string Value)> looks = [];
            Add(whole, "", mayBeHidden: false);
            // Parts that code has made may share a name, and come back in any order.
            return looks.GroupBy(look => look.Aspect, look => look.Value)
                .ToDictionary(alike => alike.Key, alike => alike.Contains(InMotion) ? InMotion : string.Join(" and ", alike.Order()));

            void Add(Node part, string path, bool mayBeHidden)
            {
                if (part.Get<IStartsAnew>() != null || part.Get<GroundShadow>() != null) return;
                mayBeHidden |= moving.Contains((part, Aspect.Hidden)) || moving.Contains((part, Aspect.Alpha));
                if (!mayBeHidden && (!part.ActiveSelf || !part.Visible || part.Pose.Alpha * part.Flourish.Alpha == 0)) return;
                void Note(string aspect, object? value, bool moves = false) =>
                    looks.Add(($"{path} {aspect}", moves ? InMotion : $"{value}"));

                if (part.Get<Figure>() is { } figure)
                {
                    // Clips move, hide and swap all of a body's joints; what stays is what they are coated with.
                    foreach (var coat in figure.Joints.SelectMany(joint => joint.Node.Children)
                        .Where(coat => coat.Name is nameof(Joint.Skin) or nameof(Joint.Cloth)))
                        if (coat.Get<SpriteRenderer>() is { sprite: not null } painted)
                            Note($"{coat.Parent!.Name}/{coat.Name}", $"{painted.sprite.Name} {ColourOf(painted)}");
                    return;
                }
                if (part.Get<SpriteRenderer>() is { Enabled: true } shown)
                {
                    Note("sprite", shown.sprite?.Name, mayBeHidden || moving.Contains((part, Aspect.Swap)));
                    Note("colour", $"{ColourOf(shown)} {part.Pose.Alpha * part.Flourish.Alpha:0.0}", mayBeHidden);
                    Note("fill", Rounded(shown.fill), mayBeHidden);
                }
                if (part.Get<Label>() is { Enabled: true } label) Note("text", label.text, mayBeHidden);
                bool isDrawn = part.Get<Renderer>() != null || part.Get<SpriteMask>() != null;
                if (isDrawn && part != whole && part.Tag != IOScrollingObject.Parallax)
                    Note("place", $"{Rounded(part.LocalPosition.X)}, {Rounded(part.LocalPosition.Y)}", mayBeHidden);
                foreach (var child in part.Children.Where(child => !owners.Contains(child)))
                    Add(child, $"{path}/{child.Name}", mayBeHidden);
            }
        }

        static string ColourOf(SpriteRenderer shown) => shown.Pattern?.Name ?? shown.tint.ToHex();

        static decimal Rounded(float number) => Math.Round((decimal)number, 2);
    }
}
