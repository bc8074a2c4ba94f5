using SkiaSharp;
using Wuvi.Creator;
using Wuvi.Engine.Host;
using Wuvi.Playing;
using Wuvi.Shell.Boards;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Desktop;

/// <summary>Pictures of scenes as PNG files, drawn by the same painter as the window.</summary>
static class Pictures
{
    /// <summary>
    /// The second of a screen that its picture shows: by then the intro's letters have landed, and sing, and the studio's buttons have come
    /// in.
    /// </summary>
    const float SecondsToArrive = 4;

    public static void Shoot(ContentLibrary content, string scene, Options options, string file, string? data)
    {
        using var town = Open(content, scene, data);
        if (options.Package is { } package && Program.Visit(package) is var visit)
            town.WaitUntil(() => !visit.IsRunning, $"the package \"{package}\" has come").Settle();
        Script.Play(town, options.Steps ?? "", Console.WriteLine);
        if (options.Steps == null) AwaitBestMoment(town);
        using var window = OpenWindow(town);
        Save(file, window.Screen.Capture(town.Stage, options.Keys ? Session.Inspect(showsShapes: true) : null));
    }

    /// <summary>
    /// A scene larger than the view gets a picture for each view's width on each of its levels. The studio begins with its chamber.
    /// </summary>
    public static void Tour(ContentLibrary content, List<string> scenes, string folder, string? data)
    {
        Window? window = null;
        foreach (string scene in scenes)
        {
            using var town = Open(content, scene, data);
            window ??= OpenWindow(town);
            AwaitBestMoment(town);
            int taken = 0;
            if (town.Scene is CharacterCreatorInteractiveSystem { IsCreatorMode: true } studio)
            {
                Take();
                studio.SwitchToScene();
            }
            int views = (int)MathF.Ceiling(town.Scene.scrollingListner.Width / town.Scene.cameraSize.X - 0.01f);
            int levels = town.Scene.scrollingListner.lockY ? 1 : town.Scene.multilevelCameraTracks.Length;
            for (int view = 0; view < views * levels; view++)
            {
                town.Look((view % views + 0.5f) * Units.View.X, (0.5f - view / views) * Units.View.Y);
                Take();
            }
            content.Forget();
            Memory.Collect();

            void Take()
            {
                string number = taken++ == 0 ? "" : $"-{taken}";
                Save(Path.Combine(folder, $"{scene.Replace('/', '-')}{number}.png"), window.Screen.Capture(town.Stage));
                window.FreeTextures();
            }
        }
        window?.Dispose();
    }

    /// <summary>The whole street on one sheet, its houses in rows, and a line that says what each of them is.</summary>
    public static void Street(ContentLibrary content, string file)
    {
        const int HousesInARow = 8, Width = 1280, RowHeight = 184;
        const float Middle = 580, Pavement = 950, PlainSky = 1380, Stretched = 20;
        using var town = Open(content, SceneNames.LevelSelectionScene, null);
        List<WorldSelectionItem> houses = [.. town.Stage.Root.All<WorldSelectionItem>().OrderBy(house => house.Node.Position.X)];
        foreach (var (index, house) in houses.Index())
        {
            new Node("number", house.Node) { Position = new(house.Node.Position.X, SceneLayout.ToWorld(new(0, Pavement)).Y, 0) }
                .Add(new Label { text = $"{index + 1}", size = 110, bold = true });
            Console.Write($"{index + 1}. {content.Files.Read(house.sceneName.Split('/')[0] + "/about.txt")}");
        }
        // The lower edge would cut it.
        town.Node("bus").SetActive(false);

        var camera = town.Scene.Camera;
        float plot = houses[1].Node.Position.X - houses[0].Node.Position.X, middle = SceneLayout.ToWorld(new(0, Middle)).Y;
        camera.orthographicSize *= HousesInARow * plot / camera.Size.X;
        // The sky is as wide as a view. Stretched, it shows only where there is neither sun nor cloud.
        var sky = camera.Node.Find("backdrop")!;
        sky.LocalScale = new(Stretched, 1);
        sky.LocalPosition = sky.LocalPosition with { X = Units.ToWorld(new(-PlainSky, 0)).X * Stretched };

        List<WorldSelectionItem[]> rows = [.. houses.Chunk(HousesInARow)];
        using var paper = SKSurface.Create(new SKImageInfo(Width, RowHeight * rows.Count));
        foreach (var (index, some) in rows.Index())
        {
            camera.Node.Position = new(some[0].Node.Position.X + (HousesInARow - 1) * plot / 2, middle, camera.Node.Position.Z);
            using var view = camera.Photograph(Width, (int)(Width * Units.View.Y / Units.View.X));
            using var strip = view.Subset(SKRectI.Create(0, (view.Height - RowHeight) / 2, Width, RowHeight));
            paper.Canvas.DrawImage(strip, 0, index * RowHeight, SKSamplingOptions.Default);
        }
        using var image = paper.Snapshot();
        using var png = image.Encode();
        Save(file, png.ToArray());
    }

    static Playtime Open(ContentLibrary content, string scene, string? data)
    {
        SceneLayout.Read(content, scene);
        return new Playtime(scene, content, data, watched: false, Program.ThisMachine);
    }

    static void AwaitBestMoment(Playtime town)
    {
        if (town.SceneName is SceneNames.Intro or SceneNames.AdPopup || town.Scene is CharacterCreatorInteractiveSystem)
            town.Wait(SecondsToArrive);
        // Before it, grown-ups are asked a question.
        if (town.SceneName == SceneNames.AdPopup && ScreenManager.OnBack()) town.Wait(1);
    }

    static Window OpenWindow(Playtime town)
    {
        var window = new Window("Wuvi", new WindowPlace(FullScreen: false), town.Town);
        window.Open(visibly: false);
        return window;
    }

    public static void Save(string file, byte[] png)
    {
        try
        {
            File.WriteAllBytes(file, png);
            Console.WriteLine(file);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            throw new UsageException($"\"{file}\" cannot be written: {failure.Message}");
        }
    }
}
