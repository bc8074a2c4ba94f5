using Wuvi.Services;

namespace Wuvi.Shell.Credits;

/// <summary>
/// Pages that fade into each other, round and round: a swipe to the right goes back, a tap on a dot leads to its page, any other touch goes
/// on.
/// </summary>
public sealed class FadeInOutScroll : Widget
{
    const float DotReach = 0.28f;

    /// <summary>Takes each page's colour.</summary>
    [Own] public Renderer scrollBg = null!;

    /// <summary>Shows the page's picture.</summary>
    [Own] public SpriteRenderer displayImage = null!;

    /// <summary>Shows the page's words.</summary>
    [Own] public Label displayText = null!;

    /// <summary>Lies on the dot of the page that is shown.</summary>
    [Own] public Node selectedPage = null!;

    /// <summary>A dot for each page.</summary>
    [Own] public List<Node> unselectedPageTransforms = [];

    /// <summary>The pages, in their order.</summary>
    public List<DisplayData> displayData = [];

    /// <summary>A colour for each page.</summary>
    public List<Tint> bgColors = [];

    /// <summary>A change of page takes a second divided by this.</summary>
    public float lerpSpeed = 3;

    Pointer? finger;
    float startX;
    TimedTask? pageChange;

    public int CurrentIndex { get; private set; }

    public override void OnPointerDown(Pointer pointer)
    {
        if (finger == null) (finger, startX) = (pointer, pointer.Position.X);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (pointer != finger) return;
        finger = null;
        if (pointer.IsCancelled || pageChange is { IsRunning: true }) return;
        float swipe = pointer.Position.X - startX;
        var place = ToOwnWorld(pointer.Position);
        int dot = unselectedPageTransforms.FindIndex(dot => Vector2.Distance(dot.Position.AsVector2(), place) < DotReach);
        bool isTap = Math.Abs(swipe) < Pointers.DragThreshold;
        int direction = dot >= 0 && isTap ? dot - CurrentIndex : swipe >= Pointers.DragThreshold ? -1 : 1;
        if (direction != 0) pageChange = Run(ChangePage(direction));
    }

    protected override void Awake()
    {
        scrollBg.tint = bgColors[0];
        ShowPage();
    }

    void ShowPage()
    {
        var page = displayData[CurrentIndex];
        displayImage.sprite = page.displayImage;
        string[] keys = page.textLocalizationKey.Split(" ~ ");
        displayText.text = string.Concat(keys.Select(key => LocalizationManager.Instance.GetText(key, key) + " "));
        selectedPage.Position = unselectedPageTransforms[CurrentIndex].Position.SetZ(selectedPage.Position.Z);
    }

    Steps ChangePage(int direction)
    {
        CurrentIndex = bgColors.InRound(CurrentIndex + direction);
        ShowPage();
        var before = scrollBg.tint;
        for (float t = 0; ; t = Math.Min(1, t + Stage.TickSeconds * lerpSpeed))
        {
            scrollBg.tint = Tint.Lerp(before, bgColors[CurrentIndex], t);
            displayImage.Node.Flourish.Alpha = displayText.Node.Flourish.Alpha = selectedPage.Flourish.Alpha = t;
            if (t == 1) yield break;
            yield return Wait.Frame;
        }
    }

    /// <summary>One page.</summary>
    [Settings]
    public sealed class DisplayData
    {
        /// <summary>The picture on the page.</summary>
        public Sprite? displayImage;

        /// <summary>The keys of its texts, with " ~ " between them.</summary>
        public string textLocalizationKey = "";
    }
}
