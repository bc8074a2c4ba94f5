using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Wuvi.Engine.Host;

/// <summary>
/// The game in a native window. <see cref="Game.Run()"/> lets a person play it;
/// <see cref="Open"/> and <see cref="ShowPicture"/> let code drive it.
/// </summary>
public sealed class Window : Game
{
    const int MostTicksPerPicture = 4;

    /// <summary>The framework reports the window's place wrongly before this tick.</summary>
    const int TickWhenPlaced = 3;

    /// <summary>The first pictures after going full screen are cut to the window's old size: they stay black.</summary>
    const int PicturesCutOff = 2;

    static readonly TimeSpan TimeForHurrying = TimeSpan.FromMilliseconds(8);

    readonly GraphicsDeviceManager graphics;
    readonly Speaker speaker = new();
    readonly List<PosixSignalRegistration> signals = [];
    InputWatch? input;
    volatile bool mustClose;
    bool isDrivenByCode, isInBackground;
    int ticks, picturesShown;

    public Window(string title, WindowPlace place, IGame game, bool waitsForScreen = true)
    {
        (Place, Shown) = (place, game);
        var display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        if (place is { FullScreen: true, X: null })
        {
            // It has never been a window. F11 then makes one of two thirds of the screen, however small its pixels are.
            var size = new Letterbox(new(display.Width, display.Height)).Size * 2 / 3;
            Place = place with { Width = (int)size.X, Height = (int)size.Y };
        }
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            HardwareModeSwitch = false,
            PreferredBackBufferWidth = place.FullScreen ? display.Width : Fitted.Width,
            PreferredBackBufferHeight = place.FullScreen ? display.Height : Fitted.Height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = waitsForScreen,
        };
        Window.Title = title;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        TargetElapsedTime = TimeSpan.FromSeconds(Stage.TickSeconds);
        MaxElapsedTime = TargetElapsedTime * MostTicksPerPicture;
    }

    /// <summary>The game has its screen and speaker, and the first tick is next.</summary>
    public event Action? Ready;

    public event Action<Key>? KeyPressed;

    public event Action<WindowPlace>? PlaceChanged;

    public IGame Shown { get; private set; }

    public WindowPlace Place { get; private set; }

    public Screen Screen { get; private set; } = null!;

    public Inspector? Inspector { get; set; }

    Letterbox Letterbox => new(new(Window.ClientBounds.Width, Window.ClientBounds.Height));

    /// <summary>Its remembered place, as far as today's screens have room for it: a larger one may have been unplugged.</summary>
    Rectangle Fitted => Sdl.FitOnDisplay(
        Window.Handle, new(Place.X ?? Window.Position.X, Place.Y ?? Window.Position.Y, Place.Width, Place.Height));

    public void Show(IGame game)
    {
        Shown = game;
        (game.Stage.Screen, game.Stage.Speaker) = (Screen, speaker);
    }

    /// <summary>Makes the window and returns; from then on the caller ticks the game and asks for pictures.</summary>
    public void Open(bool visibly = true)
    {
        isDrivenByCode = true;
        RunOneFrame();
        if (visibly) Sdl.ShowWindow(Window.Handle);
    }

    /// <param name="bare">The last picture's sprites once more, by the plainest means.</param>
    public void ShowPicture(bool bare = false)
    {
        Sdl.PumpEvents();
        if (bare) Screen.DrawBare();
        else Paint();
        GraphicsDevice.Present();
        FrameworkDispatcher.Update();
    }

    /// <summary>The framework frees textures only as pictures are shown. For a window that nobody sees, and that shows none.</summary>
    public void FreeTextures()
    {
        for (int i = 0; i < Screen.PicturesUntilFreed; i++) GraphicsDevice.Present();
    }

    /// <summary>Uses a picture's spare time for more ticks while the stage is in a hurry.</summary>
    public void Hurry()
    {
        long start = Stopwatch.GetTimestamp();
        while (Shown.Stage.IsHurrying && Stopwatch.GetElapsedTime(start) < TimeForHurrying) Shown.Tick();
    }

    protected override void Initialize()
    {
        base.Initialize();
        // Only now, when the window is as large as the screen: where no window manager grants the wish, it still fills it.
        if (Place.FullScreen) graphics.ToggleFullScreen();
        Screen = new Screen(GraphicsDevice, Letterbox);
        Screen.SceneChanged += ForgetLastScene;
        Show(Shown);
        if (isDrivenByCode) return;
        input = new InputWatch(() => Shown.Stage, () => Screen.Letterbox);
        foreach (var signal in (PosixSignal[])[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
            signals.Add(PosixSignalRegistration.Create(signal, context => mustClose = context.Cancel = true));
        Ready?.Invoke();
    }

    protected override void Update(GameTime gameTime)
    {
        if (input == null) return;
        if (mustClose || Shown.HasQuit) Exit();
        while (input.Keys.TryDequeue(out var key)) OnKey(key);
        if (++ticks == TickWhenPlaced) MoveToPlace();
        Shown.Tick();
        base.Update(gameTime);
    }

    protected override void Draw(GameTime gameTime)
    {
        if (input == null) return;
        if (Place.FullScreen && picturesShown < PicturesCutOff)
        {
            picturesShown++;
            GraphicsDevice.Clear(Color.Black);
            return;
        }
        Hurry();
        Paint();
    }

    protected override void OnActivated(object sender, EventArgs args) => isInBackground = false;

    protected override void OnDeactivated(object sender, EventArgs args)
    {
        if (input == null) return;
        isInBackground = true;
        Shown.OnFocusLost();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        RememberPlace(Place.FullScreen);
        Shown.OnClosing();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            input?.Dispose();
            signals.ForEach(signal => signal.Dispose());
            speaker.Dispose();
            Screen?.Dispose();
        }
        base.Dispose(disposing);
    }

    void Paint()
    {
        speaker.IsMuted = isInBackground || Shown.Stage.IsSilenced;
        speaker.Update();
        // A change of scene needs the most memory and all cores.
        if (!Shown.Stage.IsCovered) speaker.MakeNext();
        Screen.Letterbox = Letterbox;
        Screen.Draw(Shown.Stage, Inspector);
    }

    void ForgetLastScene()
    {
        Shown.Stage.Content.Forget();
        speaker.Forget();
    }

    void OnKey(Key key)
    {
        if (key == Key.Escape) Shown.OnBack();
        else if (key == Key.F11) ToggleFullScreen();
        else KeyPressed?.Invoke(key);
    }

    void ToggleFullScreen()
    {
        RememberPlace(!Place.FullScreen);
        var display = GraphicsDevice.Adapter.CurrentDisplayMode;
        graphics.IsFullScreen = Place.FullScreen;
        graphics.PreferredBackBufferWidth = Place.FullScreen ? display.Width : Fitted.Width;
        graphics.PreferredBackBufferHeight = Place.FullScreen ? display.Height : Fitted.Height;
        graphics.ApplyChanges();
        ticks = picturesShown = 0;
    }

    void RememberPlace(bool fullScreen)
    {
        var bounds = Window.ClientBounds;
        Place = Place.FullScreen || ticks <= TickWhenPlaced
            ? Place with { FullScreen = fullScreen }
            : new(fullScreen, bounds.Width, bounds.Height, bounds.X, bounds.Y);
        PlaceChanged?.Invoke(Place);
    }

    void MoveToPlace()
    {
        if (Place.FullScreen) return;
        var place = Fitted;
        Sdl.Resize(Window.Handle, place.Width, place.Height);
        Window.Position = place.Location;
    }
}
