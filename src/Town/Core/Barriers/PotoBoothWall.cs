namespace Wuvi.Core.Barriers;

/// <summary>The back wall of a photo booth: whoever is put before it holds still for the picture.</summary>
public sealed class PotoBoothWall : IEWall
{
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        if (thing.IsCharacter) thing.Node.GetBelow<Animator>()?.Play("NoAnim");
    }
}
