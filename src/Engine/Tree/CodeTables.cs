using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Wuvi.Engine.Tree;

/// <summary>
/// What a class itself declares, read from the tables of the compiled code. Asked for all its members, each of the hundreds of classes
/// would keep those that it inherits in memory, too: 20 MB in all.
/// </summary>
public static class CodeTables
{
    static readonly ConcurrentDictionary<Assembly, MetadataReader> readers = new();

    /// <summary>The public fields of its objects that can be set, in the order of the code.</summary>
    public static IEnumerable<FieldInfo> OwnFields(Type type)
    {
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        var reader = readers.GetOrAdd(type.Assembly, Read);
        foreach (var handle in reader.GetTypeDefinition((TypeDefinitionHandle)MetadataTokens.EntityHandle(TokenOf(type))).GetFields())
        {
            var field = reader.GetFieldDefinition(handle);
            bool isPublic = (field.Attributes & FieldAttributes.FieldAccessMask) == FieldAttributes.Public;
            if (isPublic && (field.Attributes & (FieldAttributes.Static | FieldAttributes.InitOnly)) == 0)
                yield return type.GetField(reader.GetString(field.Name), Own)!;
        }
    }

    /// <summary>For each class, by its token, the names of its members that bear that attribute.</summary>
    public static ILookup<int, string> Marked(Assembly code, string attribute)
    {
        var reader = readers.GetOrAdd(code, Read);
        return reader.CustomAttributes.Select(reader.GetCustomAttribute)
            .Where(mark => NameOfClass(reader, mark.Constructor) == attribute)
            .Select(mark => MemberWith(reader, mark.Parent))
            .ToLookup(member => MetadataTokens.GetToken(member.Owner), member => reader.GetString(member.Name));
    }

    public static int TokenOf(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).MetadataToken;

    static unsafe MetadataReader Read(Assembly code) => code.TryGetRawMetadata(out byte* tables, out int length)
        ? new(tables, length) : throw new InvalidOperationException($"{code} has no tables");

    static (TypeDefinitionHandle Owner, StringHandle Name) MemberWith(MetadataReader reader, EntityHandle member)
    {
        if (member.Kind == HandleKind.FieldDefinition)
        {
            var field = reader.GetFieldDefinition((FieldDefinitionHandle)member);
            return (field.GetDeclaringType(), field.Name);
        }
        var property = reader.GetPropertyDefinition((PropertyDefinitionHandle)member);
        return (reader.GetMethodDefinition(property.GetAccessors().Getter).GetDeclaringType(), property.Name);
    }

    /// <summary>The class of a constructor, which is this assembly's own or another's.</summary>
    static string? NameOfClass(MetadataReader reader, EntityHandle constructor) => constructor.Kind switch
    {
        HandleKind.MethodDefinition when reader.GetMethodDefinition((MethodDefinitionHandle)constructor) is var method =>
            reader.GetString(reader.GetTypeDefinition(method.GetDeclaringType()).Name),
        HandleKind.MemberReference when reader.GetMemberReference((MemberReferenceHandle)constructor).Parent is
            { Kind: HandleKind.TypeReference } type => reader.GetString(reader.GetTypeReference((TypeReferenceHandle)type).Name),
        _ => null,
    };
}
