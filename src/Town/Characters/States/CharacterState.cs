using Wuvi.Characters.Picker;
using Wuvi.Services;

namespace Wuvi.Characters.States;

/// <summary>Standing, sitting or bouncing: the pose that a person takes, the box in which it is touched, and what is saved of it.</summary>
public class CharacterState : IState
{
    public const string STAND = "Stand", SIT = "Sit", SLEEP = "Sleep", TRAMPOLINE = "Trampoline";

    /// <summary>The clip of one who just stands there.</summary>
    public const string Rest = "Idle_Static";

    const string OpeningsKey = "CharacterAnimationWindowOpened";

    /// <summary>Where the person is touched in this state; left out, in its box.</summary>
    public Shape? touchCollider;

    [Own] protected CharacterBehaviour character = null!;

    string? specialAnimationName;

    /// <summary>
    /// It plays an instrument or skips with a rope, for which its hands have put their things away. It still does so tomorrow.
    /// </summary>
    public bool IsDoingSpecialAnimation => specialAnimationName != null;

    /// <summary>The clip that it returns to when nothing else is going on.</summary>
    public virtual string Pose => Name == SIT ? PoseInSeat : specialAnimationName ?? character.RestClip;

    /// <summary>On a blanket it is another, for as long as somebody sits there.</summary>
    string PoseInSeat => character.Parent is { characterAnimDurationOnHandlingCharacter: < 0, characterAnimNameOnHandlingCharacter: [var clip] }
        ? clip : "sit";

    protected virtual Shape Box => touchCollider!;

    public override void OnInit(IObject? parent)
    {
        character = (CharacterBehaviour)parent!;
        touchCollider ??= character.MainCollider.shape;
    }

    public override void OnEnter(IState? prevState)
    {
        character.TouchCollider.shape = character.MainCollider.shape = Box;
        character.StopCharacterAnimation();
        character.animator.Play(Pose);
        // A sitter faces the way that its seat does.
        if (Name == SIT)
            character.Node.LocalScale = Vector2.Abs(character.LocalScale) * ((character.Parent as IOChair)?.Facing ?? Vector2.One);
    }

    public override void OnExit(IState? nextState) => PutAwayFor(null);

    public override void OnReset() => SetAnimation(Rest);

    public override void OnTap()
    {
        if (character.id == ID.NEW_BORN_BABY_CHARACTER || character.Picker is not { } picker || picker.HideUI()) return;
        if (character.CanPick) OpenPicker(picker);
        else if (character.animator.CurrentClip == Pose && character.animator.Has($"{Pose} tapped")) Answer($"{Pose} tapped");
    }

    /// <summary>Plays a clip until something else is asked for.</summary>
    public void SetAnimation(string? clip)
    {
        if (string.IsNullOrEmpty(clip)) return;
        PutAwayFor(character.animator.Has(clip) && character.Rig.skeleton[clip].BringsThings ? clip : null);
        Log.Info($"anim = {clip}");
        character.StopCharacterAnimation();
        character.animator.Restart(clip);
        character.Picker?.band.Join(character.animator);
    }

    public override JsonNode ToJSON()
    {
        var node = base.ToJSON();
        if (IsDoingSpecialAnimation) node["animation"] = specialAnimationName;
        if (Name == SIT) node["chair"] = character.Parent?.GetPrefabGuidForStaticObject() ?? "";
        return node;
    }

    /// <summary>Asked of the standing state, whichever state was saved.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Text("name") == STAND) SetAnimation(node.Text("animation"));
        else if (node.Text("name") == SIT) ReturnTo(node.Text("chair"), CharacterBehaviour.IsSeat);
        else if (node.Text("name") == SLEEP && node.Text("bed") != "") ReturnTo(node.Text("bed"), entity => entity is IEBed);
    }

    void OpenPicker(AnimationSelector picker)
    {
        AdsHandler.Instance.HideBannerAd();
        picker.ShowSelectorWindow(character, SetAnimation);
        new AnalyticsManager.Builder("Animation_selector_triggered")
            .Add("scene_id", character.GetISystem()!.sceneId ?? "").Add("character_id", character.PrefabGuid).Send();
        var preferences = Town.Current.Preferences;
        preferences.Note(OpeningsKey, preferences.GetInt(OpeningsKey, 0) + 1);
    }

    /// <summary>A wave from a seat, a mumble from a bed.</summary>
    void Answer(string clip) => character.SetCharacterAnimation(clip, character.Rig.skeleton[clip].Length);

    /// <summary>Older files name a seat that stands on furniture by its own GUID.</summary>
    void ReturnTo(string? guid, Func<IEntity, bool> isOfKind) =>
        character.ReturnTo(entity => isOfKind(entity) && (entity.GetPrefabGuidForStaticObject() == guid || entity.PrefabGuid == guid));

    void PutAwayFor(string? clip)
    {
        bool changes = IsDoingSpecialAnimation != (clip != null);
        specialAnimationName = clip;
        if (changes)
            foreach (var hand in character.Hands) hand.SetActiveChild(clip == null);
    }
}
