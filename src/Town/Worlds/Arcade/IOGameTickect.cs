namespace Wuvi.Worlds.Arcade;

/// <summary>What a won game prints. An <see cref="IOTicketPlacer"/> gives a present for it.</summary>
public sealed class IOGameTickect : IOSimple
{
    /// <summary>The picture on the ticket.</summary>
    [Own] public SpriteRenderer ticketSprite = null!;

    public override void Init()
    {
        base.Init();
        id = ID.GAMETICKET;
        onReleaseFilter.AddInteractors(ID.TICKETPLACER);
    }
}
