using Wuvi.Characters;
using Wuvi.Kit.Photos;

namespace Wuvi.Worlds.Mall;

/// <summary>
/// A looking glass. Whoever is put before it glides to its mark; food may have a look as well. Its clip "anim1" is what they see,
/// "anim0" the empty glass, and "tapped" what a finger sees in that.
/// </summary>
public sealed class Mirror_MF : IOTapTarget
{
    /// <summary>The mark to which people glide.</summary>
    [Own] public Node placePos = null!;

    Link<IObject> held;

    public IObject? Obj => held;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.COOKING_POT, true);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Obj == null) Get<Animator>()?.RestartIfItHas("tapped");
        return true;
    }

    public override bool Suits(IObject thing) => thing.id == ID.EATABLE || thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => true;

    /// <summary>People too, though only its mat is in their drop filter.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    protected override void Receive(IObject thing)
    {
        if (Obj is { } before && before != thing) this.LetFallBefore(before);
        thing.SetParent(this, placePos);
        held = thing;
        thing.MoveTo(thing.PositionAfterSettingBottom(placePos.Position.Y).SetX(placePos.Position.X).SetZ(placePos.Position.Z));
        Get<Animator>()?.Play("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == Obj)
        {
            held = null;
            Get<Animator>()?.Play("anim0");
        }
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        base.OnChildRemoved(child);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Obj);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}

/// <summary>
/// The floor before a <see cref="Mirror_MF"/> or a <see cref="PhotoBooth_MF"/>. People know it as a place to stand, which the mirror itself
/// is not, and nobody who is let go on it hides what stands behind.
/// </summary>
public sealed class MirrorMat : IEntity
{
    /// <summary>The mirror or photo booth before which it lies.</summary>
    [Own] public IObject mirror = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.STANDING;
        (characterAnimNameOnHandlingCharacter, characterAnimDurationOnHandlingCharacter) =
            (mirror.characterAnimNameOnHandlingCharacter, mirror.characterAnimDurationOnHandlingCharacter);
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter && mirror.Suits(thing);

    public override bool Accepts(IObject thing) => mirror.Accepts(thing);

    public override bool SeemsToTake(IObject thing) => false;

    protected override void Receive(IObject thing) => mirror.OnHandleInteractee(thing);
}

/// <summary>A photo booth for two. Its camera takes a picture of whoever is put in; a third person sends the first out.</summary>
public sealed class PhotoBooth_MF : IOTapTarget
{
    const int Places = 2;
    const float BetweenThem = 1.3f, SecondsToPose = 0.6f;

    /// <summary>Where the feet are, or the middle between two.</summary>
    [Own] public Node placePos = null!;

    /// <summary>What takes the pictures.</summary>
    [Own] public IOSimpleCamera camera = null!;

    Link<IObject> newest;

    /// <summary>Who came in last.</summary>
    public IObject? item => newest;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.STANDING, true);

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        this.Invoke(Photograph, SecondsToPose);
    }

    public override void PutBack(IObject thing)
    {
        var inside = placePos.HeldObjects();
        if (inside.Count >= Places) this.LetFallBefore(inside[0]);
        thing.SetParent(this, placePos);
        newest = thing;
        StandSideBySide();
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == item) newest = null;
        StandSideBySide();
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        base.OnChildRemoved(child);
    }

    void Photograph()
    {
        if (item != null) TakePicture();
    }

    /// <summary>In the order in which they already are.</summary>
    void StandSideBySide()
    {
        List<IObject> people = [.. placePos.HeldObjects().OrderBy(someone => someone.Position.X)];
        foreach (var (place, someone) in people.Index())
        {
            float x = placePos.Position.X + (place - (people.Count - 1) / 2f) * BetweenThem;
            someone.MoveTo(someone.PositionAfterSettingBottom(placePos.Position.Y).SetX(x).SetZ(placePos.Position.Z));
        }
    }

    /// <summary>For its buttons too.</summary>
    public void TakePicture() => camera.OnTap(camera.Position.AsVector2(), EMPTY);
}

/// <summary>
/// A dance floor. It lights up and plays for as long as anybody is on it: its clips are "anim0", dark, and "anim1", lit.
/// "characterAnimNameOnHandlingCharacter" names the dances. A tap on the dark floor plays "tapped".
/// </summary>
public sealed class Floor_MF : IOTapTarget
{
    /// <summary>The music.</summary>
    [SoundKey] public string? loopMusic;

    Link<IObject> newest;
    [Own] Animator thisAnim = null!;

    /// <summary>Who came last.</summary>
    public IObject? Obj => newest;

    public override bool IsHolder => true;

    /// <summary>It is wide: whoever danced at its end is found there again.</summary>
    public override Aim Aim => Aim.Into;

    public override void Init() => (id, isStatic, thisAnim) = (ID.STANDING, true, Get<Animator>()!);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Obj == null) thisAnim.RestartIfItHas("tapped");
        return true;
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => true;

    public override bool SeemsToTake(IObject thing) => false;

    protected override void Receive(IObject thing)
    {
        LetDance(thing);
        StartMusic();
    }

    /// <summary>The music begins as soon as the room is no longer silent.</summary>
    public override void PutBack(IObject thing)
    {
        LetDance(thing);
        this.Invoke(StartMusic, SoundManager.SilentStart + 0.5f);
    }

    /// <summary>The last one out puts out the light.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child == Obj) newest = Node.HeldObjects().LastOrDefault(other => other != child);
        if (Obj == null)
        {
            thisAnim.Play("anim0");
            iSystem.Audio.StopInLoopSound();
        }
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        base.OnChildRemoved(child);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake(nameof(loopMusic), "it needs the clips \"anim0\" and \"anim1\"");
        else check.NeedsClip(nameof(loopMusic), player, "anim1");
    }

    /// <summary>The ground gives the dancer a depth, but she belongs here.</summary>
    void LetDance(IObject dancer)
    {
        if (dancer.Bottom > Top) dancer.DropTo(Top, OwnFloor.GetZOrder(Top));
        else OwnFloor.OnHandleInteractee(dancer);
        dancer.SetParent(this);
        newest = dancer;
        thisAnim.Play("anim1");
    }

    void StartMusic()
    {
        if (Obj != null) iSystem.Audio.PlayInLoop(loopMusic);
    }
}
