using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Wuvi.Engine.Tree;

/// <summary>Calls a public operation by its name, with no argument or one that is given as text.</summary>
public static class Messages
{
    static readonly ConcurrentDictionary<(Type, string), MethodInfo?> operations = new();
    static readonly ConcurrentDictionary<(MethodInfo, string), (MethodInvoker Method, object[] Arguments)> calls = new();

    /// <summary>The nearest component on the node or its ancestors that has the operation.</summary>
    public static Component? Receiver(Node? node, string operation)
    {
        for (; node != null; node = node.Parent)
            for (int i = 0; i < node.Components.Count; i++)
                if (Operation(node.Components[i], operation) != null) return node.Components[i];
        return null;
    }

    /// <summary>Why the operation could not be run from that node; none when it can.</summary>
    public static string? Objection(Node node, string operation, string argument)
    {
        if (Receiver(node, operation) is not { } receiver) return $"nothing at or above \"{node.Name}\" has an operation \"{operation}\"";
        try
        {
            return Arguments(Operation(receiver, operation)!, argument) is [] && argument != "" ? $"{operation} takes no argument" : null;
        }
        catch (Exception failure) when (failure is FormatException or InvalidCastException or OverflowException or ArgumentException)
        {
            return $"{operation} cannot take \"{argument}\"";
        }
    }

    public static void SendUp(Node node, string operation, string argument)
    {
        if (Receiver(node, operation) is not { } receiver)
        {
            Log.Error($"{node}: nobody has an operation \"{operation}\"");
            return;
        }
        Call(receiver, operation, argument);
    }

    /// <summary>Every component on these nodes that has the operation runs it; one that fails does not stop the others.</summary>
    public static void SendToAll(IEnumerable<Node> nodes, string operation)
    {
        foreach (var receiver in nodes.SelectMany(node => node.Components).Where(part => Operation(part, operation) != null).ToList())
            Log.Guard(receiver, receiver => Call(receiver, operation, ""));
    }

    /// <summary>Clips call all the time, also in a room at rest, so each call is made ready once.</summary>
    static void Call(Component receiver, string operation, string argument)
    {
        var call = calls.GetOrAdd((Operation(receiver, operation)!, argument),
            static key => (MethodInvoker.Create(key.Item1), Arguments(key.Item1, key.Item2)));
        if (call.Arguments is [var only]) call.Method.Invoke(receiver, only);
        else call.Method.Invoke(receiver);
    }

    static object[] Arguments(MethodInfo method, string argument) =>
    [
        .. method.GetParameters().Select(parameter => parameter.ParameterType).Select(type =>
            type.IsEnum ? Enum.Parse(type, argument) : Convert.ChangeType(argument, type, CultureInfo.InvariantCulture)),
    ];

    static MethodInfo? Operation(Component component, string name) => operations.GetOrAdd(
        (component.GetType(), name),
        static key => key.Item1.GetMember(key.Item2, MemberTypes.Method, BindingFlags.Public | BindingFlags.Instance).Cast<MethodInfo>()
            .FirstOrDefault(method => method.GetParameters().Length <= 1));
}
