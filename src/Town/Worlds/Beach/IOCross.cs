namespace Wuvi.Worlds.Beach;

/// <summary>A cross in the sand, and what is buried under it. Each visit finds it buried again, with all that was put into it.</summary>
public sealed class IOCross : IOTapTarget, IStartsAnew
{
    const float SecondsToDig = 3, FadePerTick = 0.01f, SecondsBeforeRise = 0.5f, RisePerTick = Stage.TickSeconds * 0.5f, Buried = 2.3f;

    /// <summary>The cross itself.</summary>
    [Own] public SpriteRenderer sprite = null!;

    /// <summary>The hole that is dug.</summary>
    [Own] public SpriteRenderer hiddenarea = null!;

    /// <summary>What rises from it, and where to.</summary>
    [Own] public Node treasurebox = null!, endpos = null!;

    /// <summary>Heard when the cross appears, and when the treasure does.</summary>
    [SoundKey] public string? crossSound, treasureSound;

    TimedTask? work;

    /// <summary>The cross is there, and can be dug up.</summary>
    public bool IsReady { get; private set; }

    public bool IsDug { get; private set; }

    public override void Init()
    {
        (id, isStatic) = (ID.CROSS, true);
        sprite.tint = sprite.tint with { A = 0 };
        hiddenarea.tint = hiddenarea.tint with { A = 0 };
        treasurebox.LocalPosition -= Buried * Vector3.UnitY;
        treasurebox.Show(false);
    }

    /// <summary>Once in each visit.</summary>
    public void Show()
    {
        if (IsReady || IsDug || work is { IsRunning: true }) return;
        iSystem.Audio.PlayOneShot(crossSound);
        work = Run(Appear());
    }

    /// <summary>A moment with the shovel is enough: a while later it is dug up.</summary>
    public void Dig()
    {
        if (!IsReady || IsDug) return;
        IsDug = true;
        work = Run(Uncover());
    }

    Steps Appear()
    {
        yield return Wait.For(FadeIn(sprite));
        IsReady = true;
    }

    Steps Uncover()
    {
        yield return Wait.Seconds(SecondsToDig);
        IsReady = false;
        sprite.tint = sprite.tint with { A = 0 };
        yield return Wait.For(FadeIn(hiddenarea));
        yield return Wait.Seconds(SecondsBeforeRise);
        iSystem.Audio.PlayOneShot(treasureSound);
        MakeWay();
        treasurebox.Show(true);
        var (from, to) = (treasurebox.LocalPosition, endpos.LocalPosition);
        yield return Wait.For(Tween(RisePerTick, progress => treasurebox.LocalPosition = Vector3.Lerp(from, to.SetZ(from.Z), progress)));
    }

    /// <summary>Whatever has been left on the cross would be hidden behind the treasure.</summary>
    void MakeWay()
    {
        var hole = hiddenarea.Bounds;
        var hidden = new Bounds(hole.Min, hole.Max + 1.2f * Vector2.UnitY);
        foreach (var thing in iSystem.Things.FindAll(IsHidden))
        {
            float aside = thing.Width / 2;
            OwnFloor.LetFall(thing, [new(hole.Left - aside, hole.Bottom), new(hole.Right + aside, hole.Bottom)]);
        }

        bool IsHidden(IObject thing) =>
            thing is { Parent: null, IsSelected: false } && hidden.Contains(thing.MainCollider.Bounds.Centre);
    }

    static Steps FadeIn(SpriteRenderer picture) => Tween(FadePerTick, progress => picture.tint = picture.tint with { A = progress });
}
