using Wuvi.Kit.Machines;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>An egg that breaks at the first tap, with a toy in it. The next visit finds it whole.</summary>
public sealed class SecretToy : IOTapTarget, IStartsAnew
{
    const float RollStep = 0.5f * Stage.TickSeconds, SecondRollStep = 0.55f * Stage.TickSeconds;

    /// <summary>The toys, one of which is in it.</summary>
    public List<Template> toys = [];

    /// <summary>Where the toy shows up.</summary>
    [Own] public OutputSlot positionoftoy = null!;

    /// <summary>The shell's pictures. The first is there from the beginning and stays when the toy has been taken.</summary>
    [Own] public List<Node> brokenegg_sprite = [];

    /// <summary>Where it rolls to when the scene begins, and once more when the toy has been taken; left out, it stays.</summary>
    public Link<Node> position;

    /// <summary>Heard as it breaks.</summary>
    [SoundKey] public string? breakingsound;

    /// <summary>Seconds from the tap to the toy.</summary>
    public float waitTime = 1;

    Vector3 initpos;
    bool isUsed;

    Animator Animator => Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        brokenegg_sprite.ShowOnly(0);
        initpos = Position;
        Roll(RollStep);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isUsed || !positionoftoy.TryStart(Instantiatetoy())) return false;
        isUsed = true;
        iSystem.Audio.PlayOneShot(breakingsound);
        return true;
    }

    /// <summary>A toy that was left in it is found there.</summary>
    public override void OnChildAttached(IEntity child)
    {
        if (!iSystem.IsRestoring) return;
        isUsed = true;
        Animator.PlayToEnd("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject toy) this.HopOutIfOnlyTapped(toy);
        TouchCollider.Enabled = false;
        if (brokenegg_sprite.Count == 0) return;
        brokenegg_sprite[0].Show(true);
        if (position.Value == null) return;
        Position = initpos;
        Roll(SecondRollStep);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (toys.Count == 0) check.Mistake(nameof(toys), "there is nothing in it: name at least one toy");
        if (Get<Animator>() is { } animator) check.NeedsClip(nameof(toys), animator, "anim1");
        else check.Mistake(nameof(toys), "nothing shows it breaking: give it \"clips\" with an \"anim1\"");
    }

    void Roll(float step)
    {
        if (position.Value is { } goal) MoveTo(goal.Position, new LerpFunction(Easing.Linear, step));
    }

    Steps Instantiatetoy()
    {
        Animator.Play("anim1");
        yield return Wait.Seconds(waitTime);
        positionoftoy.Give(toys.GetRandomElement());
    }
}
