namespace Wuvi.Kit.Painting;

/// <summary>Wipes its board while it is drawn over it. What fingers draw meanwhile keeps its colour.</summary>
public sealed class Duster : BoardTool
{
    const int FeltWidth = 35;
    const float HopHeight = 0.35f;

    /// <summary>It hops, for it wants to be taken over the board.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.LocalPosition = HomePlace + HopHeight * Vector3.UnitY;
        Squash(-3);
        GoHome();
        return true;
    }

    protected override void Work(Vector2 point, int pointerId) => Board.Drawing(point, pointerId, Board.Reset_Colour, FeltWidth);
}
