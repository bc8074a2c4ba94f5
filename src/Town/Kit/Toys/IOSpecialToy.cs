namespace Wuvi.Kit.Toys;

/// <summary>A toy that fits one outline. Once it is there, no finger gets it off again.</summary>
public sealed class IOSpecialToy : IOSimple
{
    /// <summary>The number of the outline that the toy fits.</summary>
    public int toy_number;

    public override bool IsLoose => true;

    public override void Init()
    {
        base.Init();
        id = ID.SPECIAL_TOY;
        onReleaseFilter.AddInteractors(ID.BASKET, ID.TOY_ANIM);
    }
}
