using Wuvi.Characters;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// A booth that dresses whoever is put into it, and sends her out at its left. Its clip "anim1" draws the curtain meanwhile; "anim0" is
/// rest.
/// </summary>
public sealed class IOClothesChanger : IOTapTarget
{
    const float CurtainSeconds = 0.45f, DressingSeconds = 0.5f;

    /// <summary>How far away she comes out, and where else when somebody stands there already.</summary>
    static readonly float[] WaysOut = [-5, -3.5f, -2];

    /// <summary>The outfit that everybody gets.</summary>
    public Template clothes = null!;

    /// <summary>Where one stands in it; a third number is the depth.</summary>
    [Place] public Vector3 standPoint;

    /// <summary>Whom it is dressing.</summary>
    Link<CharacterBehaviour> guest;
    TimedTask? dressing;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.CLOTHESCHANGER;
        Get<Animator>()?.PlayToEnd("anim0");
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => guest.Value == null;

    /// <summary>It says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        guest = (CharacterBehaviour)thing;
        thing.MoveTo(standPoint, isLocal: true);
        DrawCurtain();
    }

    /// <summary>Who was in it yesterday has been dressed, and is on the floor.</summary>
    public override void PutBack(IObject thing) => thing.OnReleased();

    /// <summary>Its curtain moves, also with nobody in it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (dressing is not { IsRunning: true }) DrawCurtain();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == guest.Value) guest = null;
    }

    void DrawCurtain() => RunAnew(ref dressing, Dress());

    Steps Dress()
    {
        Get<Animator>()?.Restart("anim1");
        yield return Wait.Seconds(CurtainSeconds);
        if (guest.Value is { } inside) PutOn(inside);
        yield return Wait.Seconds(DressingSeconds);
        Get<Animator>()?.Restart("anim0");
        if (guest.Value is not { IsSelected: false } dressed) yield break;
        dressed.SetParent(null);
        OwnFloor.LetFall(dressed, WaysOut.Select(way => new Vector2(Position.X + way, Bottom)));
    }

    /// <summary>A fresh one each time. Her own clothes land beside her, but not the ones from last time.</summary>
    void PutOn(CharacterBehaviour person)
    {
        var outfit = (IOSimple)this.Produce(clothes, person.Position);
        var old = person.wearablesData.SlotFor(outfit)?.current;
        if (!person.OnHandleInteractee(outfit))
        {
            outfit.DestroySceneObject();
            Node.SayNo();
        }
        else if (old is Garment && old.PrefabGuid == outfit.PrefabGuid) old.DestroySceneObject();
    }
}
