namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A sheet for the whole face. Tapped, thrown away or left behind on a shelf, it is back in its packet.</summary>
public sealed class IOFaceSheet : MaskWear
{
    Packaging Packaging => Get<Packaging>()!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsWorn) Packaging.Turn();
        return !IsWorn;
    }

    public override bool OnDump()
    {
        SetParent(null);
        Packaging.TurnAt(StartPosition);
        return true;
    }

    public override bool OnBackButton()
    {
        if (Parent != null && !IsWorn) Packaging.TurnAt(Position);
        return false;
    }
}
