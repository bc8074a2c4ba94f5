namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A dish on the menu.</summary>
public sealed class IOSelectedFood : IOSimpleTap, IStartsAnew
{
    /// <summary>The order that it is chosen for.</summary>
    [Own] public IOSpawnFood? spawnFood;

    /// <summary>The dish that is brought when it is ordered.</summary>
    public Template? dish;

    /// <summary>Its number on the menu, from 0.</summary>
    public int tileNo;

    /// <summary>Its look while it is chosen, and while it is not.</summary>
    [Own] public Node selected = null!, unSelected = null!;

    public override void Init()
    {
        base.Init();
        id = ID.FOOD;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (spawnFood == null || dish == null) return false;
        spawnFood.dish = dish;
        spawnFood.ActivateSelectedTile(tileNo);
        Squash(-2);
        return true;
    }

    public void SetSelectedStatus(bool isSelected)
    {
        selected.Show(isSelected);
        unSelected.Show(!isSelected);
    }
}
