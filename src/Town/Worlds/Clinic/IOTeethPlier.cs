using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Characters.States;
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// A dentist's pliers. Held at somebody's mouth for long enough, they take out a loose tooth, and that person is glad. Whatever part of
/// them comes there, they bite with their jaws. Held over a plate, they let the tooth fall, and the tooth mouse takes it from the jaws. Let
/// go at a patient, they go back to where they lay.
/// </summary>
public sealed class IOTeethPlier : IOSimple
{
    const float SecondsOfPulling = 3, SecondsOverPlate = 0.5f, GrowthPerSecond = 10, FullyGrown = 0.9f, ShortestFlinch = 0.8f;
    const float HoldsFast = 0.4f, BitesPerTick = 0.4f, GivesWay = 0.15f;

    /// <summary>Heard while it pulls.</summary>
    [SoundKey] public string? toolSound;

    /// <summary>The tooth that the pliers take out.</summary>
    public Template tooth = null!;

    /// <summary>The place between the jaws; a third number is the depth.</summary>
    [Place] public Vector3 spawnPoint;

    Link<CharacterBehaviour> instance, lastPatient;
    Link<IEGroundSurface> lastShelf;
    Vector3? lastPlace;
    Link<IObject> teeth;
    TimedTask? pulling, lettingGo;
    double flinchedAt;
    float t;

    bool isHovering => hoverInteractor.Value is CharacterMouth;

    bool isPlateHover => hoverInteractor.Value is IOPlateSimple or ToothMouse;

    /// <summary>A tooth is between the jaws.</summary>
    public bool isHaveTeeth => teeth.Value != null && !isSpawning;

    bool isSpawning => teeth.Value is { LocalScale.X: < 1 };

    public override void Init()
    {
        base.Init();
        id = ID.TEETHPLIER;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(IFilter.Everyday);
        onReleaseFilter.AddInteractors(ID.LUGGAGECARRIER, ID.CHARACTER, ID.CHARACTER_MOUTH, ID.SIMPLE_PLATE, ID.OBJECTSWICHER);
    }

    public override void IUpdate()
    {
        this.RunWhile(teeth.Value != null && isPlateHover, ref lettingGo, plier => plier.LetGoOverPlate());
        if (isHovering) Pull();
        else Rest();
        base.IUpdate();
    }

    public override void OnSelected()
    {
        lastPatient = null;
        if (!IsMoving) (lastShelf, lastPlace) = (Parent as IEGroundSurface, Parent is IEGroundSurface or null ? Node.LocalPosition : null);
        base.OnSelected();
    }

    /// <summary>Whoever is asleep is left in peace.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return interactor is IOPlateSimple or ToothMouse;
        if (mouth.character.currentBed != null || !Reaches(mouth, slack: 0)) return false;
        // It may come straight from a neighbour's mouth.
        Rest();
        instance = lastPatient = mouth.character;
        // At once, for many a child only touches.
        PlaySound(toolSound ?? "");
        return true;
    }

    public override bool OnHover(IEntity interactor) =>
        interactor is CharacterMouth mouth ? Reaches(mouth, HoldsFast) : interactor is IOPlateSimple or ToothMouse;

    /// <summary>Its jaws go to the mouth, and hardly give way until the finger has left.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (IsSelected && hoverInteractor.Value is CharacterMouth mouth)
        {
            var bite = Vector2.Lerp(mouth.MainCollider.Bounds.Centre - spawnPoint.AsVector2(), touchPoint + offset, GivesWay);
            position = Vector3.Lerp(Position, new(bite, position.Z), BitesPerTick);
        }
        return base.OnPositionUpdate(position);
    }

    public override void OnReleased()
    {
        if (!StaysWhereItWas && hoverInteractor.Value is ToothMouse mouse) GiveTo(mouse);
        base.OnReleased();
    }

    /// <summary>No patient wants to hold it, and it lies beside plates.</summary>
    public override bool GoesTo(IEntity holder) => holder is not IOPlateSimple && !IsPartOfPatient(holder) && base.GoesTo(holder);

    public override bool ActsOn(IEntity target) => lastPlace != null && IsPartOfPatient(target);

    /// <summary>It goes back to where it lay.</summary>
    protected override void ActOn(IEntity target)
    {
        SetParent(lastShelf.Value);
        MoveTo(lastPlace!.Value, isLocal: lastShelf.Value != null);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != teeth.Value) return;
        (teeth.Value!.LocalScale, teeth) = (Vector2.One, null);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(teeth);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("child") is { } held) this.RestoreItem(held, Node, Hold);
    }

    bool IsPartOfPatient(IEntity part) => part is CharacterMouth || (part is CharacterHand hand && hand.character == lastPatient.Value);

    /// <summary>By where the finger would have it, and not by where it bites. Of two mouths it is the nearer one.</summary>
    bool Reaches(CharacterMouth mouth, float slack)
    {
        var (shape, place) = (MainCollider.shape.Bounds, touchPoint + offset);
        var box = new Bounds(place + shape.Min - new Vector2(slack), place + shape.Max + new Vector2(slack));
        bool isNear = box.Overlaps(mouth.MainCollider.Bounds) || mouth.IsOverlapPoint(touchPoint);
        return isNear && iSystem.Node.All<CharacterMouth>().MinBy(WayTo) == mouth;

        float WayTo(CharacterMouth other) => Vector2.Distance(other.MainCollider.Bounds.Centre, box.Centre);
    }

    void Pull()
    {
        if (!iSystem.Audio.IsPlaying) PlaySound(toolSound ?? "");
        if (pulling != null || instance.Value is not { } patient) return;
        Flinch(patient, SecondsOfPulling);
        flinchedAt = Stage.Time;
        if (teeth.Value == null) pulling = Run(Pulling());
    }

    void Rest()
    {
        float toGo = ShortestFlinch - (float)(Stage.Time - flinchedAt);
        if (toGo > 0 && instance.Value is { } startled) Flinch(startled, toGo);
        else instance.Value?.SetTriggerForRandomIdleAnim();
        instance = null;
        // A tooth that is out grows on by itself.
        if (!isSpawning) pulling?.Stop();
        pulling = null;
    }

    static void Flinch(CharacterBehaviour patient, float seconds) =>
        patient.SetCharacterAnimation(patient.State.Name == CharacterState.SIT ? "Sitting_Lady_shock" : "shock_pose", seconds);

    /// <summary>Earlier pulls count.</summary>
    Steps Pulling()
    {
        for (; t < SecondsOfPulling; t += Stage.TickSeconds) yield return Wait.Frame;
        t = 0;
        var pulled = this.Produce(tooth, Position);
        Hold(pulled);
        instance.Value?.ShowEmotions(Emoji.Happy);
        PlaySound("bubble pop");
        Link<IObject> growing = pulled;
        for (float size = 0; size < FullyGrown; size = float.Lerp(size, 1, GrowthPerSecond * Stage.TickSeconds))
        {
            if (growing.Value?.Parent != this) yield break;
            growing.Value.LocalScale = new(size);
            yield return Wait.Frame;
        }
        growing.Value?.LocalScale = Vector2.One;
    }

    Steps LetGoOverPlate()
    {
        yield return Wait.Seconds(SecondsOverPlate);
        if (hoverInteractor.Value is ToothMouse mouse) GiveTo(mouse);
        if (teeth.Value is not { } held) yield break;
        held.SetParent(null);
        // Where only the finger is on the plate, the tooth would fall beside it.
        if (hoverInteractor.Value is not IOPlateSimple plate || !held.OnHandleInteractor(plate)) held.OnReleased();
    }

    void GiveTo(ToothMouse mouse)
    {
        if (teeth.Value is not IOTeeth held) return;
        held.SetParent(null);
        mouse.Collect(held);
    }

    void Hold(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = spawnPoint;
        teeth = thing;
    }
}
