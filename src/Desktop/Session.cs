/*
 * Runs a town in a window until the window closes. Play locks the save folder, opens the town,
 * restores the window's place and starts the scene once the window is ready. Reload can put
 * another town into the field while the window runs, so the handlers go through the session and do
 * not hold on to a town. OpenTown has to run before anything else uses that field.
 */
using System.Diagnostics;
using System.Text.Json;
using Wuvi.Engine.Host;
using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Desktop;

/// <summary>The town in a window, for a person to play.</summary>
sealed class Session : IDisposable
{
    const string WindowKey = "Window";

    readonly string folder;
    readonly Surroundings surroundings;
    /// <summary>
    /// Serves as lock and as the town's log, and is kept from the constructor to Dispose, across
    /// reloads.
    /// </summary>
    readonly FolderLock log;
    Town town = null!;

    Session(string folder, Surroundings surroundings) =>
        (this.folder, this.surroundings, log) = (folder, surroundings, FolderLock.Take(folder));

    public static void Play(ContentLibrary content, string scene, Options options, string folder)
    {
        // The scene's files are read while the window is being made.
        var layout = Task.Run(() => SceneLayout.Read(content, scene));
        // With --example, ThisMachine already carries the example server's services, which the
        // shipped settings must not replace.
        using var session = new Session(folder, options.Example ? Program.ThisMachine : Program.ThisMachine with
        {
            Services = ServiceSettings.Read(content.Files),
        });
        session.OpenTown(content);
        var place = session.RememberedPlace();
        using var window = new Window("Wuvi", options.Window ? place with { FullScreen = false } : place, session.town);
        // --window counts for this run only: the remembered FullScreen is put back into what is
        // stored.
        window.PlaceChanged += now => session.Remember(options.Window ? now with { FullScreen = place.FullScreen } : now);
        if (options.Keys)
        {
            window.Inspector = Inspect();
            window.KeyPressed += key => session.OnBuilderKey(key, window);
        }
        window.Ready += () =>
        {
            // GetResult rethrows a ContentException as it is, not wrapped, so Main can still
            // recognise it.
            layout.GetAwaiter().GetResult();
            session.town.GameManager.StartAt(scene);
            if (options.Package != null) Program.Visit(options.Package);
        };
        window.Run();
    }

    /// <summary>An inspector that tells beside each thing how it has come to be where it is.</summary>
    public static Inspector Inspect(bool showsShapes = false) =>
        new() { ShowsShapes = showsShapes, Remark = node => node.Get<IObject>()?.Explanation };

    public void Dispose() => log.Dispose();

    void OpenTown(ContentLibrary content)
    {
        town = new Town(content, folder, Random.Shared.Next(), () => DateTime.Now, log.Write, surroundings);
        // Set for each new town, since Reload comes through here too.
        town.Plugin.UI.Browser = page => Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
    }

    WindowPlace RememberedPlace()
    {
        try
        {
            // A missing place, or one below 320 by 180, gives way to the default.
            return town.Preferences[WindowKey].Deserialize<WindowPlace>() is { Width: >= 320, Height: >= 180 } place ? place : new();
        }
        catch (JsonException)
        {
            return new();
        }
    }

    void Remember(WindowPlace place) => town.Preferences.Set(WindowKey, JsonSerializer.SerializeToNode(place)!);

    void OnBuilderKey(Key key, Window window)
    {
        // The inspector is there, for this handler is attached only after it has been set.
        if (key == Key.F1) window.Inspector!.ShowsShapes ^= true;
        else if (key == Key.F2) window.Inspector!.ShowsTimes ^= true;
        else if (key == Key.F5 && town.Scene?.Layout is { } layout) Reload(layout.Name, window);
    }

    /// <summary>Reads all content anew. With a mistake in it, the old goes on.</summary>
    void Reload(string scene, Window window)
    {
        try
        {
            var content = Town.LoadContent();
            // It has come with a package, or its file is gone.
            if (!SceneLayout.Exists(content, scene)) scene = SceneNames.HomeScreen;
            // A mistake has to show here, before OnClosing, while the running town is still
            // untouched.
            SceneLayout.Read(content, scene);
            town.OnClosing();
            OpenTown(content);
            window.Show(town);
            town.GameManager.StartAt(scene);
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
        }
    }
}
