namespace Wuvi.Kit.HidingPlaces;

/// <summary>A cupboard with beds in it: out in state 0, folded away in state 1. It does not fold while anybody lies in one.</summary>
public class IOBedStorage : IOAnimatedDoor
{
    /// <summary>The beds that fold into the cupboard.</summary>
    [Own] public List<IEBed> bed = [];

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState == 0 && bed.Exists(one => one.IsCharacterPresent()))
        {
            ShowRefusal();
            return true;
        }
        base.OnTap(point, pointerId);
        ShowBeds();
        return true;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        ShowBeds();
    }

    void ShowBeds()
    {
        foreach (var one in bed) one.Node.SetActive(currentState == 0);
    }
}
