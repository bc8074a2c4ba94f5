using Wuvi.Kit.Bath;
using Wuvi.Kit.Clothing;

namespace Wuvi.Worlds.Monsters.Den;

/// <summary>
/// A towel that unfolds in the hand and wherever it hangs. It gets dirty, and a wash gets it clean. Towels that pile up are the other
/// IOTowel, in Kit/Stacks.
/// </summary>
public sealed class IOTowel : IOSimple, ILaundry, IKeepsItsState
{
    /// <summary>Its two looks, each with its own box.</summary>
    [Own] public Node open = null!, close = null!;

    /// <summary>The dirt on both looks.</summary>
    [Own] public List<Node> stains = [];

    /// <summary>Whether it begins clean.</summary>
    public bool isClean;

    [Own] Shape closedArea = null!;

    public override void Init()
    {
        base.Init();
        id = ID.TOWEL;
        onReleaseFilter.AddInteractors(
            ID.HOLDING_ROD, ID.CHARACTER, ID.CHARACTER_MOUTH, ID.CHARACTER_HAND, ID.WASHING_MACHINE, ID.IECLOTHS_HOLDER,
            SlimePuddle.Kind);
        closedArea = MainCollider.shape;
        Show(unfolded: Parent is IOHoldingRod or IEClothsHolder { hangs: true });
        ShowStains();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        var taker = base.OnPointerDown(point, pointerId);
        if (taker == this) OpenTowel();
        return taker;
    }

    /// <summary>It lands folded, also where it was only tapped.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) CloseTowel();
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>Somebody takes it with a hand, and not with the whole body.</summary>
    public override bool GoesTo(IEntity holder) => holder.id != ID.CHARACTER && base.GoesTo(holder);

    /// <summary>It hangs down to its full length, and lies folded anywhere else.</summary>
    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        base.SetParent(newParent, parentTransform);
        Show(unfolded: newParent is IOHoldingRod or IEClothsHolder { hangs: true });
    }

    public void OpenTowel() => this.ShowLook(open, inPlaceOf: close, closedArea);

    public void CloseTowel() => this.ShowLook(close, inPlaceOf: open, closedArea);

    public void GetClean() => SetClean(true);

    public void GetDirty() => SetClean(false);

    [Saved("clean")]
    bool IsClean
    {
        get => isClean;
        set => SetClean(value);
    }

    void SetClean(bool clean)
    {
        isClean = clean;
        ShowStains();
    }

    void ShowStains()
    {
        foreach (var stain in stains) stain.Show(!isClean);
    }

    void Show(bool unfolded)
    {
        if (unfolded) OpenTowel();
        else CloseTowel();
    }
}
