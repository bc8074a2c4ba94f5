using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Liquids;

/// <summary>Presses fruit, and fills the glass in its slot with the juice. A tap pours more of the last one.</summary>
public class IEJuicer : IObject, ILiquidFiller
{
    /// <summary>Where the glass stands; left out, the first place for one beside it.</summary>
    [Own] public IEMugHolder? slot;

    /// <summary>The clip of pressing. The glass begins to fill at its end.</summary>
    public string juicerWithJuice = "juicing";

    /// <summary>The layers that have the juice's colour.</summary>
    [Own] public List<SpriteRenderer> juices = [];

    /// <summary>Heard while it presses.</summary>
    [SoundKey] public string? pressSound;

    [Own] Animator? animator;
    Tint liquidColor;
    TimedTask? juicing;

    public override bool IsAtRest => base.IsAtRest && !IsBusy;

    public override bool SavesItsParts => true;

    public override Aim Aim => Aim.Into;

    bool IsBusy => juicing is { IsRunning: true };

    public override void Init()
    {
        id = ID.JUICER;
        isStatic = true;
        slot ??= Node.Parent!.GetBelow<IEMugHolder>();
        animator = Node.GetBelow<Animator>();
        ShowJuice(default);
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor()
    {
        Log.Info($"liquidColor = {liquidColor}");
        return liquidColor;
    }

    public override bool Suits(IObject thing) => thing is IOEatableAdvanced { Juiceable: true };

    public override bool Accepts(IObject thing) => !IsBusy;

    /// <summary>It says no to all other food.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IFood;

    protected override void Receive(IObject thing)
    {
        var fruit = (IOEatableAdvanced)thing;
        fruit.TryDestroyEatable();
        ShowJuice(fruit.juiceColor);
        Press();
    }

    /// <summary>One that has never had a fruit pours nothing that anybody could see.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsBusy) Press();
        return true;
    }

    /// <summary>Pours: nobody gets at the glass for so long, and then it fills.</summary>
    public Steps SetSlotStatic(float seconds) => slot!.PourAfter(seconds);

    [Saved("juice")]
    Tint Juice
    {
        get => liquidColor;
        set => ShowJuice(value);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        if (slot!.Node.IsWithin(Node) && slot.IsOccupied()) node["children"] = slot.Node.HeldObjects().ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (slot!.GetISystem() == null) slot.SetISystem();
        foreach (var item in node.Items("children")) iSystem.RestoreHeld(item, slot.PutBack);
    }

    void Press()
    {
        animator!.Restart(juicerWithJuice);
        iSystem.Audio.PlayOneShot(pressSound);
        Pour(animator.Length);
    }

    void Pour(float seconds) => juicing = Run(SetSlotStatic(seconds));

    void ShowJuice(Tint colour)
    {
        liquidColor = colour;
        foreach (var part in juices) part.tint = colour;
    }
}
