using System.Reflection;
using Wuvi.Survey;

namespace Wuvi.Tests.Play;

/// <summary>Reads off the compiled code which types a type names: in its head, its members and their instructions.</summary>
static class Mentions
{
    const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Lambdas and iterators are types of their own, inside the one that they were written in.</summary>
    public static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    public static IEnumerable<Type> In(Type type) => type.GetInterfaces().Except(type.BaseType?.GetInterfaces() ?? []).Append(type.BaseType)
        .Concat(type.GetMembers(Declared).SelectMany(member => Of(member).Concat(InBody(member as MethodBase).SelectMany(Of))))
        .SelectMany(Unwrapped);

    static IEnumerable<Type?> Of(MemberInfo? member) => member switch
    {
        Type type => [type],
        FieldInfo field => [field.DeclaringType, field.FieldType],
        MethodBase method =>
        [
            method.DeclaringType, (method as MethodInfo)?.ReturnType, .. method.GetParameters().Select(one => one.ParameterType),
            .. method.IsGenericMethod ? method.GetGenericArguments() : [],
        ],
        _ => [],
    };

    static IEnumerable<Type> Unwrapped(Type? type) => type is null or { IsGenericParameter: true } ? []
        : type.HasElementType ? Unwrapped(type.GetElementType())
        : type.GenericTypeArguments.SelectMany(Unwrapped).Append(type);

    static IEnumerable<MemberInfo?> InBody(MethodBase? method) => method == null ? [] : CompiledCode.MembersIn(method);
}
