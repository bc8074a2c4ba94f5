using Wuvi.Characters.Variants;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// The arm above the x-ray bed. While it is pulled along whoever lies there, their bones pass through the screen. A baby, alone or on
/// somebody's arm, has little ones.
/// </summary>
public sealed class XRayRotator : IOSimple
{
    /// <summary>The rail along which the arm is pulled.</summary>
    [Own] public Collider area = null!;

    /// <summary>The bed below the arm.</summary>
    [Own] public IEBed xraybed = null!;

    /// <summary>When the arm is here, the middle of the bones is too.</summary>
    [Own] public Node reference = null!;

    /// <summary>The bones, which move against the arm.</summary>
    [Own] public Node movement = null!;

    /// <summary>The two kinds of bones.</summary>
    [Own] public Node adultImage = null!, childImage = null!;

    /// <summary>Plays "ON" while it looks, and "OFF".</summary>
    [Own] public Animator? animator;

    /// <summary>What the screen shows otherwise.</summary>
    [Own] public Node screen = null!;

    /// <summary>Heard while it looks.</summary>
    public AudioObject scanSound = new();

    [Own] AudioSource audioS = null!;

    float referencePos => reference.Position.X;

    public override void Init()
    {
        base.Init();
        id = ID.SLEEPING_XRAY;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.BABY_CHARACTER, ID.NEW_BORN_BABY_CHARACTER);
        animator ??= Get<Animator>();
        audioS = Node.Add<AudioSource>();
        ShowBones(false);
    }

    /// <summary>It never leaves its rail.</summary>
    public override void OnSelected() => moveTask?.Stop();

    public override void OnReleased() { }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        PlayPickSound();
        if (!xraybed.IsCharacterPresent()) return this;
        animator?.Play("ON");
        PlaySound();
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        ShowBones(false);
        animator?.Play("OFF");
        StopSound();
        return base.OnPointerUp(point, pointerId);
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        position = area.Bounds.Nearest(position).SetZ(Position.Z);
        float diff = position.X - referencePos;
        movement.Position = movement.Position.SetX(referencePos - diff);
        return base.OnPositionUpdate(position);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        ShowBones(xraybed.IsCharacterPresent());
        return xraybed.IsCharacterPresent();
    }

    /// <summary>Somebody may be taken away under it by another finger.</summary>
    public override bool OnHover(IEntity interactor) => xraybed.IsCharacterPresent();

    public override void OnHoverExit(IEntity interactor) => ShowBones(false);

    public void PlaySound() => scanSound.PlayOn(audioS, iSystem.Audio);

    public void StopSound() => audioS.Stop();

    void ShowBones(bool shown)
    {
        bool isBaby = xraybed.GetCharacter()?.Node.GetBelow<Infant>() != null;
        screen.Show(!shown);
        movement.Show(shown);
        adultImage.Show(shown && !isBaby);
        childImage.Show(shown && isBaby);
    }
}
