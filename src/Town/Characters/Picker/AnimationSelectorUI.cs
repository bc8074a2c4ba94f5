using Wuvi.Characters.States;

namespace Wuvi.Characters.Picker;

/// <summary>The picker's window, under the camera. It stays beside its person, on the side where the view has more room.</summary>
public sealed class AnimationSelectorUI : Component, ILateUpdates
{
    /// <summary>The buttons for the lists of clips, each named after its list.</summary>
    [Own] public List<Toggle> categories = [];

    /// <summary>The button of the list that is open.</summary>
    [Own] public Toggle currentCategory = null!;

    /// <summary>A button for one clip.</summary>
    public Template buttonTemplate = null!;

    /// <summary>Where the buttons for the clips are.</summary>
    [Place] public List<Vector2> places = [];

    /// <summary>Turns to the next page, and from the last to the first.</summary>
    [Own] public Button more = null!;

    /// <summary>Points from the left edge to the person.</summary>
    [Own] public Node tail = null!;

    /// <summary>From the person to the middle of the window.</summary>
    [Span] public float distance;

    /// <summary>How far from the middle the tail may go up and down.</summary>
    [Span] public float tailTravel;

    Link<CharacterBehaviour> character;
    int page;

    /// <summary>
    /// There is nobody any more for whom to pick, or the child carries something else about, for which the window is in the way.
    /// </summary>
    public event Action? PersonLeft;

    public bool IsVisible => Node.ActiveSelf;

    [field: Own]
    List<AnimationButton> Buttons => field ??= places.ConvertAll(MakeButton);

    public void EnableCanvas(bool enable) => Node.SetActive(enable);

    public void ShowDialog(CharacterBehaviour tapped)
    {
        character = tapped;
        EnableCanvas(true);
        foreach (var button in Buttons) button.thumbnail.figure.LookLike(tapped.Rig);
        CategoryToggled(currentCategory);
        Get<Animator>()!.Restart("open");
    }

    public void CategoryToggled(Toggle chosen)
    {
        currentCategory = chosen;
        foreach (var category in categories) category.Set(category == chosen);
        ShowPage(0);
    }

    public void LateUpdate()
    {
        if (character.Value is not { CanPick: true } person || !person.GetISystem()!.IsInsideCamera(person.Position.AsVector2())
            || PlaysElsewhere(person))
        {
            PersonLeft?.Invoke();
            return;
        }
        var head = Node.Parent!.ToLocal(person.Position.SetY(person.Top - person.Height / 4));
        float side = head.X < 0 ? 1 : -1;
        Node.LocalPosition = Node.LocalPosition.SetX(head.X + side * distance);
        tail.LocalPosition = tail.LocalPosition.SetY(Math.Clamp(head.Y - Node.LocalPosition.Y, -tailTravel, tailTravel));
        tail.LocalScale = new(side, 1);
    }

    static bool PlaysElsewhere(CharacterBehaviour person) =>
        person.GetISystem()!.selectedIObject.Value is { IsCarried: true } carried && carried != person;

    protected override void Awake()
    {
        Node.IsGroup = true;
        foreach (var category in categories) category.Clicked += () => CategoryToggled(category);
        more.Clicked += () => ShowPage(page + 1);
    }

    AnimationButton MakeButton(Vector2 place)
    {
        var button = buttonTemplate.Instantiate(Node).Get<AnimationButton>()!;
        button.Node.LocalPosition = new(place, more.Node.LocalPosition.Z);
        button.Clicked += () =>
        {
            Node.GetAbove<AnimationSelector>()!.OnAnimationSelected(button.thumbnail.Clip!);
            MarkWhatPlays();
        };
        return button;
    }

    /// <summary>Every list begins with standing still, which is how a dance is ended.</summary>
    void ShowPage(int wanted)
    {
        if (character.Value?.Rig.skeleton is not { } skeleton) return;
        var pages = skeleton.Listed(currentCategory.Name).Prepend(skeleton[CharacterState.Rest]).Chunk(Buttons.Count).ToList();
        page = wanted % pages.Count;
        more.Node.SetActive(pages.Count > 1);
        foreach (var (place, button) in Buttons.Index()) button.Offer(pages[page].ElementAtOrDefault(place));
        MarkWhatPlays();
    }

    void MarkWhatPlays() => Buttons.ForEach(button => button.ring.Visible = button.Name == character.Value?.animator.CurrentClip);
}
