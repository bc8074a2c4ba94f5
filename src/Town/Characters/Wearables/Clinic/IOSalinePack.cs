namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A bag for the drip stand. It is full again whenever its scene is entered.</summary>
public sealed class IOSalinePack : IOSimple, IStartsAnew
{
    const float Dregs = 0.12f, SharePerStep = 0.3f * Stage.TickSeconds;

    /// <summary>How much of the liquid's sprite shows when the bag is full, and when it is empty.</summary>
    public float starts = 1, ends;

    /// <summary>The liquid in it.</summary>
    [Own] public SpriteRenderer saline = null!;

    /// <summary>The point that meets the stand's hook.</summary>
    [Place] public Vector2 hangingPoint;

    public bool HasLiquid => saline.fill >= ends + Dregs;

    public override void Init()
    {
        base.Init();
        id = ID.SALINEPACK;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors([.. IFilter.Everyday, ID.LUGGAGECARRIER, ID.SALINESTAND]);
        saline.fill = starts;
    }

    public Steps DecrasingLiquid()
    {
        for (; HasLiquid; saline.fill = float.Lerp(saline.fill, ends, SharePerStep)) yield return Wait.Seconds(0.1f);
    }
}
