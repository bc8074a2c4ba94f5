using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Beach;

/// <summary>The panel in which a boat is mended with the hammer first, and painted then.</summary>
public sealed class IOBoatMinigame : IObject, IStartsAnew
{
    /// <summary>The hammer, which is there until every crack is mended.</summary>
    [Own] public IOBoatHammer hammer = null!;

    /// <summary>The bottles of paint, which come when the hammer goes.</summary>
    [Own] public List<IOGameColorBottle> bottles = [];

    /// <summary>The boat in it.</summary>
    [Own] public IORepairBoat boat = null!;

    bool showsPaints;

    public GamePanel Panel => Get<GamePanel>()!;

    public override void Init() => (id, isStatic) = (ID.BOAT_MINIGAME, true);

    /// <summary>All cracks are back, and only the hammer is there.</summary>
    public void StartGame()
    {
        boat.ResetGame();
        ShowTools();
    }

    public override void IUpdate()
    {
        if (boat.isRepaired != showsPaints) ShowTools();
        base.IUpdate();
    }

    void ShowTools()
    {
        showsPaints = boat.isRepaired;
        hammer.Node.Show(!showsPaints);
        foreach (var bottle in bottles) bottle.Node.Show(showsPaints);
    }
}
