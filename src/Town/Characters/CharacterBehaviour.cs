using Wuvi.Characters.Parts;
using Wuvi.Characters.Skin;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Characters;

/// <summary>
/// A person of the town: a rig, the looks and clothes on it, parts that hold and eat, and a state.
/// How it is carried, what it does with things dropped on it, and how it is saved is in the files beside this one.
/// </summary>
public partial class CharacterBehaviour : PaletteObject, StateManagerDelegate
{
    public const int DEFAULT_ANIM_LAYER = 0, LEFT_HAND_ANIM_LAYER = 1, RIGHT_HAND_ANIM_LAYER = 2;

    static readonly string[] states = [CharacterState.STAND, CharacterState.SIT, CharacterState.SLEEP, CharacterState.TRAMPOLINE];

    static readonly int[] GrownTakers =
    [
        ID.CHARACTER_PALETTE, ID.WALL, ID.GROUND, ID.CHAIR, ID.BED, ID.TRAMPOLINE, ID.SLIDE, ID.BOUNDARIES, ID.CHARACTER_SCAN_MACHINE,
        ID.COUNTER_SURFACE, ID.FOUR_LEGGED_BACKSEAT, ID.CHARACTER_SPAWNER, ID.GAP, ID.PORTAL, ID.TRASH, ID.LUGGAGECARRIER, ID.XRAY,
        ID.CLOTHESCHANGER, ID.DOORSENSOR, ID.BULB, ID.SPATUB, ID.BATHROOM, ID.SWIMMINGPOOL, ID.GROUNDSURFACE, ID.AREAANIMATION,
        ID.PLAYAREA, ID.TENNIS_COURT, ID.FLOATING, ID.UFO, ID.HEALTHMACHINE, ID.MINI_GATE, ID.RANDOM_FACE_TATTOO_MACHINE, ID.STANDING,
        ID.SKATEBOARD, ID.CONVEYOR_BELT, ID.MAGICAL_POND, ID.PATH_FOLLOWER, ID.HEIGHT_MEASUREMENT, ID.WALL_FOR_CHAR, ID.TOILET,
        ID.MUSICALINSTRUMENT, ID.SEWERBOAT, ID.SEWING_MACHINE, ID.WARDROBE_CLOTH_CHANGER, ID.ONHANDLEPLAYANIMATION, ID.TROLLEY,
    ];

    /// <summary>The world that it belongs to.</summary>
    public IslandNames worldName = IslandNames.None;

    /// <summary>It wears the outfits that are made for that, and no others.</summary>
    public bool isPregnant;

    /// <summary>In a creator: clothes that it takes off are not dropped.</summary>
    public bool isEditMode;

    /// <summary>Its body.</summary>
    [Own] public Figure Rig = null!;

    TimedTask? animationTask;

    public Animator animator => Rig.Get<Animator>()!;

    public StateManager stateManager => Get<StateManager>()!;

    public CharacterState State => (CharacterState)stateManager.currentState!;

    public SkinData skinData => field ??= new SkinData(this);

    public FaceTattooHandler FaceTattooHandler => skinData.faceTattooHandler;

    public WearablesData_Base wearablesData => field ??= MakeWearables().Wearing(Get<Looks>()!.wears);

    [field: Own]
    public List<CharacterPart> parts { get; private set; } = [];

    public IEnumerable<CharacterHand> Hands => parts.OfType<CharacterHand>();

    public override bool IsCharacter => true;

    public override Aim Aim => IsGrownCharacter ? Aim.At : Aim.None;

    /// <summary>The clip of the state "Stand" when nothing is going on.</summary>
    public virtual string RestClip => CharacterState.Rest;

    protected virtual int Kind => ID.CHARACTER;

    /// <summary>The kinds that it can be dropped on.</summary>
    protected virtual int[] Takers => GrownTakers;

    public IReadOnlyList<string> GetStates() => states;

    public override void Init()
    {
        id = Kind;
        onReleaseFilter.AddInteractors(Takers);
        Rig.Strike(CharacterState.Rest, 0);
        MeasureBody();
        stateManager.Init();
        ChangeStateTo(CharacterState.STAND);
        parts = Node.GetAllBelow<CharacterPart>(includeInactive: true);
        foreach (var part in parts) part.ReInitialize(this);
        Node.GetBelow<CharacterHair>(includeInactive: true)?.Set_Character(this);
        wearablesData.UpdateHandlers();
        skinData.Init();
        RestoreParts();
    }

    /// <summary>
    /// Whoever is shown again is out of step with the others, and stands, but for one who was shut away on a seat or in a bed.
    /// </summary>
    public override void OnRegistered()
    {
        base.OnRegistered();
        RegisterHandles();
        string state = Parent == null ? CharacterState.STAND : State.Name;
        stateManager.currentState = null;
        ChangeStateTo(state);
        animator.SetFloat("offset", Stage.Random.NextSingle());
    }

    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var part in parts) part.IEUpdate();
        UpdateCarrying();
        UpdateVisibility();
        UpdateHandles();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (iSystem.IsPlayMode) State.OnTap();
        return iSystem.IsPlayMode;
    }

    public void ChangeStateTo(string state) => stateManager.SetState(state);

    /// <summary>Plays a clip, and after the time takes up the pose of its state again; with a negative time the clip stays.</summary>
    public void SetCharacterAnimation(string clip, float seconds)
    {
        StopCharacterAnimation();
        animationTask = Run(PlayCharacterAnimation(clip, seconds));
    }

    public void StopCharacterAnimation() => animationTask?.Stop();

    public void SetTriggerForRandomIdleAnim() => SetCharacterAnimation("", 0);

    public Steps PlayCharacterAnimation(string clip, float seconds)
    {
        if (clip != "") animator.Play(clip);
        if (seconds < 0) yield break;
        yield return Wait.Seconds(seconds);
        animator.Play(State.Pose);
    }

    public void ChangeBehaviour(int behaviour)
    {
        if (behaviour == 1) animator.Play("crying");
    }

    public void ChangeSkinColor(Tint colour) => skinData.bodyColorHandler.ApplyFadely(colour);

    public void ChangeSkinColorToOriginal() => skinData.bodyColorHandler.SetDefaultBodyColor();

    /// <summary>A tail and a skirt are seen while any leg would be.</summary>
    public override void ToggleLegs(bool left, bool right)
    {
        ToggleLimbs(["ULeg", "LLeg", "Foot"], left, right);
        foreach (string bone in Figure.TailBones.Append("lowerBody")) Rig[bone].IsHidden = !left && !right;
    }

    public void ToggleHands(bool left, bool right) =>
        ToggleLimbs(["UHand", "LHand", "Fist", "Glove", "Hand_Script", "Wrist_Script"], left, right);

    /// <summary>Lets a template with particles play in front of a place on the body.</summary>
    public Particles? Emit(Template? effect, Node at)
    {
        if (effect?.Instantiate(iSystem.Node, at.Position - Vector3.UnitZ) is not { } puff) return null;
        iSystem.Invoke(puff.Destroy, 1.5f);
        return puff.Get<Particles>();
    }

    protected virtual WearablesData_Base MakeWearables() => new WearablesData(this);

    void ToggleLimbs(string[] bones, bool left, bool right)
    {
        foreach (string bone in bones) (Rig["L" + bone].IsHidden, Rig["R" + bone].IsHidden) = (!left, !right);
    }
}
