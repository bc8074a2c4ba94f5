using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Bakery;

/// <summary>
/// A bottle that never runs dry. Held over the dough bowl it leans and pours once. Its clips are "anim0", at rest, and "anim1", pouring.
/// </summary>
public sealed class IODoughIngredients : IOSimple
{
    const float LeaningPerTick = 6, AboveBowl = 0.35f, Leaning = 110;

    /// <summary>What is in it.</summary>
    public Ingredients ingredient = Ingredients.None;

    /// <summary>Lets it pour; left out, its own.</summary>
    [Own, SetByCode] public Animator animator = null!;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? handlingSound;

    /// <summary>The layer that leans, with all that hangs under it.</summary>
    [Own] public Node picture = null!;

    /// <summary>What falls from its neck.</summary>
    [Own] public Particles? stream;

    [Own] AudioSource audioSource = null!;
    Link<IODoughBowl> instance;
    bool isHovering, isAnimPlaying;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>()!;
        id = ID.DOUGHINGREDIENTS;
        onReleaseFilter.AddInteractors(ID.DOUGHBOWL);
        audioSource = Node.Add<AudioSource>();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        instance = interactor as IODoughBowl;
        return isHovering = instance.Value != null;
    }

    public override bool OnHover(IEntity interactor)
    {
        Log.Info($"{Name} ONHOVER {interactor.Name}");
        return isHovering = interactor is IODoughBowl;
    }

    public override void OnHoverExit(IEntity interactor) => isHovering = false;

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) isHovering = false;
        return base.OnPointerUp(point, pointerId);
    }

    public override void IUpdate()
    {
        var bowl = isHovering ? instance.Value : null;
        if (bowl == null)
        {
            if (isAnimPlaying) audioSource.Stop();
            isAnimPlaying = false;
            animator.Play("anim0");
        }
        else
        {
            // Begun again only when it has ended, or it would cut every other sound.
            if (!audioSource.IsPlaying) iSystem.Audio.PlayOn(audioSource, handlingSound, endlessly: false);
            if (!isAnimPlaying)
            {
                animator.Play("anim1");
                bowl.Run(bowl.IngredientsEntry(this));
                isAnimPlaying = true;
            }
        }
        picture.LeanTowards(bowl == null ? 0 : Leaning, LeaningPerTick);
        picture.GuideNeck(stream, bowl == null ? null : new Vector2(bowl.MainCollider.Bounds.Centre.X, bowl.Top + AboveBowl));
        base.IUpdate();
    }

    /// <summary>The bowl wants it.</summary>
    public void Beckon() => Squash(-5);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-3);
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if ((animator ?? Get<Animator>()) is not { } player)
            check.Mistake(nameof(animator), "nothing shows how it pours: give it \"clips\"");
        else check.NeedsClip(nameof(animator), player, "anim0", "anim1");
    }
}
