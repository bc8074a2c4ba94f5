using Wuvi.Characters.Effects;
using Wuvi.Characters.States;

namespace Wuvi.Characters.Parts;

/// <summary>
/// Eats food, tablets and teeth. It leads only the face, so the body goes on sitting or dancing. A drink empties itself, while its vessel
/// is held to a mouth or is in a hand.
/// </summary>
public class CharacterMouth : CharacterPart, IMouth
{
    public static readonly Tint Biscuit = new(0.93f, 0.72f, 0.42f);

    const string Opening = "face-open", Chewing = "face-chew";
    const float StaysOpen = 0.1f, ChewingTime = 1.7f, FrightTime = 1, Fading = 0.2f, ChinDepth = 0.25f;

    /// <summary>Heard at every bite.</summary>
    [SoundKey] public string eatingClip = "eating";

    /// <summary>Comes out after a tablet: a template with particles.</summary>
    public Template? eatingAnimation;

    /// <summary>The crumbs: a template with particles.</summary>
    public Template? eatingEffect;

    double faceUntil;
    bool isChewing;

    public bool isNormalBehaviour { get; private set; } = true;

    /// <summary>Right before it is a board or a table, for which things are meant as well.</summary>
    bool IsBehindCounter => (character.Parent as IHidesHands)?.HidesHand(isLeft: true) == true;

    protected virtual bool CanEat => character is { currentBed: null, inPalette: false };

    public override void Init() => id = ID.CHARACTER_MOUTH;

    public override void IEUpdate()
    {
        float weight = character.animator.GetLayerWeight(Figure.FaceLayer);
        bool makesFace = Stage.Time < faceUntil && CanEat;
        isChewing &= makesFace;
        if (makesFace ? weight < 1 : weight > 0)
            character.animator.SetLayerWeight(Figure.FaceLayer, weight + (makesFace ? Fading : -Fading));
    }

    /// <summary>Asked at every step of a thing that is held near. False when it is asleep, or the thing is nearer to a free hand.</summary>
    public bool OpenMouth(IObject thing)
    {
        var middle = thing.MainCollider.Bounds.Centre;
        float Gap(IEntity part) => Vector2.Distance(part.MainCollider.Bounds.Centre, middle);
        if (character.currentBed != null) character.ShowEmotions(Emoji.Sleeping);
        if (!CanEat || character.Hands.Any(hand => hand.Child == null && Gap(hand) < Gap(this))) return false;
        if (IsBehindCounter && !IsHeldToLips(middle) && !(thing.HeldAt is { } finger && IsHeldToLips(finger))) return false;
        if (!isChewing) MakeFace(Opening, StaysOpen);
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOSimple and (IFood or IFrightensMouths or ITablet);

    public override bool Accepts(IObject thing) => CanEat;

    protected override void Receive(IObject thing)
    {
        var item = (IOSimple)thing;
        PlaySound((item as IFood)?.EatingSound ?? eatingClip);
        this.Swallow(item);

        if (item is IFrightensMouths) TeethAnimation();
        else if (item is ITablet tablet)
        {
            character.Emit(eatingAnimation, Node);
            isNormalBehaviour = tablet.TabletEffect(character, isNormalBehaviour);
        }
        else Chew((item as IFood)?.Crumbs);
    }

    bool IsHeldToLips(Vector2 point) => IsOverlapPoint(point) && point.Y > MainCollider.Bounds.Centre.Y - ChinDepth;

    /// <summary>Enjoys something, which need not be used up by it.</summary>
    public void Chew(Tint? crumbs = null)
    {
        PlayEatingEffect(crumbs);
        MakeFace(Chewing, ChewingTime);
        isChewing = true;
        character.ShowEmotions(Emoji.Yummy);
    }

    public void PlayEatingEffect(Tint? crumbs = null) => character.Emit(eatingEffect, Node)?.tint = crumbs ?? Biscuit;

    public void ChangeColorAndExpression(Tint colour, string animName)
    {
        Log.Info("started");
        character.weirdBehaviour.ChangeHairColor(colour, animName);
    }

    void TeethAnimation()
    {
        faceUntil = 0;
        character.ShowEmotions(Emoji.Yakk);
        character.SetCharacterAnimation(character.State.Name == CharacterState.SIT ? "Sitting_Lady_shock" : "shock_pose", FrightTime);
    }

    void MakeFace(string clip, float seconds)
    {
        character.animator.Play(clip, Figure.FaceLayer);
        faceUntil = Stage.Time + seconds;
    }
}
