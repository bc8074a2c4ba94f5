namespace Wuvi.Kit.Holders;

/// <summary>A holder for pens and whatever else fits.</summary>
public class IOHolder : IOBasket
{
    public override void Init()
    {
        base.Init();
        id = ID.HOLDER;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var pen in Child.OfType<IOPen>()) pen.LocalRotation = pen.toRotate;
    }
}
