namespace Wuvi.Worlds.Hotel.Lobby;

/// <summary>A flavour on the panel of a <see cref="SoftyMiniGame"/>.</summary>
public sealed class Softy : IOSimple
{
    /// <summary>The cone that it gives.</summary>
    public Template softy = null!;

    /// <summary>The machine; left out, the one that it is a part of.</summary>
    public Link<SoftyMiniGame> parentObj;

    /// <summary>The colours of the ice cream that it stands for.</summary>
    public Tint flavour1, flavour2;

    public override void Init()
    {
        base.Init();
        isStatic = true;
        if (parentObj.Value == null) parentObj = Node.GetAbove<SoftyMiniGame>();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        if (parentObj.Value is not { } machine) return true;
        if (machine.isSoftyExist) machine.PointOutSofty();
        else machine.Run(machine.SpawnSofty(softy, flavour1, flavour2));
        return true;
    }
}
