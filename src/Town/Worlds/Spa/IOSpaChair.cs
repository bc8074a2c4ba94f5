namespace Wuvi.Worlds.Spa;

/// <summary>A seat with its feet in a basin, whose little fish nibble at whoever sits there.</summary>
public sealed class IOSpaChair : IOChair
{
    /// <summary>The fish: they nibble in the clip "anim1" and swim about in "anim0".</summary>
    [Own] public Animator fish = null!;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!base.OnHandleInteractee(interactee)) return false;
        if (interactee.IsCharacter) fish.Play("anim1");
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        fish.Play("anim0");
    }
}
