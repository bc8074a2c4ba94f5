using Wuvi.Characters;
using Wuvi.Creator.Catalogue;
using Wuvi.Palette;

namespace Wuvi.Creator;

/// <summary>Dresses somebody choice by choice: a category opens a page of buttons, and each button puts on what it shows.</summary>
public abstract class CharacterCreatorBase : Component
{
    /// <summary>The categories and pages from which it dresses somebody.</summary>
    [Own] public CharacterAssetManagerBase characterAssetManager = null!;

    /// <summary>The person that it dresses.</summary>
    public Link<CharacterBehaviour> character;

    /// <summary>The category that is opened first.</summary>
    [Own] public CreatorCategory firstCategory = null!;

    /// <summary>Where the buttons of a page stand.</summary>
    [Own] public ItemGrid itemContent = null!;

    /// <summary>Heard when somebody is made blank again.</summary>
    [SoundKey] public string? resetSound;

    /// <summary>The button that stands for wearing nothing.</summary>
    public Template _emptySign = null!;

    /// <summary>The picture behind the choice that was tapped last.</summary>
    public Sprite itemSelectionSprite = null!;

    /// <summary>The sort of people that it makes.</summary>
    public CreatorType creatorType;

    /// <summary>The bodies in which somebody can be made, from the youngest to the oldest.</summary>
    public List<Template> bodies = [];

    [Own] protected InteractiveSystem iSystem = null!;
    protected Link<SpriteRenderer> lastSelectedIcon, lastSelectedCategoryBG, lastSelectedItem;
    protected Link<CreatorCategory> lastSelectedCategoryObject;
    protected string wearAnimation = "";

    /// <summary>For all creators of a run; the first that comes up says what it is.</summary>
    public static Template? emptySign
    {
        get => Town.Current.EmptySign;
        private set => Town.Current.EmptySign = value;
    }

    /// <summary>The keys that it has a use for, and the clip that answers a choice. None keeps the last one.</summary>
    protected abstract IReadOnlyDictionary<string, string?> Reactions { get; }

    public virtual void Init(InteractiveSystem iSystem) => this.iSystem = iSystem;

    /// <summary>A child grows up, gets old and is a child again, and keeps her looks.</summary>
    public void Grow()
    {
        if (character.Value is not { } person || bodies.Count == 0) return;
        ChangeBody(bodies[(bodies.FindIndex(body => body.Guid == person.PrefabGuid) + 1) % bodies.Count]);
    }

    internal Template? BodyNamed(string? guid) => bodies.Find(body => body.Guid == guid);

    public virtual void OnCategorySelected(CreatorCategory category)
    {
        ToggleSelectedItemUI(category);
        ShowPage(category.Name);
    }

    public virtual void RemoveChildren(Node container)
    {
        foreach (var child in container.Children.ToList())
        {
            child.SetActive(false);
            child.Destroy();
        }
    }

    protected abstract void ChangeBody(Template body);

    protected override void Awake()
    {
        emptySign ??= _emptySign;
        // Pages are turned on a copy, for the content itself never changes.
        characterAssetManager = Copier.Instantiate(characterAssetManager.Node, Node, default).Get<CharacterAssetManagerBase>()!;
        characterAssetManager.Init();
        characterAssetManager.PaintAhead();
    }

    /// <summary>Builds the buttons of the category's current page.</summary>
    protected void ShowPage(string category)
    {
        RemoveChildren(itemContent.Node);
        characterAssetManager.InitiateWearableList(category);
        characterAssetManager.InstantiateCategoryObjects(category, itemContent.Node);
        var (items, action) = GetSelectedItemsList(category);
        OnItemCategoryInstantiated(category, items);
        SetItemsDataInContent(items, action);
    }

    /// <summary>The page's buttons, and what a tap on one does.</summary>
    protected virtual (List<Button> Items, Action<Button>? Action) GetSelectedItemsList(string category)
    {
        if (!Reactions.TryGetValue(category, out string? reaction)) return ([], null);
        wearAnimation = reaction ?? wearAnimation;
        var items = characterAssetManager.GetWearableCategoryItems(category);
        return (items, item => Apply(category, item, items));
    }

    protected virtual void SetItemsDataInContent(List<Button> items, Action<Button>? action)
    {
        foreach (var item in items)
        {
            var asset = characterAssetManager.GetWearableAsset<WearableAsset>(item, items);
            asset?.uiButton = item;
            item.Clicked += () => OnItemSelected(asset, action, item);
        }
        lastSelectedItem = null;
    }

    protected virtual void OnItemSelected(WearableAsset? asset, Action<Button>? action, Button item)
    {
        var image = item.Get<SpriteRenderer>()!;
        if (lastSelectedItem.Value is { } marked && marked != image) marked.sprite = image.sprite;
        image.sprite = itemSelectionSprite;
        lastSelectedItem = image;
        action?.Invoke(item);
        Play(wearAnimation);
    }

    protected virtual void ToggleSelectedItemUI(CreatorCategory category)
    {
        lastSelectedCategoryObject = category;
        lastSelectedIcon.Value?.tint = characterAssetManager.unSelectedIconColor;
        lastSelectedCategoryBG.Value?.sprite = characterAssetManager.unselectedCategory;
        var images = category.Node.GetAllBelow<SpriteRenderer>(includeInactive: true);
        (lastSelectedCategoryBG, lastSelectedIcon) = (images[0], images[1]);
        images[0].sprite = characterAssetManager.selectedCategory;
        images[1].tint = characterAssetManager.selectedIconColor;
    }

    protected void Play(string clip)
    {
        if (clip != "" && character.Value is { } person) person.SetCharacterAnimation(clip, person.Rig.skeleton[clip].Length);
    }

    /// <summary>What is drawn to take somebody's colour is shown in hers: hair, beards, noses.</summary>
    protected void OnItemCategoryInstantiated(string category, List<Button> items)
    {
        if (character.Value is not { } person) return;
        // A sample of a colour has its own.
        var images = items.SelectMany(item => item.Node.GetAllBelow<SpriteRenderer>(includeInactive: true));
        foreach (var image in images.Where(image => image.Name != "color"))
            if (image.sprite?.TintedAs == "skin") image.tint = person.skinData.bodyColorHandler.bodySkinColor;
            else if (image.sprite?.TintedAs == "hair")
                image.tint = category == "Beard" ? person.Rig["beard"].Skin.tint : person.skinData.hairHandler.GetHairColor();
    }

    /// <summary>A button that is no longer on the page applies nothing.</summary>
    void Apply(string category, Button item, List<Button> items)
    {
        if (character.Value is not { } person) return;
        switch (characterAssetManager.GetWearableAsset<WearableAsset>(item, items))
        {
            case ShirtAsset asset: person.ApplyShirt(asset); break;
            case PantAsset asset: person.ApplyPant(asset); break;
            case FootWearAsset asset: person.ApplyShoes(asset); break;
            case HairAsset asset: person.ApplyHair(asset); break;
            case BeardAsset asset: person.ApplyBeard(asset, person.Rig["beard"].Skin.tint); break;
            case TattooAsset asset: person.ApplyTattoo(asset, item.Node.Find("tattoo")?.Get<SpriteRenderer>()?.tint ?? Tint.White); break;
            case MouthAsset asset: person.ApplyMouth(asset); break;
            case NoseAsset asset: person.ApplyNose(asset); break;
            case EyeAsset asset: person.ApplyEyes(asset); break;
            case EyebrowsAsset asset: person.ApplyEyebrows(asset); break;
            case EyeWearAsset asset: person.ApplyEyeWear(asset); break;
            case HeadWearAsset asset: person.ApplyHeadWear(asset); break;
            case NeckWearAsset asset: person.ApplyNeckWear(asset); break;
            case CapeAsset asset: person.ApplyCape(asset); break;
            case DrapeAsset asset: person.ApplyDrape(asset); break;
            case FaceAsset asset: person.ApplyFace(asset); break;
            case EarAsset asset: person.ApplyEar(asset); break;
            case HandsAsset asset: person.ApplyHands(asset); break;
            case LegAsset asset: person.ApplyLegs(asset); break;
            case UpperBodyAsset asset: person.ApplyUpperBody(asset); break;
            case WingAsset asset: person.ApplyWings(asset); break;
            case HornAsset asset: person.ApplyHorn(asset); break;
            case SkinColorAsset asset: person.ApplySkinColor(asset); break;
            case HairColorAsset asset when category == "BeardColor": person.ApplyBeardColor(asset); break;
            case HairColorAsset asset: person.ApplyHairColor(asset); break;
            case DraggableObjectAsset asset: person.Hands.FirstOrDefault()?.ApplySword(asset); break;
        }
    }
}
