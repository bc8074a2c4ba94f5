using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Wuvi.Core.Storage;

/// <summary>
/// Which classes have members marked <see cref="SavedAttribute"/>, read from the tables of the compiled code. To ask each class for its
/// members would keep those of all classes in memory, some 20 MB.
/// </summary>
static class MarkedClasses
{
    static readonly ConcurrentDictionary<Assembly, HashSet<int>> tokens = new();

    public static bool Contains(Type type) => tokens.GetOrAdd(type.Assembly, TokensIn).Contains(TokenOf(type));

    static int TokenOf(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).MetadataToken;

    static unsafe HashSet<int> TokensIn(Assembly code)
    {
        if (!code.TryGetRawMetadata(out byte* tables, out int length)) throw new InvalidOperationException($"{code} has no tables");
        var reader = new MetadataReader(tables, length);
        return
        [
            .. reader.CustomAttributes.Select(reader.GetCustomAttribute)
                .Where(attribute => NameOfClass(reader, attribute.Constructor) == nameof(SavedAttribute))
                .Select(attribute => MetadataTokens.GetToken(OwnerOf(reader, attribute.Parent))),
        ];
    }

    static TypeDefinitionHandle OwnerOf(MetadataReader reader, EntityHandle member) => member.Kind == HandleKind.FieldDefinition
        ? reader.GetFieldDefinition((FieldDefinitionHandle)member).GetDeclaringType()
        : reader.GetMethodDefinition(reader.GetPropertyDefinition((PropertyDefinitionHandle)member).GetAccessors().Getter).GetDeclaringType();

    /// <summary>The class of a constructor, which is this assembly's own or another's.</summary>
    static string? NameOfClass(MetadataReader reader, EntityHandle constructor) => constructor.Kind switch
    {
        HandleKind.MethodDefinition =>
            reader.GetString(reader.GetTypeDefinition(reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name),
        HandleKind.MemberReference when reader.GetMemberReference((MemberReferenceHandle)constructor).Parent is
            { Kind: HandleKind.TypeReference } type => reader.GetString(reader.GetTypeReference((TypeReferenceHandle)type).Name),
        _ => null,
    };
}
