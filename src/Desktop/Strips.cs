/*
 * Paints characters at chosen moments of their clips into PNG grids. Draw opens an unwatched town,
 * Rows picks and spawns the people and lays out the shots, and Paint fills a page with the
 * pictures that Take makes. People are spawned once and shared by many shots, so each shot has to
 * be dressed, posed and painted before the next begins. All rows have the same number of columns,
 * on which the cell and page sizes rest.
 */
using SkiaSharp;
using Wuvi.Characters;
using Wuvi.Characters.Wearables;
using Wuvi.Playing;

namespace Wuvi.Desktop;

/// <summary>Film strips for authors: a row for each clip with some moments of each person, or for each outfit.</summary>
sealed class Strips(Playtime town, Options options)
{
    const int Width = 2048, MostHeight = 1500, MomentsOfAClip = 5;

    /// <summary>What a frame shows around the ground between the feet.</summary>
    static readonly Bounds Frame = new(new(-1.7f, -0.45f), new(1.7f, 4.4f));

    readonly Picture picture = new();

    /// <param name="Part">Of the clip's length; none is the moment of its thumbnail.</param>
    sealed record Shot(CharacterBehaviour Person, FigureClip Clip, float? Part, Template? Outfit);

    /// <summary>Draws the strips into a file. Rows that do not fit go into FILE-2.png and so on.</summary>
    public static void Draw(ContentLibrary content, Options options, string file)
    {
        using var town = new Playtime("workshop/engine", content, watched: false);
        var strips = new Strips(town, options);
        var rows = strips.Rows();
        // The division is in whole pixels: 6 columns get 341 each, about 100 per world unit,
        // unless Units.PerWorldUnit is less. A cell is then about 486 high, and a page takes 3
        // rows.
        var cell = Frame.Size * Math.Min(Width / rows[0].Count / Frame.Size.X, Units.PerWorldUnit);
        foreach (var (page, some) in rows.Chunk((int)(MostHeight / cell.Y)).Index())
            Pictures.Save(page == 0 ? file : $"{Path.ChangeExtension(file, null)}-{page + 1}.png", strips.Paint(some, cell));
    }

    /// <summary>
    /// Results follow the order of the names, and a thing that two names match comes twice. A name
    /// that matches nothing throws.
    /// </summary>
    static List<T> Choose<T>(string names, IEnumerable<T> all, Func<T, string?[]> namesOf) =>
    [
        .. names.Split(',').SelectMany(name => all.Where(one => namesOf(one).Any(own => own != null && Matches(own, name))).ToList()
            is { Count: > 0 } found ? found : throw new UsageException($"there is no \"{name}\" for a strip")),
    ];

    /// <summary>
    /// Only a star at the end is special: "walk*" takes "walk" and "walk left".
    /// </summary>
    static bool Matches(string name, string wanted) => wanted.EndsWith('*') ? name.StartsWith(wanted[..^1]) : name == wanted;

    /// <summary>The chosen templates that set a component, without the bases that they are like, which show nothing.</summary>
    List<Template> Templates(string names, string component) => Choose(
        names,
        town.Stage.Content.Files.All(AssetKind.Template).Where(asset => asset.ReadJson() is var json && json[component] != null
            && json["like"] != null).Select(asset => town.Stage.Content.FindTemplate(asset.Guid)!),
        template => [template.Name]);

    List<List<Shot>> Rows()
    {
        var people = Templates(options.People, nameof(Looks)).ConvertAll(one => town.Scene.Spawn(one.Get<CharacterBehaviour>()!, default));
        // Clips are chosen from the first person alone and struck by name, so the others need
        // clips of the same names.
        var clips = Choose(
            options.Clips,
            people[0].animator.clips.Clips.Values.OfType<FigureClip>().Where(clip => !Path.GetFileName(clip.Name).StartsWith('_')),
            clip => [clip.Name, clip.List]);
        if (options.Outfits is { } outfits)
            return Templates(outfits, nameof(BodyWear)).ConvertAll(outfit =>
                people.SelectMany(person => clips.Select(clip => new Shot(person, clip, null, outfit))).ToList());
        // The moments are 0.06, 0.26, 0.46, 0.66 and 0.86 of the length; null adds the thumbnail
        // as a sixth column.
        float?[] parts = [.. Enumerable.Range(0, MomentsOfAClip).Select(moment => (moment + 0.3f) / MomentsOfAClip), null];
        return clips.ConvertAll(clip => people.SelectMany(person => parts.Select(part => new Shot(person, clip, part, null))).ToList());
    }

    byte[] Paint(List<Shot>[] rows, Vector2 cell)
    {
        using var paper = SKSurface.Create(new SKImageInfo((int)(cell.X * rows[0].Count), (int)(cell.Y * rows.Length)));
        using var ground = new SKPaint { Color = SKColors.LightGray };
        foreach (var (row, shots) in rows.Index())
        {
            foreach (var (column, shot) in shots.Index())
            {
                using var frame = Take(shot, caption: column > 0 ? "" : shot.Outfit?.Name ?? shot.Clip.Name, cell);
                paper.Canvas.DrawImage(frame, (int)(column * cell.X), (int)(row * cell.Y), SKSamplingOptions.Default);
            }
            // Drawn over the row's pictures, at the height where feet stand in a frame that has
            // not shifted.
            paper.Canvas.DrawRect(0, (row + Frame.Top / Frame.Size.Y) * cell.Y, Width, 1, ground);
        }
        using var image = paper.Snapshot();
        using var png = image.Encode();
        return png.ToArray();
    }

    SKImage Take(Shot shot, string caption, Vector2 cell)
    {
        var (rig, clip) = (shot.Person.Rig, shot.Clip);
        shot.Outfit?.Get<BodyWear>()!.DressPerson(rig);
        // A null Part makes the product null, and so the thumbnail's time is taken.
        rig.Strike(clip.Name, shot.Part * clip.Length ?? clip.Thumb);
        // The frame goes along with whoever lies or flies.
        var ink = SpriteRenderer.InkBelow(rig.Node)!.Value;
        // Zero on an axis where the ink fits. Ink up to x = 2.2 shifts the frame by 0.5; if it
        // also sticks out 0.2 on the left, 0.3 remains.
        var shift = Vector2.Max(ink.Max - Frame.Max, default) + Vector2.Min(ink.Min - Frame.Min, default);
        // Made after the ink is measured, so that it does not count, and moved by the shift to
        // keep its spot in the frame.
        var label = new Node("caption", shot.Person.Node) { LocalPosition = new(shift + new Vector2(Frame.Left, Frame.Bottom / 2), -1) }
            .Add(new Label { text = caption, size = 36, flushLeft = true });

        float scale = Units.View.Y / Frame.Size.Y;
        picture.Clear();
        // Brings the frame's centre to the origin, scales with y turned over, since pictures count
        // downwards, and moves it to the middle of the view.
        picture.Add(shot.Person.Node, Matrix3x2.CreateTranslation(-Frame.Centre - shift) * Matrix3x2.CreateScale(scale, -scale)
            * Matrix3x2.CreateTranslation(Units.View / 2));
        // The person comes back in later shots, which would show this caption too.
        label.Node.SetActive(false);
        // Cell edges are rounded down: at 486.4 high, rows begin at 972 and 1459, which are 487
        // apart. The extra pixel closes that gap.
        return PaperPainter.Paint(picture, (int)cell.X + 1, (int)cell.Y + 1);
    }
}
