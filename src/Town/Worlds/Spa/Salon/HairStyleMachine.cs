using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Skin;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>
/// The hood above a salon chair. Its display shows a hair style in some colour; pulled down onto the sitter and let go, it gives them that
/// in a puff of smoke. It slides up and down its pole, and stays where it is left.
/// </summary>
public sealed class HairStyleMachine : IObject, ILoosePart, IStartsAnew
{
    const float NearlyDown = 0.02f, Dip = 0.4f, DipSeconds = 0.6f;
    const int PuffsAtOnce = 16;

    /// <summary>The lowest and the highest place of its pivot.</summary>
    [Place] public float min, max;

    /// <summary>The hair on the display: before the head, and behind it.</summary>
    [Own] public SpriteRenderer displaySpriteRenderer = null!, displayBackRenderer = null!;

    /// <summary>The styles that it offers.</summary>
    [Own] public HairStyleAssetManager hairStyle = null!;

    /// <summary>The colours that it chooses from.</summary>
    public Tint[] hairColors = [];

    /// <summary>The chair under it.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>The puff of smoke in which the hair changes.</summary>
    [Own] public Particles poof = null!;

    /// <summary>Heard with the smoke.</summary>
    [SoundKey] public string? poofSound;

    /// <summary>Heard when it is taken, and at each turn of the display.</summary>
    [SoundKey] public string? pickSound, turnSound;

    Link<Node> pole;
    Vector3 home;
    Vector2 grip;
    int currentDisplayIndex;
    Tint currentColor = Tint.White;
    TimedTask? styling;

    /// <summary>The room is saved, and left, with the new hair.</summary>
    public override bool IsAtRest => base.IsAtRest && styling is not { IsRunning: true };

    Node? ILoosePart.HomeParent => pole;

    float Lowest => HeightOf(min);

    public override void Init()
    {
        id = ID.HAIRMACHINE;
        poof.playing = false;
        currentDisplayIndex = Stage.Random.Next(hairStyle.hairStyles.Count);
        Display(+1);
    }

    /// <summary>To the next style (1) or the one before (-1), in a colour of its own.</summary>
    public void ChangeDisplaySprite(int step)
    {
        iSystem.Audio.PlayOneShot(turnSound);
        Display(step);
    }

    public override void IUpdate()
    {
        // It stays under the finger instead of rising above it.
        if (IsSelected) offset = grip;
        base.IUpdate();
    }

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot(pickSound);

    public override void OnSelected()
    {
        float depth = Position.Z;
        grip = offset;
        base.OnSelected();
        Node.Position = Position.SetZ(depth);
    }

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(Position.SetY(Math.Clamp(position.Y, Lowest, HeightOf(max))));

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId)
        {
            // It follows softly, and a quick pull would else end above the head.
            Position = Position.SetY(point.Y + grip.Y);
            if (Position.Y < Lowest + NearlyDown && chair.ISChild()) styling = Run(Style());
        }
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>Only touched it dips, and so shows which way it goes.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Position.Y > Lowest + Dip)
            Run(Tween(Stage.TickSeconds / DipSeconds, progress => Node.Flourish.Move.Y = -Dip * MathF.Sin(progress * MathF.PI)));
        return true;
    }

    bool ILoosePart.CanMeet(IEntity entity) => false;

    /// <summary>It stays where it is left.</summary>
    void ILoosePart.GoHome() { }

    protected override void Awake()
    {
        base.Awake();
        SetGUID("");
        (pole, home, isWallMount) = (Node.Parent, Node.LocalPosition, true);
    }

    float HeightOf(float way) => pole.Value!.ToWorld(home + Vector3.UnitY * way).Y;

    void Display(int step)
    {
        currentDisplayIndex = hairStyle.hairStyles.InRound(currentDisplayIndex + step);
        currentColor = hairColors.GetRandomElement();
        var style = hairStyle.GetHairStyle(currentDisplayIndex)!;
        (displaySpriteRenderer.sprite, displaySpriteRenderer.tint) = (style.foreHairSprite, currentColor);
        (displayBackRenderer.sprite, displayBackRenderer.tint) = (style.backHairSprite, currentColor);
    }

    /// <summary>Nobody leaves the chair and nobody lifts the hood before it is done.</summary>
    Steps Style()
    {
        Link<CharacterBehaviour> sitter = chair.Node.HeldObjects().OfType<CharacterBehaviour>().FirstOrDefault();
        if (sitter.Value == null) yield break;
        var (style, colour) = (hairStyle.GetHairStyle(currentDisplayIndex), currentColor);
        SetTouchable(sitter, false);
        try
        {
            yield return Wait.Seconds(0.25f);
            poof.Burst(PuffsAtOnce);
            iSystem.Audio.PlayOneShot(poofSound);
            yield return Wait.Seconds(0.25f);
            if (style != null && sitter.Value is { } person)
            {
                person.Node.GetBelow<CharacterHair>(includeInactive: true)?.SetHairStyle(style);
                person.skinData.hairHandler.SetHairColor(colour);
            }
        }
        finally
        {
            SetTouchable(sitter, true);
        }
    }

    void SetTouchable(Link<CharacterBehaviour> sitter, bool isTouchable)
    {
        ToggleAllColliders(isTouchable);
        sitter.Value?.ToggleAllColliders(isTouchable);
    }
}
