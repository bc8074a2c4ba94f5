namespace Wuvi.Kit.Bath;

/// <summary>A seat that flushes: when a tissue is dropped into it, and when its sitter gets up.</summary>
public class IOToilet : IOChair
{
    public const string DefaultFlushSound = "toilet flush";

    /// <summary>The flush mechanism: it plays "PlayFlush" for a tissue and "anim0" when a sitter leaves.</summary>
    [Own] public Animator? animator1;

    /// <summary>Heard at every flush.</summary>
    [SoundKey] public string? flushSound = DefaultFlushSound;

    public override bool Suits(IObject thing) => thing is IFlushable || base.Suits(thing);

    public override bool Accepts(IObject thing) => thing is IFlushable ? !ISChild() && !thing.IsComingBack : base.Accepts(thing);

    protected override void Receive(IObject thing)
    {
        if (thing is IFlushable)
        {
            thing.OnDump();
            Flush("PlayFlush");
        }
        else base.Receive(thing);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (!ISChild()) animator?.Play("anim1");
        return isStatic ? null : base.OnPointerDown(point, pointerId);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        Flush("anim0");
    }

    protected void Flush(string clip)
    {
        iSystem.Audio.PlayOneShot(flushSound);
        animator1?.Restart(clip);
    }
}
