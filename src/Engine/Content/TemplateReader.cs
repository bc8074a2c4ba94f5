/*
 * Builds one template in two steps. Read merges the chain of "like" into one JSON, makes nodes
 * from the drawing's layers and the entries of "nodes", and then goes over the described nodes
 * once for each kind of work. Fill runs later, when the template's TemplateFilling is asked to
 * finish, and sets the fields of the components. Both work on the same root, node list and
 * FieldReader, so a reader serves a single template.
 */
namespace Wuvi.Engine.Content;

/// <summary>Makes a template's tree from its drawing and its JSON; ARCHITECTURE.md describes the format.</summary>
sealed class TemplateReader(ContentLibrary library, Asset asset)
{
    /// <summary>
    /// The file itself has depth 0, so eight templates may stand above it; a "like" in the eighth
    /// is refused.
    /// </summary>
    const int LongestLikeChain = 8;

    static readonly string[] SharedKeys = ["box", "clips", "tag", "tint", "shines"];
    static readonly string[] RootKeys = [.. SharedKeys, "like", "drawing", "nodes"];
    static readonly string[] NodeKeys = [.. SharedKeys, "at", "z", "sprite", "under", "inside", "hidden"];

    readonly Node root = new(asset.Name);
    /// <summary>
    /// The root, then the nodes in the order of "nodes". Layers without an entry are not in it, so
    /// the passes do not visit them.
    /// </summary>
    readonly List<(Node Node, Value Entry)> described = [];
    readonly List<Template> named = [];
    FieldReader fields = null!;

    /// <summary>All but the fields, which its <see cref="TemplateFilling"/> fills.</summary>
    public Template Read()
    {
        var (json, drawing) = Resolve(asset, 0);
        json.AllowOnly(RootKeys, components: true);
        var template = new Template(asset.Guid, asset.Path, root, drawing) { Filling = new(Fill) };
        fields = new FieldReader(library, template, root) { TemplateNamed = Name };

        foreach (var layer in drawing?.Layers ?? [])
            new Node(layer.Name, root) { Position = fields.InWorld(layer.Pivot), Visible = !layer.IsHidden }
                .Add(new SpriteRenderer { sprite = layer.Sprite });
        described.Add((root, json));
        AddNodes(json["nodes"]);
        // A node may hang under one that is written after it, so all must exist by now. Likewise,
        // masks, colliders and animators look for components on other nodes, so AddComponents has
        // to be through with every node before them.
        ForEach(Hang);
        ForEach(AddComponents);
        ForEach(TintAndMask);
        ForEach(AddCollider);
        ForEach(AddAnimator);
        return template;
    }

    /// <summary>
    /// The answer tells TemplateFilling where to go on. A template that is named twice does no
    /// harm, as it is reached only once there.
    /// </summary>
    List<Template> Fill()
    {
        ForEach(fields.FillComponents);
        fields.CheckSettings();
        foreach (var component in root.Components.OfType<IKnowsItsTemplate>()) component.SetTemplate(asset.Guid, asset.Path);
        return named;
    }

    Template Name(Value name)
    {
        named.Add(library.Unfinished(name));
        return named[^1];
    }

    /// <summary>A file's JSON over that of the templates it is "like", and the nearest drawing among them.</summary>
    (Value Json, SvgDrawing? Drawing) Resolve(Asset file, int depth)
    {
        // An asset of another kind counts as an empty object, so that a drawing can be a template
        // by itself.
        var own = file.Kind == AssetKind.Template ? file.ReadJson() : Value.Parse("{}", file.Path);
        var drawing = own["drawing"] is { } name ? library.Drawing(name) : library.FindDrawing(file.Guid);
        if (own["like"] is not { } like) return (own, drawing);
        if (depth == LongestLikeChain) throw like.Mistake("\"like\" goes round in a circle");
        var other = library.Files.Find(AssetKind.Template, like.Guid) ?? throw like.Mistake($"there is no template \"{like.Guid}\"");
        var parent = Resolve(other, depth + 1);
        return (own.Over(parent.Json), drawing ?? parent.Drawing);
    }

    void ForEach(Action<Node, Value> step) => described.ForEach(pair => step(pair.Node, pair.Entry));

    /// <summary>A new node lies behind the next layer that is named after it.</summary>
    void AddNodes(Value? nodes)
    {
        // With the layers a, b, c and the entries x, b, y, the order becomes a, x, b, c, y: x
        // waits for b, and y, with no layer after it, ends up in front.
        List<Node> backToFront = [.. root.Children], waiting = [];
        foreach (var (name, entry) in nodes?.Entries ?? [])
        {
            entry.AllowOnly(NodeKeys, components: true);
            var node = root.Find(name);
            if (node != null)
            {
                backToFront.InsertRange(backToFront.IndexOf(node), waiting);
                waiting.Clear();
            }
            else
            {
                waiting.Add(node = new Node(name, root));
                // Without an "at", a new node stands in the middle of its box's lower edge: a box
                // from x 2 to 4 with its bottom at 1 gives (3, 1).
                if (entry["box"] is { } box && fields.ReadShape(box, root).Bounds is var bounds)
                    node.Position = new(bounds.Centre.X, bounds.Bottom, 0);
            }
            if (entry["at"] is { } at) node.Position = fields.InWorld(at.Pair);
            described.Add((node, entry));
        }
        // A lower z is nearer, so the node at index 2 gets -2 * Units.LayerDepth unless its entry
        // has a "z". This comes last, because the steps above set the whole position.
        foreach (var (index, node) in backToFront.Concat(waiting).Index())
            node.Position = node.Position with { Z = nodes?[node.Name]?["z"]?.Number ?? -index * Units.LayerDepth };
    }

    void Hang(Node node, Value entry)
    {
        if (entry["under"] is not { } under) return;
        var parent = fields.NodeNamed(under);
        // Nodes are hung one after the other: with a under b and b under a, the first is done and
        // the second is refused.
        if (parent.IsWithin(node)) throw under.Mistake($"\"{node.Name}\" would hang under itself");
        node.SetParent(parent);
    }

    /// <summary>A class that a template adds to those of the one it is like takes the place of its base class there.</summary>
    void AddComponents(Node node, Value entry)
    {
        node.Tag = entry["tag"]?.Text ?? "";
        node.Shines = entry["shines"]?.Flag == true;
        // Without the entry, a layer stays as visible as the drawing made it; "hidden": false
        // shows a hidden one.
        if (entry["hidden"] is { } hidden) node.Visible = !hidden.Flag;
        if (entry["sprite"] is { } sprite) (node.Get<SpriteRenderer>() ?? node.Add<SpriteRenderer>()).sprite = library.Sprite(sprite);
        List<Type> types =
            [.. entry.Entries.Where(pair => Value.IsComponent(pair.Key)).Select(pair => library.ComponentType(pair.Key, pair.Value))];
        // A class is also skipped when the node has such a component already, like the
        // SpriteRenderer of a layer.
        foreach (var type in types)
            if (!types.Exists(other => other.IsSubclassOf(type)) && !node.Components.Any(type.IsInstanceOfType))
                node.Add(library.Sounds.WithOwnKeys((Component)Activator.CreateInstance(type)!));
    }

    void AddCollider(Node node, Value entry)
    {
        // Without a "box", only a component whose class or base class has the attribute brings a
        // collider, which then takes the bounds of the ink.
        if (entry["box"] == null && !node.Components.Any(part => part.GetType().IsDefined(typeof(NeedsColliderAttribute), inherit: true)))
            return;
        (node.Get<Collider>() ?? node.Add<Collider>()).shape = entry["box"] is { } box
            ? fields.ReadShape(box, node)
            : Shape.Box(InkOf(node) ?? throw entry.Mistake($"\"{node.Name}\" shows nothing, so it needs a \"box\""));
    }

    /// <summary>A layer's own ink; for the root, that of everything shown.</summary>
    Bounds? InkOf(Node node) => node == root ? SpriteRenderer.InkBelow(root) : node.Get<SpriteRenderer>()?.sprite?.Bounds;

    void AddAnimator(Node node, Value entry)
    {
        if (entry["clips"] is not { } source) return;
        var animator = node.Get<Animator>() ?? node.Add<Animator>();
        animator.Origin = new(asset.Guid, source);
        var clips = animator.clips = library.Clips(source);
        animator.targets = [.. clips.Channels.Zip(clips.Sources, Target)];
        // Events are checked against the animator's own node while the template is read, so a
        // wrong one fails here and not when its clip plays.
        foreach (var passing in clips.Clips.Values.SelectMany(clip => clip.Events))
            if (passing.Operation != ClipReader.PlaySound && Messages.Objection(node, passing.Operation, passing.Argument) is { } objection)
                throw passing.Source.Mistake($"{asset.Guid}: {objection}");

        Node Target(Channel channel, Value where)
        {
            var target = channel.Node switch { "root" => root, "self" => node, _ => fields.NodeNamed(channel.Node, where) };
            if (channel.Aspect == Aspect.Emit && target.Get<Particles>() == null)
                throw where.Mistake($"\"{channel.Node}\" has no Particles");
            if (channel.Aspect == Aspect.Swap && target.Get<SpriteRenderer>() == null)
                throw where.Mistake($"\"{channel.Node}\" shows no sprite");
            return target;
        }
    }

    void TintAndMask(Node node, Value entry)
    {
        foreach (var renderer in node.Components.OfType<Renderer>())
        {
            if (entry["tint"] is { } tint) renderer.tint = FieldReader.ReadTint(tint);
            if (entry["inside"] is { } inside)
                renderer.mask = fields.NodeNamed(inside).Get<SpriteMask>() ?? throw inside.Mistake($"\"{inside.Text}\" has no SpriteMask");
        }
    }
}
