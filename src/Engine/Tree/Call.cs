using System.Text.RegularExpressions;

namespace Wuvi.Engine.Tree;

/// <summary>
/// An operation that content names: "Increase", "ChangePage(-1)", or "/panel.Open" on another node. The nearest component on that node
/// or above it runs it. Content that names an operation which is not there, or gives it the wrong argument, is refused when it loads.
/// </summary>
[Settings]
public sealed partial class Call
{
    public Node node = null!;
    public string operation = "", argument = "";

    public void Invoke() => Log.Guard(this, static call => Messages.SendUp(call.node, call.operation, call.argument));

    public override string ToString() => $"{node}.{operation}({argument})";

    internal static Call Read(Value value, Node caller, Func<string, Node> nodeNamed)
    {
        if (Form().Match(value.Text) is not { Success: true, Groups: var parts })
            throw value.Mistake("write \"Operation\", \"Operation(argument)\" or \"node.Operation\"");
        var call = new Call
        {
            node = parts["node"].Success ? nodeNamed(parts["node"].Value) : caller,
            operation = parts["operation"].Value,
            argument = parts["argument"].Value,
        };
        return Messages.Objection(call.node, call.operation, call.argument) is { } objection ? throw value.Mistake(objection) : call;
    }

    [GeneratedRegex(@"^((?<node>[^.(]+)\.)?(?<operation>\w+)(\((?<argument>.*)\))?$")]
    private static partial Regex Form();
}
