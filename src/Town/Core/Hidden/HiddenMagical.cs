namespace Wuvi.Core.Hidden;

/// <summary>A door or lid that lets a butterfly out for as long as it is open, also when the child comes back.</summary>
public sealed class HiddenMagical : IOAnimatedDoor
{
    /// <summary>It flies by its clip "anim1".</summary>
    [Own] public Node butterfly = null!;

    protected override void ShowState()
    {
        base.ShowState();
        butterfly.Show(currentState == 1);
        if (currentState == 1) butterfly.Get<Animator>()?.Restart("anim1");
    }
}
