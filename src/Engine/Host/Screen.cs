using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Color = Microsoft.Xna.Framework.Color;

namespace Wuvi.Engine.Host;

/// <summary>Shows a stage in a window of any size.</summary>
public sealed class Screen(GraphicsDevice device, Letterbox letterbox) : IScreen, IDisposable
{
    const int PicturesUntilSizeHasSettled = 15, PicturesUntilAllHaveCome = 60, TooManyDrawCalls = 10;

    /// <summary>The framework frees a texture only so long after it was disposed of.</summary>
    internal const int PicturesUntilFreed = 2;

    static readonly Color Border = new(0x42, 0x29, 0x3F);
    static readonly TimeSpan TimeForUploads = TimeSpan.FromMilliseconds(5), TimeForUploadsCovered = TimeSpan.FromMilliseconds(18);

    readonly ScreenPainter painter = new(device);
    readonly Picture picture = new();
    Atlas atlas = new(device, letterbox.Scale);
    Atlas? next;
    List<Sprite> spritesOfScene = [];
    Change change;
    SpriteBatch? bareLoop;
    long picturesAtThisSize, picturesSinceLatecomers, picturesCovered;

    enum Change { None, Begun, Complete, Sending }

    /// <summary>The next scene has taken its place behind the curtain: the moment to forget the last one.</summary>
    public event Action? SceneChanged;

    public Letterbox Letterbox
    {
        get;
        set
        {
            if (field != value) picturesAtThisSize = 0;
            field = value;
        }
    } = letterbox;

    public bool IsReady => next == null && atlas.IsReady;

    public string GraphicsName => device.Adapter.Description;

    public int DrawCalls => painter.DrawCalls;

    public int SpriteCount => picture.Stamps.Length;

    public void MakeRoom() => Memory.MakeRoom();

    public void PrepareScene(IEnumerable<Sprite> sprites)
    {
        (change, picturesCovered) = (Change.Begun, 0);
        StartAtlas(spritesOfScene = [.. sprites]);
    }

    public void CompleteScene(IEnumerable<Sprite> sprites)
    {
        Prepare(sprites);
        if (change == Change.Begun) change = Change.Complete;
    }

    public void Prepare(IEnumerable<Sprite> sprites)
    {
        picturesSinceLatecomers = 0;
        (next ?? atlas).Prepare(sprites);
    }

    public void PrepareToStay(IEnumerable<Sprite> sprites)
    {
        if (change == Change.None) spritesOfScene.AddRange(sprites);
        Prepare(sprites);
    }

    public void Draw(Stage stage, Inspector? inspector = null)
    {
        RenewAtlasWhenDue(stage);
        if (change != Change.None) GoOnChanging(stage);
        else if (next is { IsReady: true } && !stage.IsHurrying) TakeNextAtlas();
        else SendForAWhile(next);

        picture.Take(stage, 1 / Letterbox.Scale);
        inspector?.DrawOn(picture, stage);
        BeginPicture();
        painter.Paint(picture, atlas, Letterbox.Scale);
    }

    /// <summary>The last picture's sprites once more, by the framework's plain sprite loop: the yardstick for what ours costs.</summary>
    public void DrawBare()
    {
        BeginPicture();
        bareLoop ??= new SpriteBatch(device);
        bool? opaque = null;
        foreach (ref readonly var stamp in picture.Stamps)
        {
            if (opaque != stamp.Sprite.IsOpaque)
            {
                if (opaque != null) bareLoop.End();
                opaque = stamp.Sprite.IsOpaque;
                bareLoop.Begin(
                    blendState: opaque.Value ? BlendState.Opaque : null,
                    samplerState: opaque.Value ? SamplerState.PointClamp : null);
            }
            var (region, m) = (atlas[stamp.Sprite], stamp.Place);
            var corner = Vector2.Transform(new(region.Area.Left, region.Area.Top), m) * Letterbox.Scale;
            var size = new Vector2(new Vector2(m.M11, m.M12).Length(), new Vector2(m.M21, m.M22).Length());
            bareLoop.Draw(
                region.Texture, corner, region.Pixels, Color.White * stamp.Tint.A, MathF.Atan2(m.M12, m.M11), default, size, default, 0);
        }
        if (opaque != null) bareLoop.End();
    }

    /// <summary>The stage as the graphics card draws it, one pixel to a unit of the view, as a PNG file's bytes.</summary>
    public byte[] Capture(Stage stage, Inspector? inspector = null)
    {
        var (width, height) = ((int)Units.View.X, (int)Units.View.Y);
        using var target = new RenderTarget2D(device, width, height);
        device.SetRenderTarget(target);
        device.Clear(Border);
        picture.Take(stage);
        inspector?.DrawOn(picture, stage);
        using var sharp = Atlas.Of(picture, device, 1);
        painter.Paint(picture, sharp, 1);
        device.SetRenderTarget(null);

        byte[] pixels = new byte[width * height * 4];
        target.GetData(pixels);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgb888x, SKAlphaType.Opaque), pixels);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    public void Dispose()
    {
        painter.Dispose();
        atlas.Dispose();
        next?.Dispose();
        bareLoop?.Dispose();
    }

    void SendForAWhile(Atlas? due)
    {
        long start = Stopwatch.GetTimestamp();
        while ((atlas.SendSome() || due?.SendSome() == true) && Stopwatch.GetElapsedTime(start) < TimeForUploads) { }
    }

    /// <summary>
    /// Making a texture takes longer than a picture may, so the next scene's atlas waits until the stage is covered.
    /// The old scene's is freed first: the two are never in memory together.
    /// </summary>
    void GoOnChanging(Stage stage)
    {
        if (!stage.IsCovered)
        {
            if (picturesCovered == 0) SendForAWhile(null);
            else TakeNextAtlas();
        }
        else if (++picturesCovered == 1) KeepOnlyTheCover(stage);
        else if (picturesCovered > PicturesUntilFreed) FillNextAtlas(stage);
    }

    void FillNextAtlas(Stage stage)
    {
        next!.KeepDrawing();
        if (change == Change.Complete)
        {
            change = Change.Sending;
            SceneChanged?.Invoke();
            Memory.Collect();
        }
        else if (change == Change.Sending)
        {
            next.SendAll(TimeForUploadsCovered);
            if (next.IsReady && !stage.IsHurrying) TakeNextAtlas();
        }
    }

    void KeepOnlyTheCover(Stage stage)
    {
        atlas.Dispose();
        Memory.MakeRoom(forTwoRooms: true);
        picture.Take(stage);
        atlas = Atlas.Of(picture, device, Letterbox.Scale);
    }

    void TakeNextAtlas()
    {
        atlas.Dispose();
        (atlas, next, change) = (next!, null, Change.None);
    }

    void BeginPicture()
    {
        device.Clear(Border);
        device.Viewport = new Viewport((int)Letterbox.Corner.X, (int)Letterbox.Corner.Y, (int)Letterbox.Size.X, (int)Letterbox.Size.Y);
    }

    /// <summary>
    /// After a change of size, and when what has come in since lies scattered over many textures. The old ones serve meanwhile.
    /// </summary>
    void RenewAtlasWhenDue(Stage stage)
    {
        bool isBlurred = ++picturesAtThisSize >= PicturesUntilSizeHasSettled && atlas.Scale != Letterbox.Scale;
        // Making the new texture holds up one picture, so it waits until nothing more comes and nothing is held.
        bool isScattered = ++picturesSinceLatecomers >= PicturesUntilAllHaveCome && stage.Pointers.Down.Count == 0
            && atlas.HasOverflowed && DrawCalls >= TooManyDrawCalls;
        if (next != null || !(isBlurred || isScattered)) return;
        // The scene's list has the curtain, which is not on stage now. What is seen but left out would make the new atlas overflow again.
        HashSet<Sprite> sprites =
            [.. spritesOfScene, .. new Needs(stage.Content, [stage.Root]).Sprites, .. Renderer.SpritesBelow(stage.Overlay)];
        foreach (ref readonly var stamp in picture.Stamps) sprites.Add(stamp.Sprite);
        StartAtlas(sprites);
    }

    void StartAtlas(IEnumerable<Sprite> sprites)
    {
        next?.Dispose();
        next = new Atlas(device, Letterbox.Scale);
        next.Prepare(sprites);
    }
}
