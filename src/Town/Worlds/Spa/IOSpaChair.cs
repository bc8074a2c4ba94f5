namespace Wuvi.Worlds.Spa;

/// <summary>A seat with its feet in a basin, whose little fish nibble at whoever sits there.</summary>
public sealed class IOSpaChair : IOChair
{
    /// <summary>The fish: they nibble in the clip "anim1" and swim about in "anim0".</summary>
    [Own] public Animator fish = null!;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        if (thing.IsCharacter) fish.Play("anim1");
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        fish.Play("anim0");
    }
}
