namespace Wuvi.Core.Barriers;

/// <summary>The back wall of a photo booth: whoever is put before it holds still for the picture.</summary>
public sealed class PotoBoothWall : IEWall
{
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!base.OnHandleInteractee(interactee)) return false;
        if (interactee.IsCharacter) interactee.Node.GetBelow<Animator>()?.Play("NoAnim");
        return true;
    }
}
