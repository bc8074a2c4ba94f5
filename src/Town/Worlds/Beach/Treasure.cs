using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Beach;

/// <summary>A map. Whoever touches it makes the cross appear in the sand.</summary>
public sealed class TreasureMap : IOSimple
{
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        iSystem.Node.GetBelow<IOCross>()?.Show();
        return base.OnPointerDown(point, pointerId);
    }
}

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
            OwnFloor.LetFallWhereFree(thing, [new(hole.Left - aside, hole.Bottom), new(hole.Right + aside, hole.Bottom)]);
        }

        bool IsHidden(IObject thing) =>
            thing is { Parent: null, IsSelected: false } && hidden.Contains(thing.MainCollider.Bounds.Centre);
    }

    static Steps FadeIn(SpriteRenderer picture) => Tween(FadePerTick, progress => picture.tint = picture.tint with { A = progress });
}

/// <summary>A shovel. Held over the cross, it digs up what is there.</summary>
public sealed class Shovel : IOSimple
{
    /// <summary>It never leaves this box.</summary>
    [Own] public Collider areaofmovement = null!;

    /// <summary>Heard while it digs.</summary>
    public AudioObject digSound = new();

    [Own] Animator anim = null!;
    [Own] AudioSource voice = null!;

    public override void Init()
    {
        base.Init();
        id = ID.SHOVEL;
        onReleaseFilter.AddInteractors(ID.CROSS);
        (anim, voice) = (Get<Animator>()!, Node.Add<AudioSource>());
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(areaofmovement.Bounds.Nearest(position));

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOCross { IsReady: true } found) return false;
        found.Dig();
        anim.Play("anim1");
        digSound.PlayOn(voice, iSystem.Audio);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is IOCross { IsReady: true };

    public override void OnHoverExit(IEntity interactor)
    {
        anim.Play("anim0");
        voice.Stop();
    }
}

/// <summary>The bottom of a treasure chest. Nobody stands in there when it is buried.</summary>
public sealed class ChestBottom : IEGroundSurface
{
    public override bool Suits(IObject thing) => !thing.IsCharacter && base.Suits(thing);
}

/// <summary>A chest that only its key opens. A tap shuts it again and gives the key back.</summary>
public sealed class IOTreasureBox : IOAnimatedDoor
{
    const float SecondsToOpen = 0.1f;

    Link<IObject> key;

    public override void Init()
    {
        base.Init();
        id = ID.TREASURE_BOX;
    }

    /// <summary>However it was left, it is shut again: its key is back where it belongs.</summary>
    public override void FromJSON(JsonNode? node) { }

    public override bool Suits(IObject thing) => thing is IOTreasureBoxKey;

    public override bool Accepts(IObject thing) => key.Value == null && CurrentState == 0;

    /// <summary>Shut, it also says no to whatever a child holds against its lid.</summary>
    public override bool SeemsToTake(IObject thing) => CurrentState == 0 && (thing is IOTreasureBoxKey || base.SeemsToTake(thing));

    protected override void Receive(IObject thing)
    {
        key = thing;
        thing.SetParent(this);
        thing.MoveTo(new(0, 0, thing.Node.LocalPosition.Z), isLocal: true);
        thing.Node.Show(false);
        this.After(Wait.Seconds(SecondsToOpen), () => ChangeTo(1));
    }

    /// <summary>Shut, it shows that something is missing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (CurrentState == 0)
        {
            if (key.Value == null) ShowRefusal();
            return true;
        }
        if (!base.OnTap(point, pointerId)) return false;
        GiveKeyBack();
        return true;
    }

    void GiveKeyBack()
    {
        if (key.Value is not { } used) return;
        key = null;
        used.Node.Show(true);
        if (used.AsLoosePart is LoosePart part) part.GoHome();
        else
        {
            used.SetParent(null);
            used.DropTo(Bottom, Position.Z - 1);
        }
    }
}

/// <summary>The key of a treasure chest.</summary>
public sealed class IOTreasureBoxKey : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.TREASURE_BOX_KEY;
        onReleaseFilter.AddInteractors(ID.TREASURE_BOX);
    }
}
