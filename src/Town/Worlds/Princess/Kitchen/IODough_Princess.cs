using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Princess.Kitchen;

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
