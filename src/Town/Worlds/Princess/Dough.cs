using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Princess;

/// <summary>A tool that does something once it has been moved over the edges of its target for long enough.</summary>
public class IOHoverObject_Princess : IOSObject_Princess
{
    /// <summary>Nearer to its target's middle than this part of that one's width and height, a tick does not count.</summary>
    const float Middle = 0.2f;

    /// <summary>For how many ticks it must be moved over the edges.</summary>
    public int totalCount;

    int interactorInstanceID;

    /// <summary>Ticks over the edges of the one that it is held over.</summary>
    public int count { get; set; }

    public override void OnSelected()
    {
        base.OnSelected();
        count = 0;
    }

    /// <summary>One tick over that target. Its middle does not count, so holding still does nothing.</summary>
    public virtual void OnHoverInteractee(IEntity entity, int instanceId)
    {
        if (instanceId != interactorInstanceID) (count, interactorInstanceID) = (0, instanceId);
        var way = (MainCollider.Bounds.Centre - entity.MainCollider.Bounds.Centre) / entity.MainCollider.Bounds.Size;
        if (Math.Max(Math.Abs(way.X), Math.Abs(way.Y)) < Middle) return;
        count++;
        if (count < totalCount) return;
        count = 0;
        OnHoverThisInteractee(entity);
    }

    /// <summary>What it does once it has been moved over the edges for long enough.</summary>
    public virtual void OnHoverThisInteractee(IEntity entity) { }
}

/// <summary>The rolling pin.</summary>
public class IORoller_Princess : IOHoverObject_Princess
{
    const int Usual = 7;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.DOUGH);
        if (totalCount == 0) totalCount = Usual;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IODough_Princess dough) return base.OnHoverEnter(interactor);
        PlaySound("dough-rolls");
        Roll(dough);
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is IODough_Princess dough) Roll(dough);
        return base.OnHover(interactor);
    }

    public override void OnHoverThisInteractee(IEntity entity) => (entity as IODough_Princess)?.OnRollerHover(this);

    void Roll(IODough_Princess dough)
    {
        OnHoverInteractee(dough, dough.GetInstanceID());
        dough.Flatten((float)count / totalCount);
    }
}

/// <summary>A ball of dough, which the rolling pin makes flat.</summary>
public class IODough_Princess : IOSObject_Princess, IHasNeeds
{
    const float FadingSeconds = 0.4f;

    /// <summary>What is left of it.</summary>
    public Template? plainDough;

    TimedTask? fading;

    public override void Init()
    {
        base.Init();
        id = ID.DOUGH;
    }

    public void AddTo(Needs needs) => needs.AddByGuid(IOFoodObject_Princess.Poof);

    /// <summary>How far it is rolled out already, from 0 to 1.</summary>
    public void Flatten(float part) => spriteRenderer!.Node.Flourish.Stretch = new(1 + 0.3f * part, 1 - 0.35f * part);

    /// <summary>It is flat.</summary>
    public void OnRollerHover(IORoller_Princess roller)
    {
        if (plainDough == null || fading is { IsRunning: true }) return;
        roller.count = 0;
        fading = Run(FadeOut());
    }

    /// <summary>The flat one, where this one lies.</summary>
    public void CreatePlainDough()
    {
        var (holder, foot) = (Parent, Bottom);
        var flat = this.ProduceFreshFood(plainDough!, Position);
        SetParent(null);
        flat.TakePlace(holder, foot);
        flat.Squash(-2.5f);
    }

    Steps FadeOut()
    {
        IOFoodObject_Princess.CreatePS(this, IOFoodObject_Princess.Poof);
        TouchCollider.Enabled = false;
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / FadingSeconds, progress => Node.Flourish.Alpha = 1 - progress));
        }
        finally
        {
            (TouchCollider.Enabled, Node.Flourish.Alpha) = (true, 1);
            Flatten(0);
        }
        CreatePlainDough();
        UseUp();
    }
}
