namespace Wuvi.Worlds.Daycare;

/// <summary>Sand that shows its first state, a castle, also when one of its tools is let go in it.</summary>
public sealed class SandPlay : IOSimpleTap
{
    /// <summary>Bucket and spade.</summary>
    public List<Template> tools = [];

    public override bool OnObstructInteractee(IObject interactee)
    {
        if (!interactee.IsCarried || !tools.Exists(tool => tool.Get<IObject>()?.PrefabGuid == interactee.PrefabGuid)) return false;
        ChangeTo(1);
        this.LetFallBefore(interactee);
        return true;
    }
}
