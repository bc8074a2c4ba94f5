using Wuvi.Characters;
using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

// The drawer on the screen. While it is shut there is nobody in it, and all but its handle rests.
public sealed partial class CharacterPalette
{
    /// <summary>Until it is this far open, fingers and drops still belong to the room.</summary>
    const float WithinReach = 0.6f;

    /// <summary>A finger that takes somebody out means the drawer only further below its edge than this.</summary>
    const float LengthOfLegs = 1;

    /// <summary>The part of the drawer that slides in and out.</summary>
    [Own] public Node drawer = null!;

    /// <summary>The people in it.</summary>
    [Own] public PaletteContent content = null!;

    Vector3 shownPosition, handlePosition;

    public override void Init()
    {
        base.Init();
        (id, shownPosition, handlePosition) = (ID.CHARACTER_PALETTE, drawer.LocalPosition, toggleButton.Node.LocalPosition);
        content.Init(this);
        WireButtons();
        UpdatePositions();
    }

    public override void TogglePalette(State state)
    {
        bool wasOpen = IsShowing == State.Visible;
        base.TogglePalette(state);
        content.LetGo();
        if (wasOpen && state == State.Hidden && !animationSelector.selector.IsVisible) SceneBuilder.Instance.showbanner_ad();
        if (state != State.Visible) return;
        // It would lie over the faces.
        animationSelector.HideUI();
        AdsHandler.Instance.HideBannerAd();
        OfferSomebody();
    }

    /// <summary>For a scene whose people are larger or smaller than elsewhere.</summary>
    public void ChangeCharacterScaling(float value) => content.ChangeCharacterScaling(value);

    public override void IUpdate()
    {
        base.IUpdate();
        if (drawer.ActiveSelf) content.UpdatePositions();
    }

    public override bool Suits(IObject thing) => thing is PaletteObject;

    public override bool Accepts(IObject thing) =>
        IsHeldOver(thing) && !CheckCharacterHand((PaletteObject)thing) && IsObjectInCurrentScene((PaletteObject)thing);

    /// <summary>What else she has only borrowed stays in the room.</summary>
    protected override void Receive(IObject thing)
    {
        ((PaletteObject)thing).ReturnBorrowed();
        content.OnCharacterDropped((PaletteObject)thing);
    }

    /// <summary>It says no to whoever is held over it with a rope in her hand.</summary>
    public override bool SeemsToTake(IObject thing) => thing is PaletteObject && IsHeldOver(thing);

    public override void ShowRefusal() => toggleButton.Node.SayNo();

    bool IsHeldOver(IObject someone) => IsShowing == State.Visible && !IsMostlyInRoom((PaletteObject)someone);

    /// <summary>
    /// A small child lets go as soon as somebody is out of the drawer, with the feet still over its edge. Whoever comes from the room
    /// is put away as soon as the finger is in the drawer.
    /// </summary>
    bool IsMostlyInRoom(PaletteObject someone) => someone.HeldAt is { } finger && someone.MainCollider.Bounds.Centre.Y > Top
        && finger.Y > Top - (someone.IsComingOut ? LengthOfLegs : 0);

    /// <summary>True keeps her out: a rope would still lead from the room into the drawer.</summary>
    public static bool CheckCharacterHand(PaletteObject someone) =>
        someone.Node.GetAllBelow<ITiedToRoom>(includeInactive: true).Exists(borrowed => borrowed is { IsOnCord: true, IsHome: false });

    /// <summary>It keeps every finger: the room behind must not move.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        content.OnPointerDown(point, pointerId);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (content.OnPointerDrag(point, pointerId) is not { } someone) return this;
        if (!HasAnybody(currentTab)) OfferSomebody();
        return someone;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        content.OnPointerUp(point, pointerId);
        return this;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        content.OnTap(point, pointerId);
        return true;
    }

    /// <summary>The handle stays where it is: the same spot opens and shuts, and the open drawer frees what lay behind it.</summary>
    protected override void UpdatePositions()
    {
        drawer.LocalPosition = shownPosition + Vector3.UnitY * height * (Openness - 1);
        toggleButton.Node.LocalPosition = handlePosition + Vector3.UnitY * height * Math.Min(0, paletteVisiblity);
        ToggleAllColliders(IsShowing == State.Visible && Openness > WithinReach);
        if (Openness == 0 && drawer.ActiveSelf) content.Rest();
        drawer.SetActive(Openness > 0);
    }
}
