namespace Wuvi.Kit.HidingPlaces;

/// <summary>A box whose contents are not there at all until its opening clip calls <see cref="Enable"/>.</summary>
public class HiddenBox : IOAnimatedDoor
{
    const float SecondsToSettle = 0.5f;

    /// <summary>The parts that hide, each with all that lies in it.</summary>
    [Own] public List<Node> obj = [];

    public override void Init()
    {
        base.Init();
        this.Invoke(HideUnlessOpen, SecondsToSettle);
    }

    public void Enable()
    {
        foreach (var hidden in obj) hidden.SetActive(true);
    }

    /// <summary>One that was left open is found open, with its contents.</summary>
    void HideUnlessOpen()
    {
        if (currentState != 0) return;
        foreach (var hidden in obj) hidden.SetActive(false);
    }
}
