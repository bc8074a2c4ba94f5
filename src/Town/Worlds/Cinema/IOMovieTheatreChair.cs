using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Cinema;

/// <summary>A seat before the screen. Whoever sits there is seen from behind: a dark figure with her own hair.</summary>
public sealed class IOMovieTheatreChair : IOChair
{
    const float SecondsToVanish = 0.3f;

    /// <summary>Dark, but no hole in the picture.</summary>
    static readonly Tint Dusk = new(0.29f, 0.21f, 0.385f);

    /// <summary>From behind nobody knows where the mouth is, so the whole head takes food.</summary>
    static readonly Shape Head = Shape.Box(default, new(1.9f, 2.6f));

    /// <summary>The figure seen from behind, drawn as people are: its pivot is the ground between their feet.</summary>
    [Own] public Node silhouette = null!;

    /// <summary>Show the sitter's hair.</summary>
    [Own] public SpriteRenderer frontHair = null!, backHair = null!;

    Shape? lips;
    double unseenSince;

    public override void Init()
    {
        base.Init();
        isStatic = characterOnly = true;
        silhouette.Show(ISChild());
        frontHair.tint = backHair.tint = Dusk;
    }

    /// <summary>Nothing that ends an odd spell brings the sitter back into the picture, beside her own shadow.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (child.Value is CharacterBehaviour sitter && Stage.Time > unseenSince + SecondsToVanish && sitter.Rig.Node.Pose.Alpha == 1)
            Hide(sitter);
    }

    public override void OnChildAttached(IEntity sitter)
    {
        base.OnChildAttached(sitter);
        if (sitter is not CharacterBehaviour someone) return;
        frontHair.sprite = someone.skinData.hairHandler.FrontHair;
        backHair.sprite = someone.skinData.hairHandler.BackHair;
        // The small ones are small from behind, too, but still look over the back of the seat.
        silhouette.LocalScale = new((1 + someone.Rig.Height) / 2);
        silhouette.Show(true);
        lips ??= MouthOf(someone).shape;
        MouthOf(someone).shape = Head;
        Hide(someone);
    }

    /// <summary>However she leaves, she is seen again.</summary>
    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == child.Value) Reveal();
        base.OnChildRemoved(leaver);
    }

    /// <summary>A finger on the taken seat has the sitter.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (child.Value is not { } sitter) return base.OnPointerDown(point, pointerId);
        Reveal();
        return sitter.OnPointerDown(point, pointerId);
    }

    void Hide(CharacterBehaviour sitter)
    {
        unseenSince = Stage.Time;
        sitter.weirdBehaviour.TransparentCharacter(0, 0);
    }

    void Reveal()
    {
        silhouette.Show(false);
        if (child.Value is not CharacterBehaviour sitter) return;
        sitter.weirdBehaviour.TransparentCharacter(1, 0);
        if (lips != null) MouthOf(sitter).shape = lips;
        lips = null;
    }

    static Collider MouthOf(CharacterBehaviour someone) => someone.Node.First<CharacterMouth>()!.MainCollider;
}
