using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>Food for the grill. Some seconds after it was laid on, it has its grilled look and is off the fire.</summary>
public sealed class GrillFood_GS : CookableFood
{
    /// <summary>How long it takes, in seconds.</summary>
    public float timer = 3;

    Link<Cooking_Gs> cookingPot;
    TimedTask? grilling;

    public override bool IsAtRest => base.IsAtRest && cookingPot.Value == null;

    public override void IUpdate()
    {
        base.IUpdate();
        var grill = Parent as Cooking_Gs;
        if (grill == cookingPot.Value) return;
        cookingPot = grill;
        grilling?.Stop();
        if (grill != null) grilling = Run(Detach());
    }

    /// <summary>It turns brown before the child's eyes.</summary>
    Steps Detach()
    {
        try
        {
            for (float left = timer; left > 0; left -= Stage.TickSeconds)
            {
                if (!IsCooked) ShowGrilled(1 - left / timer);
                yield return Wait.Frame;
            }
            IsCooked = true;
        }
        finally
        {
            ShowGrilled(0);
        }
        cookingPot.Value?.TakeOff(this);
    }

    void ShowGrilled(float part)
    {
        if (cooked == null || IsDestroyed) return;
        cooked.Node.Visible = part > 0;
        cooked.tint = cooked.tint with { A = part > 0 ? part : 1 };
    }

    protected override void Check(SettingsCheck check)
    {
        if (cooked == null) check.Mistake(nameof(cooked), "name the layer with its grilled look");
    }
}
