using Wuvi.Palette;

namespace Wuvi.Characters.Animals;

/// <summary>What big animals and pets share: they dangle when carried, settle when they land, and call when tapped.</summary>
public abstract class Animal : PaletteObject
{
    /// <summary>The clip of one that just stands there.</summary>
    public const string Rest = "Idle";

    const string Lifted = "lifted", Landed = "landed", Begging = "beg";
    const float LeastCarrying = 0.02f, BeforeFeet = 0.1f, SecondsOfBegging = 0.1f;

    /// <summary>Its call, heard when it is tapped.</summary>
    [SoundKey] public string animalSound = "";

    double begsUntil;

    public Animator animator => Get<Animator>()!;

    [field: Own]
    public List<FourLeggedPart> parts { get; private set; } = [];

    /// <summary>The clip for when nothing else is going on.</summary>
    protected virtual string Pose => Rest;

    bool IsIdle => animator.CurrentClip is Rest or Landed or Begging or PetBehaviour.Nap;

    public override void Init()
    {
        onReleaseFilter.AddInteractors(ID.CHARACTER_PALETTE, ID.WALL, ID.GROUND, ID.BOUNDARIES, ID.COUNTER_SURFACE, ID.GAP);
        parts = Node.GetAllBelow<FourLeggedPart>(includeInactive: true);
        animator.Play(Rest);
    }

    public override void OnRegistered()
    {
        base.OnRegistered();
        foreach (var part in parts) part.ReInitialize(this);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (animator.CurrentClip == Lifted && !IsSelected && !IsMoving) animator.Play(Landed);
        else if (IsIdle && IsSelected && dragVector.Length() > LeastCarrying) animator.Play(Lifted);
        else if (IsIdle && animator.CurrentClip != Landed) animator.Play(Stage.Time < begsUntil ? Begging : Pose);
    }

    /// <summary>Opens its mouth for a moment, unless it is busy.</summary>
    public void Beg() => begsUntil = Stage.Time + SecondsOfBegging;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!iSystem.IsPlayMode || inPalette) return false;
        animator.Restart("call");
        PlaySound(animalSound);
        return true;
    }

    /// <summary>Only its mouth and its back take things. What is meant for a pit or a maze, which share its kinds, is not its.</summary>
    public override bool Accepts(IObject thing) => false;

    /// <summary>
    /// What is dropped on it lands before its feet. One that is itself off the floor has nowhere to send it. What only its tail is before
    /// may be meant for somebody behind it.
    /// </summary>
    public override bool Obstructs(IObject interactee)
    {
        var ground = OwnFloor;
        float middle = interactee.MainCollider.Bounds.Centre.X;
        bool isBeside = interactee.IsCarried && (middle < Left || middle > Right);
        bool letsPass = inPalette || isBeside || Parent != null || !ground.Bears(this) || interactee.ReachesBelow(Bottom)
            || interactee.IsGrownCharacter;
        return !letsPass;
    }

    protected override void SendAway(IObject thing) => OwnFloor.LetFall(thing, Bottom - BeforeFeet);

    public override void PlayPickSound() => PlaySound("character pick up");

    public override void PlayGroundHitSound() => PlaySound("character drop");
}
