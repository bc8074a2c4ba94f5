namespace Wuvi.Characters.Parts;

/// <summary>A thing that does something while a hand holds it: a book opens, a wand colours the skin.</summary>
public interface IActsInHand
{
    void OnTaken(CharacterHand hand);

    void OnLeft(CharacterHand hand);
}

/// <summary>Holds one thing, and raises its arm for it. Its node is a joint of the rig.</summary>
public sealed class CharacterHand : CharacterPart
{
    const float Raising = 0.2f, Yielding = 0.1f, LongestHidden = 5, Inwards = 0.15f, LengthOfTap = 0.3f;
    const string LeftTwin = "-left";

    /// <summary>Which of the two it is.</summary>
    public bool isLeftHand;

    /// <summary>The puff in which its thing vanishes and returns: a template with particles.</summary>
    public Template? poofEffect;

    Link<IObject> child, hiddenChild;
    TimedTask? usingTask;
    double raisedUntil;
    bool callingFromJSON;

    public event Action? OnChildAddedCallback, OnChildRemovedCallback;

    public IObject? Child => child;

    public bool IsLeftHand => isLeftHand;

    int Layer => isLeftHand ? CharacterBehaviour.LEFT_HAND_ANIM_LAYER : CharacterBehaviour.RIGHT_HAND_ANIM_LAYER;

    float layerWeight
    {
        get => character.animator.GetLayerWeight(Layer);
        set => character.animator.SetLayerWeight(Layer, value);
    }

    CharacterHand OtherHand => character.FindOnRig(isLeftHand ? RigPaths.RightHand : RigPaths.LeftHand)!.Get<CharacterHand>()!;

    public override void Init()
    {
        id = ID.CHARACTER_HAND;
        Hold(Layer);
    }

    public override void IEUpdate()
    {
        if (Child == null) layerWeight -= Stage.Time < raisedUntil ? 0 : Raising;
        else if (usingTask is not { IsRunning: true }) layerWeight += Raising;
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        bool isFree = Child == null && hiddenChild.Value == null && character.InteracteeCollider.Enabled;
        if (!isFree || interactee.id == ID.PLASTER || (character.inPalette && !callingFromJSON) || Node.IsWithin(interactee.Node))
            return false;
        if (interactee.id == ID.PIPE && !callingFromJSON) OtherHand.RemoveItemFromHand();

        interactee.SetParent(this);
        child = interactee;
        var (turn, size) = (interactee.Get<RestPoint>()?.rotationInDegrees ?? 0, new Vector2(IsMirrored(interactee) ? -1 : 1, 1));
        (interactee.LocalRotation, interactee.LocalScaleLerped) = (turn * size.X, size);
        var place = new Vector3(-Turned(GripOf(interactee), turn) * size, 0);
        if (callingFromJSON) (interactee.LocalPosition, interactee.LocalScale, layerWeight) = (place, size, 1);
        else interactee.MoveTo(place, new LerpFunction(Easing.Linear, 0.1f) { OnFinish = OnObjectPlacedOnHand }, isLocal: true);

        interactee.Get<IActsInHand>()?.OnTaken(this);
        AnalyticsManager.Event("Placed_On_Character").With("Entity", isLeftHand ? "L_Hand" : "R_Hand")
            .With("Object", interactee.Name).Send();
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (Child == null && leaver == hiddenChild.Value)
        {
            // A baby that was put away for an instrument gets a place of its own in the drawer, and must be seen there.
            hiddenChild = null;
            leaver.Node.SetActive(true);
        }
        if (Child is not { } held || held != leaver) return;
        // The arm waits a moment, or what is only tapped would find no hand to return to.
        (child, raisedUntil) = (null, Stage.Time + LengthOfTap);
        held.Get<IActsInHand>()?.OnLeft(this);
        if (held.Get<RestPoint>() is { isHandle: true }) held.LocalScale = Vector2.Abs(held.LocalScale);
        (held.LocalScaleLerped, held.LocalRotation) = (Vector2.One, 0);
        usingTask?.Stop();
        if (held.Node.ActiveSelf && character.animator.CurrentClip == ClipFor(held)) character.SetTriggerForRandomIdleAnim();
        OnChildRemovedCallback?.Invoke();
    }

    /// <summary>What it holds, or has put away, falls at the feet.</summary>
    public void RemoveItemFromHand()
    {
        if ((Child ?? hiddenChild.Value) is not { } held) return;
        hiddenChild = null;
        character.Shed(held);
    }

    /// <summary>Puts its thing away in a puff, and takes no other meanwhile; or brings it back.</summary>
    public void SetActiveChild(bool shown)
    {
        MainCollider.Enabled = shown;
        usingTask?.Stop();
        if ((shown ? hiddenChild.Value : Child) is not { } thing) return;
        PlayPoofEffect();
        hiddenChild = shown ? null : thing;
        thing.Node.SetActive(shown);
        if (shown) OnHandleInteractee(thing);
        else OnChildRemoved(thing);
    }

    /// <summary>In a creator: a new one of that template replaces what it holds, which is gone.</summary>
    public void ApplySword(DraggableObjectAsset asset)
    {
        if (Child is { } old)
        {
            old.SetParent(null);
            old.DestroySceneObject();
        }
        SaveData(AssetLoader.instance.LoadAssetByGUID<IObject>(asset.objectguid));
    }

    /// <summary>An empty hand takes a new one of the thing's template.</summary>
    public void SaveData(IObject? thing)
    {
        MainCollider.Enabled = true;
        if (Child == null && AssetLoader.instance.LoadAssetByGUID<IObject>(thing?.PrefabGuid) is { } template)
            OnHandleInteractee(iSystem.Spawn(template, Node.Position));
    }

    public void PlayPoofEffect() => character.Emit(poofEffect, Node);

    /// <summary>A baby or a pet is not written here: it remembers who carries it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithChild(Child ?? hiddenChild.Value);

    public override void FromJSON(JsonNode? node)
    {
        callingFromJSON = true;
        // It is filled first and taken then, so that what is in it comes along into the hand.
        if (node.Entry("child") is { } item && iSystem.RestoreHeld(item, _ => { }) is { } thing) OnHandleInteractee(thing);
        callingFromJSON = false;
    }

    static Vector2 Turned(Vector2 way, float degrees) => Vector2.Transform(way, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));

    void Hold(int layer) => character.animator.Play(isLeftHand ? "HoldLeft" : "HoldRight", layer);

    /// <summary>A thing with a handle points away from the body, and the left hand is the right one's mirror.</summary>
    bool IsMirrored(IObject thing) => thing.Get<RestPoint>() is { isHandle: true } handle
        && Turned(thing.MainCollider.shape.Bounds.Centre - handle.restPoint, handle.rotationInDegrees).X > Inwards != isLeftHand;

    /// <summary>A clip for one arm has a twin for the other.</summary>
    bool IsForOneArm(IObject thing) => character.animator.Has(thing.characterAnimNameOnHandleByCharacter + LeftTwin);

    string ClipFor(IObject thing) => thing.characterAnimNameOnHandleByCharacter + (isLeftHand && IsForOneArm(thing) ? LeftTwin : "");

    /// <summary>A thing that names no point is held low at its inner side, where it hides neither the face nor itself.</summary>
    Vector2 GripOf(IObject thing)
    {
        var box = thing.MainCollider.shape.Bounds;
        return thing.Get<RestPoint>()?.restPoint
            ?? new(box.Centre.X + box.Size.X * (isLeftHand ? -0.3f : 0.3f), box.Bottom + box.Size.Y * 0.3f);
    }

    void OnObjectPlacedOnHand(IObject held)
    {
        OnChildAddedCallback?.Invoke();
        if (held.characterAnimNameOnHandleByCharacter == "") return;
        usingTask?.Stop();
        if (character.currentBed != null) return;
        bool usesBody = IsForOneArm(held) ? character.IsIdle : character.State.Name == CharacterState.STAND;
        usingTask = Run(usesBody ? PlayCharacterAnimation(held) : PlayOnArms(held));
    }

    /// <summary>The clips are made for standing, so one who sits or dances lends only the arm; both, for a clip without a twin.</summary>
    Steps PlayOnArms(IObject held)
    {
        var (animator, layer) = (character.animator, IsForOneArm(held) ? Layer : Figure.ArmsLayer);
        if (layer != Layer) OtherHand.usingTask?.Stop();
        try
        {
            layerWeight = 0;
            animator.SetLayerWeight(layer, 1);
            animator.Play(ClipFor(held), layer);
            yield return Use(held, animator.CurrentClip);
        }
        finally
        {
            held.Node.SetActive(true);
            animator.SetLayerWeight(layer, 0);
            layerWeight = 1;
            Hold(layer);
        }
    }

    /// <summary>The body's clip takes over the arm, and gives it back afterwards.</summary>
    Steps PlayCharacterAnimation(IObject held)
    {
        for (; layerWeight > 0; layerWeight -= Yielding) yield return Wait.Frame;
        try
        {
            if (character.State.Name == CharacterState.STAND) character.SetCharacterAnimation(ClipFor(held), SecondsOf(held));
            yield return Use(held, ClipFor(held));
            for (; layerWeight < 1; layerWeight += Yielding) yield return Wait.Frame;
        }
        finally
        {
            held.Node.SetActive(true);
        }
    }

    /// <summary>Hides the thing if it asks for that, and waits until its time is up or the body has begun another clip.</summary>
    Wait Use(IObject held, string? bodyClip)
    {
        if (held.disableOnCharacterInteraction) held.Node.SetActive(false);
        bool IsOver() => character.animator.CurrentClip != bodyClip;
        return SecondsOf(held) is >= 0 and var seconds ? Wait.Until(IsOver, seconds) : Wait.Until(IsOver);
    }

    /// <summary>Below 0 there is no end, but what hides always comes back.</summary>
    static float SecondsOf(IObject held) => held is { disableOnCharacterInteraction: true, characterAnimDurationOnHandleByCharacter: < 0 }
        ? LongestHidden
        : held.characterAnimDurationOnHandleByCharacter;
}
