using Wuvi.Characters;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// The probe of a sonograph. Over a pregnant woman its screen shows her baby, and over anybody else what they had for lunch.
/// </summary>
public sealed class SonographMachine : IObject
{
    /// <summary>What the screen shows while it looks at nobody.</summary>
    [Own] public Node idleState = null!;

    /// <summary>What it shows of the two kinds of bellies.</summary>
    [Own] public Node pregnantState = null!, normalState = null!;

    /// <summary>The probe never leaves this box.</summary>
    [Own] public Collider movingArea = null!;

    /// <summary>Heard when it finds a baby, and when it finds none.</summary>
    [SoundKey] public string? babySound, lunchSound;

    Link<CharacterBehaviour> character;
    bool isHovering, isSet;

    public override void Init()
    {
        id = ID.SONOGRAPH;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        Show(idleState);
    }

    /// <summary>The screen keeps its last picture until the probe is taken up again.</summary>
    public override void IUpdate()
    {
        if (IsCarried && !isHovering)
        {
            (character, isSet) = (null, false);
            Show(idleState);
        }
        else if (IsCarried && !isSet && character.Value is { } patient)
        {
            isSet = true;
            SetState(patient.isPregnant);
        }
        base.IUpdate();
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(movingArea.Bounds.Nearest(position));

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) isHovering = false;
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>Straight from one person to the next there is a new picture, too.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        isHovering = interactor is CharacterBehaviour { id: ID.CHARACTER };
        if (isHovering && character.Value != interactor) (character, isSet) = ((CharacterBehaviour)interactor, false);
        return isHovering;
    }

    public override bool OnHover(IEntity interactor) => isHovering = interactor is CharacterBehaviour { id: ID.CHARACTER };

    public override void OnHoverExit(IEntity interactor) => isHovering = false;

    public void SetState(bool isPregnant)
    {
        Show(isPregnant ? pregnantState : normalState);
        iSystem.Audio.PlayOneShot(isPregnant ? babySound : lunchSound);
    }

    void Show(Node picture)
    {
        foreach (var each in new[] { idleState, pregnantState, normalState }) each.Show(each == picture);
    }
}
