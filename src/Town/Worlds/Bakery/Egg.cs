using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Bakery;

/// <summary>A raw egg. It breaks when it falls to the floor, but not on a table; dough takes it, and so does a pan.</summary>
public sealed class Egg : IOEatableItem
{
    const float SecondsBroken = 3;

    /// <summary>Breaks with the clip "anim1"; left out, its own.</summary>
    [Own, SetByCode] public Animator animator = null!;

    /// <summary>Heard when it breaks.</summary>
    [SoundKey] public string? crackSound;

    bool isBroken;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>()!;
        onReleaseFilter.AddInteractors(ID.DOUGHBOWL);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isBroken ? null : base.OnPointerDown(point, pointerId);

    /// <summary>The wall lets it fall, perhaps onto a table: only what comes to the floor itself breaks.</summary>
    protected override void OnTakenBy(IEntity holder)
    {
        base.OnTakenBy(holder);
        bool hasFallen = holder is IEWall or IEMainGround && Parent is null or IEMainGround;
        if (hasFallen && !iSystem.IsRestoring && !IsComingBack && !isBroken) Run(EggCrack());
    }

    public Steps EggCrack()
    {
        isBroken = true;
        try
        {
            while (IsMoving) yield return Wait.Frame;
            animator.Play("anim1");
            iSystem.Audio.PlayOneShot(crackSound);
            yield return Wait.Seconds(SecondsBroken);
        }
        finally
        {
            isBroken = false;
        }
        animator.Play("anim0");
        TryDestroyEatable();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if ((animator ?? Get<Animator>()) is not { } player)
            check.Mistake(nameof(animator), "nothing shows how it breaks: give it \"clips\"");
        else check.NeedsClip(nameof(animator), player, "anim1");
    }
}
