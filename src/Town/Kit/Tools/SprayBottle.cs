using Wuvi.Kit.Toys;

namespace Wuvi.Kit.Tools;

/// <summary>A can of paint. Held over a car it sprays, and half a second later the car has its colour.</summary>
public sealed class SprayBottle : IOSimple
{
    const float BeforePainting = 0.5f;

    /// <summary>Sprays in the clip "anim1" and rests in "anim0"; left out, its own.</summary>
    [Own] public Animator? anim;

    /// <summary>The colour of its cloud.</summary>
    public Tint spraycolor = Tint.White;

    /// <summary>The cloud that it sprays.</summary>
    [Own] public SpriteRenderer sprayColor_Sprite = null!;

    /// <summary>Which of a car's pictures it paints, counted from 0.</summary>
    public int colornumber;

    /// <summary>Heard while it sprays.</summary>
    [SoundKey] public string? spraySound;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.APPLYCOLOR);
        anim ??= Get<Animator>();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CarColoring car) return false;
        sprayColor_Sprite.tint = spraycolor;
        anim?.Play("anim1");
        iSystem.Audio.PlayOn(Node.GetOrAddComponent<AudioSource>(), spraySound, endlessly: true);
        // Even if the can is gone by then.
        car.After(Wait.Seconds(BeforePainting), () => car.Paint(colornumber));
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is CarColoring;

    public override void OnHoverExit(IEntity interactor)
    {
        anim?.Play("anim0");
        sprayColor_Sprite.tint = Tint.White;
        Get<AudioSource>()?.Stop();
    }
}
