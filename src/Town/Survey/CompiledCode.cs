/*
 * Walks the raw instructions of a class's methods and constructors and turns the tokens it finds
 * in them into texts, types and members. The walk over one method's bytes is the base; over it
 * lies one that gathers a whole class with its nested classes, and the public queries pick a kind
 * of operand and resolve it. Usage follows the results from class to class. Nothing that is read
 * is run, and results come lazily, repeats included.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Wuvi.Survey;

/// <summary>Reads from a class's compiled code which texts it holds and which components it makes.</summary>
public static class CompiledCode
{
    /// <summary>
    /// Inherited members are left out, so a caller that wants a base class's code asks for that
    /// class too, as Usage.Use does.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>
    /// Keyed by the signed value: a two-byte code such as FE 01 is found under (short)0xFE01, which
    /// is -511.
    /// </summary>
    static readonly Dictionary<short, OpCode> Codes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public static IEnumerable<string> TextsIn(Type type) =>
        Operands(type, OperandType.InlineString).Select(operand => type.Module.ResolveString(operand.Token));

    /// <summary>With "new", or through an operation such as Add&lt;T&gt;().</summary>
    public static IEnumerable<Type> ComponentsMadeBy(Type type) => CallsIn(type).SelectMany(MadeBy).Where(IsComponent);

    /// <summary>The components whose static operations it calls.</summary>
    public static IEnumerable<Type> ComponentsAskedBy(Type type) =>
        CallsIn(type).Where(call => call.Called.IsStatic).Select(call => call.Called.DeclaringType!).Where(IsComponent);

    /// <summary>The types, fields and operations that its instructions name.</summary>
    public static IEnumerable<MemberInfo?> MembersIn(MethodBase method) =>
        Operands(method, OperandType.InlineType, OperandType.InlineField, OperandType.InlineMethod, OperandType.InlineTok).Select(Resolved);

    /// <summary>True when an override goes on to what it overrides.</summary>
    public static bool CallsItsBase(MethodBase method) => Operands(method, OperandType.InlineMethod).Any(operand =>
        operand.Code == OpCodes.Call && Resolved(operand) is MethodBase { IsVirtual: true } called && called.Name == method.Name);

    sealed record Operand(MethodBase Within, OpCode Code, int Token);

    /// <summary>
    /// A type parameter constrained to a component also counts as a subclass, but names no class
    /// that could be followed.
    /// </summary>
    static bool IsComponent(Type type) => type.IsSubclassOf(typeof(Component)) && !type.IsGenericParameter;

    static IEnumerable<(OpCode Code, MethodBase Called)> CallsIn(Type type) =>
        Operands(type, OperandType.InlineMethod).Select(operand => (operand.Code, (MethodBase)Resolved(operand)!));

    /// <summary>
    /// Tokens hold only within their own module, and may refer to type parameters of the class or
    /// method around them. A constructor throws when asked for generic arguments, hence the
    /// condition.
    /// </summary>
    static MemberInfo? Resolved(Operand operand) => operand.Within.Module.ResolveMember(operand.Token,
        operand.Within.DeclaringType!.GetGenericArguments(), operand.Within.IsGenericMethod ? operand.Within.GetGenericArguments() : null);

    static IEnumerable<Type> MadeBy((OpCode, MethodBase) call)
    {
        var (code, called) = call;
        if (code == OpCodes.Newobj) return [called.DeclaringType!];
        if (called is not MethodInfo { IsGenericMethod: true } generic) return [];
        // Only the definition's parameters carry the constraints; the arguments of the call match
        // them by position.
        var asked = generic.GetGenericMethodDefinition().GetGenericArguments();
        return generic.GetGenericArguments()
            .Where((_, i) => asked[i].GenericParameterAttributes.HasFlag(GenericParameterAttributes.DefaultConstructorConstraint));
    }

    /// <summary>What the code of a class refers to, also that of its lambdas and timed tasks, which are in nested classes.</summary>
    static IEnumerable<Operand> Operands(Type type, OperandType kind) =>
        type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)).SelectMany(method => Operands(method, kind))
            .Concat(type.GetNestedTypes(Declared).SelectMany(nested => Operands(nested, kind)));

    static IEnumerable<Operand> Operands(MethodBase method, params OperandType[] kinds)
    {
        // Abstract methods have no body, and yield nothing.
        byte[] body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int at = 0; at < body.Length;)
        {
            var code = Codes[body[at] == OpCodes.Prefix1.Value ? (short)(body[at] << 8 | body[at + 1]) : body[at]];
            at += code.Size;
            // Kinds must be ones whose operand is a four-byte token.
            if (kinds.Contains(code.OperandType)) yield return new(method, code, BitConverter.ToInt32(body, at));
            // Each operand must be skipped exactly, or its bytes would be read as instructions. A
            // switch holds a count and that many four-byte targets: three take 4 + 4 * 3 = 16
            // bytes.
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
    }
}
