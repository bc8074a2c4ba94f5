namespace Wuvi.Kit.HidingPlaces;

/// <summary>
/// A stone with a number: somewhere a skull of stone has a socket for it. Tapped, it plays its clip "tapped", if it has that.
/// </summary>
public sealed class IOStone : IOSimple, IAnswersKnocks
{
    /// <summary>The number of the socket that it fits.</summary>
    public int stonenumber;

    public override void Init()
    {
        base.Init();
        id = ID.STONE;
        onReleaseFilter.AddInteractors(ID.SKULL);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        AnswerKnock();
        return true;
    }

    public void AnswerKnock() => Get<Animator>()?.RestartIfItHas("tapped");
}
