namespace Wuvi.Engine.Content;

/// <summary>Where content describes a component. Every copy of the component shares it.</summary>
/// <param name="Entry">Its fields as they are written.</param>
public sealed record Origin(string Template, Value Entry)
{
    /// <summary>What was found wrong when it was read. They are logged when a copy comes onto a stage, and it plays on.</summary>
    public IReadOnlyList<string> Mistakes { get; init; } = [];

    /// <summary>What content says for a field; none when it leaves that out.</summary>
    public Value? Written(string field) => Entry.IsObject ? Entry[field] : null;

    internal string Tell(Component component, string what, Value? where = null) =>
        (where ?? Entry).Mistake($"{Template}, node \"{component.Name}\" ({component.GetType().Name}): {what}").Message;
}
