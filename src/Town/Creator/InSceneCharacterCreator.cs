using Wuvi.Characters;
using Wuvi.Creator.Catalogue;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Creator;

/// <summary>
/// A machine in a room. The child dresses the model that stands in it, and the green button makes a person who looks like the model:
/// she lives in the room's world from then on. The next one can be made when she has been taken away.
/// </summary>
public class InSceneCharacterCreator : CharacterCreatorBase
{
    const float SlideSeconds = 0.25f, SecondsOfRest = 1, BeckoningSeconds = 1.4f, PalestShade = 0.35f, StrongestShade = 0.85f;

    /// <summary>
    /// How far from the middle of the view it may be for all of its choices to be free of the buttons in the view's corners.
    /// </summary>
    const float ClearOfCorners = 2.3f;

    static readonly string[] Greetings = ["Save Mode Animation", "Excited Animation", "Looking Pant", "Looking Shirt", "Looking Shoes"];

    static readonly Dictionary<string, string?> reactions = new()
    {
        ["MaleShirt"] = "Looking Shirt", ["FemaleShirt"] = "Looking Shirt", ["Drape"] = "Looking Shirt",
        ["Cape"] = "Looking Shirt",
        ["MalePant"] = "Looking Pant", ["FemalePant"] = "Looking Pant", ["Shoes"] = "Looking Shoes",
        ["MaleHair"] = "Looking Hair", ["FemaleHair"] = "Looking Hair", ["Beard"] = "Looking Beard", ["Tattoo"] = "Looking Beard",
        ["Eyewear"] = null, ["HeadWear"] = null, ["NeckWear"] = null, ["Mouth"] = null, ["Nose"] = null, ["Eyes"] = null,
        ["Eyebrows"] = null, ["Skin"] = null, ["HairColor"] = null,
    };

    /// <summary>The stand that has the model on it.</summary>
    [Own] public ModelStand stand = null!;

    /// <summary>The drawer with further categories.</summary>
    [Own] public Node subCategory = null!;

    /// <summary>The panel whose buttons are colours.</summary>
    [Own] public ItemGrid colorPanel = null!;

    /// <summary>How strong the chosen colour is.</summary>
    [Own] public Slider slider = null!;

    /// <summary>New people drop onto it.</summary>
    [Own] public IEGroundSurface spawnPoint = null!;

    /// <summary>Plays when somebody is made.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when somebody is made.</summary>
    [SoundKey] public string? madeSound = "gift";

    /// <summary>The green button, which makes somebody.</summary>
    [Own] public Node? green;

    /// <summary>How far the drawer comes out, how much of the page's width it takes, and how much of its height the colours take.</summary>
    [Span] public float subCategoryExpandValue, itemViewportShrinkXValue, itemViewPortShrinkYValue;

    /// <summary>One of the bodies, in which the model begins. Without it that is the blank person of the kind.</summary>
    public Template? blank;

    /// <summary>Where its people live if the room is in no world.</summary>
    public IslandNames homeWorld = IslandNames.Apartment;

    Link<SpriteRenderer> currentColorObject;
    TimedTask? making, resetting, drawerSlide, panelSlide, coming;
    float subCategoryDefaultXValue;
    bool toggleSubCategory;

    protected override IReadOnlyDictionary<string, string?> Reactions => reactions;

    /// <summary>The stand calls it when the model is there.</summary>
    public override void Init(InteractiveSystem iSystem)
    {
        base.Init(iSystem);
        subCategoryDefaultXValue = subCategory.LocalPosition.X;
        subCategory.SetActive(false);
        OnCategorySelected(firstCategory);
        slider.Changed += OnColorSliderChange;
        var swatches = colorPanel.Node.GetAllBelow<Button>(includeInactive: true);
        foreach (var swatch in swatches) swatch.Clicked += () => OnColorButtonPressed(swatch);
        if (swatches.Count > 0) Choose(swatches[0]);
    }

    public override void OnCategorySelected(CreatorCategory category)
    {
        if (characterAssetManager is CharacterAssetManager human) human.startIndex = 0;
        base.OnCategorySelected(category);
        ToggleColorPanel(category.Name);
    }

    public void ToggleColorPanel(string category)
    {
        bool shows = ColouredIn(category) != "";
        colorPanel.Node.Show(shows);
        slider.Node.Show(shows);
        float from = itemContent.Inset.Y;
        panelSlide?.Stop();
        float to = shows ? itemViewPortShrinkYValue : 0;
        panelSlide = Slide(way => itemContent.Inset = itemContent.Inset with { Y = float.Lerp(from, to, way) });
    }

    /// <summary>Opens or shuts the drawer; without that it is only shut.</summary>
    public void ToggleSubCategory(bool shouldToggle)
    {
        ComeIntoViewSoon();
        toggleSubCategory = shouldToggle && !toggleSubCategory;
        // The drawer lies over its left half.
        slider.Node.Show(colorPanel.Node.ActiveSelf && !toggleSubCategory);
        var (fromX, fromInset) = (subCategory.LocalPosition.X, itemContent.Inset.X);
        float toX = subCategoryDefaultXValue + (toggleSubCategory ? subCategoryExpandValue : 0);
        float toInset = toggleSubCategory ? itemViewportShrinkXValue : 0;
        drawerSlide?.Stop();
        drawerSlide = Slide(way =>
        {
            // Shut, it lies out of sight beside the panel, where no finger may press its buttons.
            subCategory.SetActive(toggleSubCategory || way < 1);
            subCategory.LocalPosition = subCategory.LocalPosition.SetX(float.Lerp(fromX, toX, way));
            float inset = float.Lerp(fromInset, toInset, way);
            (itemContent.Inset, colorPanel.Inset) = (itemContent.Inset with { X = inset }, colorPanel.Inset with { X = inset });
        });
    }

    public void OnColorButtonPressed(Button swatch)
    {
        Choose(swatch);
        OnColorSliderChange(slider.Value);
    }

    public void OnColorSliderChange(float saturation)
    {
        if (currentColorObject.Value is not { } swatch) return;
        var (hue, _, value) = swatch.tint.ToHsv();
        swatch.tint = Tint.FromHsv(hue, saturation, value);
        if (character.Value is not { } model || lastSelectedCategoryObject.Value is not { } category) return;
        switch (ColouredIn(category.Name))
        {
            case "MaleHair": model.ApplyHairColor(swatch.tint); break;
            case "Beard": model.ApplyBeardColor(swatch.tint); break;
            case "Skin": model.ApplySkinColor(new SkinColorAsset(swatch.tint)); break;
        }
        ShowColours();
    }

    /// <summary>The open page shows everything in the model's colours.</summary>
    public void ShowColours()
    {
        if (lastSelectedCategoryObject.Value is { } category)
            OnItemCategoryInstantiated(category.Name, characterAssetManager.GetWearableCategoryItems(category.Name));
    }

    /// <summary>Makes a blank model of this one.</summary>
    public void Reset()
    {
        if (character.Value != null && resetting is not { IsRunning: true }) resetting = stand.Run(ResetSequence());
    }

    public virtual void GreenButtonClicked()
    {
        ComeIntoView(withNewcomer: true);
        if (spawnPoint.Node.GetBelow<CharacterBehaviour>() is { } waiting)
        {
            // The child looks at the button, and has to see who is in the way.
            waiting.Node.SayNo();
            green?.SayNo();
            return;
        }
        if (making is { IsRunning: true }) return;
        iSystem.Audio.PlayOneShot(madeSound);
        Play("Save Mode Animation");
        making = stand.Run(SaveData());
    }

    public string GetRandomCharacterAnimation() => Greetings.GetRandomElement();

    /// <summary>The model cannot be taken out. Whoever tries that is shown the button that makes somebody who can.</summary>
    public void PointOutButton()
    {
        character.Value?.Node.SayNo();
        green?.Run(IObject.Tween(Stage.TickSeconds / BeckoningSeconds,
            progress => green.Flourish.Stretch = new(1 + 0.2f * MathF.Abs(MathF.Sin(progress * 3 * MathF.PI)))));
    }

    /// <summary>What the colours colour while a category is open: "MaleHair", "Beard" or "Skin". Without any they are not shown.</summary>
    protected virtual string ColouredIn(string category) => category switch
    {
        "MaleHair" or "FemaleHair" => "MaleHair",
        "Beard" or "Skin" => category,
        _ => "",
    };

    /// <summary>The twin is there, and looks like the model.</summary>
    protected virtual void Equip(CharacterBehaviour twin) { }

    protected override void ChangeBody(Template body)
    {
        if (resetting is not { IsRunning: true }) stand.ChangeBody(body);
    }

    protected override void OnItemSelected(WearableAsset? asset, Action<Button>? action, Button item)
    {
        ComeIntoViewSoon();
        stand.Change(() => base.OnItemSelected(asset, action, item));
    }

    /// <summary>Makes the twin.</summary>
    protected virtual Steps SaveData()
    {
        poof?.Burst(14);
        yield return Wait.Seconds(0.25f);
        if (character.Value is not { } model || iSystem.gameplay.palette is not { } palette) yield break;

        var world = GameManager_2.Instance.currentSceneData.islandName is var here and not IslandNames.None ? here : homeWorld;
        string slotId = CharacterDatabase.NewGuidIn(world);
        var twin = palette.database.GetEmptyCustomCharacter(slotId, Node, creatorType, stand.CopyLooks());
        if (twin.PrefabGuid != model.PrefabGuid && BodyNamed(model.PrefabGuid) is { } body) palette.database.ChangeBody(ref twin, body);
        twin.Node.Position = spawnPoint.Node.Position + new Vector3(0, 1.5f, -1);
        twin.skinData.OnInstantiatedByCreator();
        Equip(twin);
        iSystem.Ledger.Made(twin);
        if (!spawnPoint.OnHandleInteractee(twin)) twin.OnReleased();
        string greeting = GetRandomCharacterAnimation();
        twin.SetCharacterAnimation(greeting, twin.Rig.skeleton[greeting].Length);
        palette.TransferObjectToCurrentScene(twin);
        iSystem.gameplay.Tab?.SaveObjectData(twin);
        palette.database.AddCustomCharacterGuid(slotId);
        // She has a file of her own already, and the room's has to know of her.
        iSystem.Save();
    }

    /// <summary>
    /// Whoever begins to choose has all of the choices before her, and sees whom she has made. The view goes no farther than it must, or
    /// her next tap would miss.
    /// </summary>
    void ComeIntoView(bool withNewcomer = false)
    {
        var room = iSystem.scrollingListner;
        bool isOutside = withNewcomer
            && !(iSystem.IsInsideCamera(new(spawnPoint.Left, 0)) && iSystem.IsInsideCamera(new(spawnPoint.Right, 0)));
        if (isOutside || Node.GetAllBelow<Button>().Any(IsCovered))
            room.GlideTo(Math.Clamp(room.camPosition.X, Node.Position.X - ClearOfCorners, Node.Position.X + ClearOfCorners));
    }

    /// <summary>Her next quick tap is meant for what is there now.</summary>
    void ComeIntoViewSoon()
    {
        RunAnew(ref coming, AfterRest());

        Steps AfterRest()
        {
            yield return Wait.Seconds(SecondsOfRest);
            ComeIntoView();
        }
    }

    /// <summary>By one of the buttons in the view's corners, or by the view's end.</summary>
    bool IsCovered(Button choice)
    {
        var place = choice.CentreInView;
        return place.X < 0 || place.X > Units.View.X || Stage.Pointers.WidgetAt(place)?.Node.IsWithin(Stage.Overlay) == true;
    }

    void Choose(Button swatch)
    {
        if (swatch.Node.GetBelow<SpriteRenderer>(includeInactive: true) is not { } image) return;
        currentColorObject = image;
        var (hue, saturation, value) = image.tint.ToHsv();
        slider.SetColors(Tint.FromHsv(hue, PalestShade, value), Tint.FromHsv(hue, StrongestShade, value));
        slider.Value = saturation;
    }

    TimedTask Slide(Action<float> apply) => Run(IObject.Tween(Stage.TickSeconds / SlideSeconds, apply));

    Steps ResetSequence()
    {
        yield return Wait.Seconds(0.2f);
        stand.Renew();
        // No button may still be marked for what the model has lost.
        if (lastSelectedCategoryObject.Value is { } category) ShowPage(category.Name);
    }
}
