namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A bag for the drip stand. It is full again whenever its scene is entered.</summary>
public sealed class IOSalinePack : IOSimple, IStartsAnew
{
    const float Dregs = 0.12f, SharePerStep = 0.3f * Stage.TickSeconds;

    /// <summary>The liquid in it.</summary>
    [Own] public SpriteRenderer saline = null!;

    /// <summary>The point that meets the stand's hook.</summary>
    [Place] public Vector2 hangingPoint;

    public bool HasLiquid => saline.fill > Dregs;

    public override void Init()
    {
        base.Init();
        id = ID.SALINEPACK;
        onReleaseFilter.AddInteractors(ID.SALINESTAND);
    }

    public Steps DecrasingLiquid()
    {
        for (; HasLiquid; saline.fill *= 1 - SharePerStep) yield return Wait.Seconds(0.1f);
    }
}
