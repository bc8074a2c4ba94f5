using SkiaSharp;

namespace Wuvi.Kit.Photos;

/// <summary>
/// A toy camera. A tap opens its viewfinder, which stays wherever it is dragged; the shutter prints what it frames.
/// All cameras of a scene share one film of ten photos.
/// </summary>
public class IOCamera : IOSimpleTap
{
    const int MostPhotos = 10, PhotoWidth = 240, PhotoHeight = 180, Border = 5, LeftBorder = 6;
    const float ViewingDepth = -47, PrintDepth = -46, ShutterSeconds = 0.088f, PrintSeconds = 0.5f, SizeInSlot = 0.45f;

    /// <summary>How far apart prints come down, and how much of the picture is above a sitter's head.</summary>
    const float NextPrint = 1.9f, AboveHead = 0.17f;

    /// <summary>How far before the first row of prints the others are.</summary>
    static readonly float[] Rows = [0, 1.1f, 2.2f];

    /// <summary>What it prints: a template with an <see cref="IOPhoto"/>.</summary>
    public Template photo = null!;

    /// <summary>The viewfinder with all that is on it; its box is where it can be dragged.</summary>
    [Own] public Collider focus = null!;

    /// <summary>What looks through the viewfinder.</summary>
    [Own] public Camera cam = null!;

    /// <summary>The shutter, which takes the photo.</summary>
    [Own] public Button button = null!;

    /// <summary>How many photos are left.</summary>
    [Own] public Label photoNumberText = null!;

    /// <summary>Plays its clip "flash" at every photo.</summary>
    [Own] public Animator flash = null!;

    /// <summary>Where a print's pivot is when it has slid out.</summary>
    [Place] public Vector2 photoRestPoint;

    /// <summary>Half the height of the picture, and of that of a small sitter in a booth.</summary>
    [Span] public float usualView = 2.18f, closeView = 1.85f;

    /// <summary>With this, only what hangs under it is in the picture: a booth, and whoever sits there.</summary>
    [Own] public Node? booth;

    /// <summary>What is the other way round in the picture: a curtain is gone, and a painted sky is there.</summary>
    [Own] public List<Node> changed = [];

    /// <summary>Heard while a print slides out.</summary>
    [SoundKey] public string printSound = "photos/photo-print";

    protected TimedTask? screenshotTask;

    /// <summary>Who wanted the picture that is being taken, and hears when the print is out.</summary>
    Link<PhotoBooth> photoBooth;

    /// <summary>The sitter is small, so the picture is taken from closer by.</summary>
    public bool isChildCharacter { get; set; }

    public bool IsViewing => currentState == 1;

    public int photoCount
    {
        get;
        private set => photoNumberText.text = $"{field = Math.Clamp(value, 0, MostPhotos)}";
    }

    public override bool IsAloft => base.IsAloft || IsViewing;

    /// <summary>All photos in the scene, also those behind shut doors.</summary>
    List<IOPhoto> PhotosInScene => iSystem.Node.GetAllBelow<IOPhoto>(includeInactive: true);

    public IOCamera() => totalStates = 2;

    public override void Init()
    {
        base.Init();
        id = ID.CAMERA;
        focus.layer = Layers.Layer_Touchable;
        button.Clicked += () => PressShutter();
    }

    public override void OnRegistered()
    {
        base.OnRegistered();
        iSystem.RegisterTouchCollider(focus, this);
        iSystem.Click += DecreasePhotoCount;
        iSystem.Dump += IncreasePhotoCount;
        Run(CheckPhotoCountInScene());
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        iSystem.UnRegisterTouchCollider(focus);
        iSystem.Click -= DecreasePhotoCount;
        iSystem.Dump -= IncreasePhotoCount;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (!IsSelected && Parent == null) OnReleased();
        if (IsViewing) ComeIntoView();
        return true;
    }

    protected override void ShowState()
    {
        base.ShowState();
        focus.Node.Show(IsViewing);
        if (!IsViewing) return;
        ComeToTheFront();
        Run(CheckPhotoCountInScene());
    }

    /// <summary>An open viewfinder does not rise above the finger: the child is aiming.</summary>
    public override void OnSelected()
    {
        if (!IsViewing)
        {
            base.OnSelected();
            return;
        }
        iSystem.Tell(Happening.Selected, this);
        ComeToTheFront();
    }

    public override bool OnHoverEnter(IEntity interactor) => !IsViewing && base.OnHoverEnter(interactor);

    public override void OnReleased()
    {
        if (IsViewing) StayInsideLimits();
        else base.OnReleased();
    }

    public Steps CheckPhotoCountInScene()
    {
        yield return Wait.Until(() => iSystem.IsReady);
        photoCount = MostPhotos - PhotosInScene.Count;
    }

    public void DecreasePhotoCount() => photoCount--;

    public void IncreasePhotoCount() => photoCount++;

    public Steps TakeScreenshot()
    {
        cam.orthographicSize = isChildCharacter ? closeView : usualView;
        yield return Wait.Seconds(ShutterSeconds);
        using var picture = Capture();
        string file = FreeFileName();
        StoredPictures.Write(file, picture);
        yield return Wait.For(DisplayPhoto(GetPhoto(file)));
    }

    /// <summary>Takes a picture for a booth. False when there is no film left, or another is being taken.</summary>
    public bool TakeFor(PhotoBooth client)
    {
        if (!PressShutter()) return false;
        photoBooth = client;
        return true;
    }

    /// <summary>True when a picture is being taken now, and was not before.</summary>
    protected bool PressShutter()
    {
        if (screenshotTask is { IsRunning: true }) return false;
        flash.Restart(photoCount > 0 ? "flash" : "empty");
        if (photoCount == 0)
        {
            ShowRefusal();
            return false;
        }
        screenshotTask = Run(TakeScreenshot());
        iSystem.RaiseClick();
        return true;
    }

    /// <summary>At the side of the view, nobody would find the shutter.</summary>
    void ComeIntoView()
    {
        var (frame, shutter) = (focus.Bounds, button.Get<Collider>()!.Bounds);
        if (!iSystem.IsInsideCamera(frame.Min) || !iSystem.IsInsideCamera(shutter.Max)) iSystem.scrollingListner.GlideTo(frame.Centre.X);
    }

    /// <summary>One that is looked through hangs where it was, and has not come down onto the table below it.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (IsViewing && !isStatic && node.Position() is { } place) Node.Position = place.SetZ(ViewingDepth);
    }

    void ComeToTheFront()
    {
        moveTask?.Stop();
        if (!isStatic) SetParent(null);
        Node.Position = Position.SetZ(ViewingDepth);
    }

    void StayInsideLimits()
    {
        var (scene, frame) = (iSystem.Get<Collider>()!.Bounds, focus.Bounds);
        float eye = iSystem.scrollingListner.camPosition.Y, halfView = iSystem.cameraSize.Y / 2;
        var limits = new Bounds(new(scene.Left, eye - halfView), new(scene.Right, eye + halfView));
        var way = Vector2.Clamp(default, limits.Min - frame.Min, limits.Max - frame.Max);
        if (!isStatic && way != default) MoveTo(Position + new Vector3(way, 0));
    }

    SKImage Capture()
    {
        var drawer = iSystem.gameplay.palette?.Node ?? Node;
        Node.Visible = drawer.Visible = false;
        Change();
        var usual = cam.Node.LocalPosition;
        AimAtSitters();
        using var view = cam.Photograph(PhotoWidth, PhotoHeight, booth);
        cam.Node.LocalPosition = usual;
        Change();
        Node.Visible = drawer.Visible = true;
        using var print = SKSurface.Create(view.Info);
        print.Canvas.Clear(SKColors.Black);
        print.Canvas.ClipRect(new(LeftBorder, Border, PhotoWidth - Border, PhotoHeight - Border));
        print.Canvas.DrawImage(view, 0, 0, SKSamplingOptions.Default);
        return print.Snapshot();
    }

    /// <summary>In a booth the head is in the picture, and of something small all. Of two it looks at the middle.</summary>
    void AimAtSitters()
    {
        var sitters = booth?.GetAllBelow<IObject>().FindAll(thing => thing is { IsLoose: true, Parent: IObject { IsLoose: false } });
        if (sitters is not { Count: > 0 }) return;
        float half = cam.orthographicSize, room = half * 2 * AboveHead;
        float height = sitters.Average(sitter => Math.Max(sitter.MainCollider.Bounds.Centre.Y, sitter.Top + room - half));
        cam.Node.Position = cam.Node.Position.SetY(height);
    }

    void Change()
    {
        foreach (var part in changed) part.Visible = !part.Visible;
    }

    /// <summary>Counts down from 9, and then up from 10: a photo that somebody has carried into another scene keeps its file.</summary>
    string FreeFileName() => Enumerable.Range(0, MostPhotos).Reverse().Concat(Enumerable.InfiniteSequence(MostPhotos, 1))
        .Select(number => $"{iSystem.sceneId}{number}SavedScreen.png")
        .First(file => !StorageManager.IsFileExist(file) && !PhotosInScene.Exists(print => print.photoUrl == file));

    IOPhoto GetPhoto(string file)
    {
        var print = iSystem.Make(photo.Get<IOPhoto>()!, Position.SetZ(PrintDepth));
        print.Show(file);
        return print;
    }

    /// <summary>The move is the print's own, so the child may snatch it on its way.</summary>
    Steps DisplayPhoto(Link<IOPhoto> print)
    {
        PlaySound(printSound);
        var rest = Node.ToWorld(new(photoRestPoint, 0)).AsVector2();
        // With no room below, it goes to the side: there neither hides the other.
        if (rest.Y < OwnFloor.bottomLimit) rest = PlaceBeside(print.Value!, rest);
        var slide = new LerpFunction(Easing.EaseInOutQuart, Stage.TickSeconds / PrintSeconds) { OnFinish = ComeDown };
        print.Value!.LocalScale = new(SizeInSlot);
        print.Value.MoveTo(new(rest, PrintDepth), slide);
        print.Value.Invoke(() => print.Value!.LocalScaleLerped = Vector2.One, PrintSeconds / 2);
        yield return Wait.Seconds(PrintSeconds);
        var client = photoBooth.Value;
        photoBooth = default;
        client?.photoTaken();
    }

    /// <summary>Where it will lie: from a place that is taken it would fly back across the camera.</summary>
    Vector2 PlaceBeside(IObject print, Vector2 below)
    {
        var inner = below.SetX(below.X + (below.X < iSystem.CameraPosition.X ? print.Width : -print.Width));
        var place = Scenery.Still(print, () => new FreeFloor(print, OwnFloor).Best(PlacesFrom(inner)));
        return new(place.X, place.Foot);
    }

    /// <summary>It may land on a table. The next one, and what comes down on the floor, goes where it hides nothing.</summary>
    void ComeDown(IObject print)
    {
        var place = print.Position.AsVector2();
        print.OnReleased();
        if (print.Parent is { } table && !PhotosInScene.Exists(other => other != print && other.Parent == table)) return;
        print.SetParent(null);
        OwnFloor.LetFall(print, PlacesFrom(place));
    }

    /// <summary>To this side of what the camera sees, and to the other.</summary>
    IEnumerable<Vector2> PlacesFrom(Vector2 first)
    {
        float foot = Math.Min(first.Y, OwnFloor.Top), eye = cam.Node.Position.X, aside = first.X - eye,
            next = aside < 0 ? -NextPrint : NextPrint;
        float[] columns = [aside, aside + next, aside + 2 * next, -aside, -aside - next, -aside - 2 * next];
        return Rows.SelectMany(row => columns.Select(column => new Vector2(eye + column, foot - row)));
    }
}
