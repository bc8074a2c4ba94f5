namespace Wuvi.Core.Holders;

/// <summary>Marks a group of things. Like all that no holder writes, they are saved loose, each at its place.</summary>
public sealed class ChildrenSerializer : IEntity
{
    public override void Init() => id = ID.CHILDREN_SERIALIZER;
}
