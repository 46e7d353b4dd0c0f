using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Veyldrift.Engine;

/// <summary>Tells the serialiser what a record is: its public fields, where an empty one is neither written nor read.</summary>
internal sealed class RecordFields : DefaultJsonTypeInfoResolver
{
    public override JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        // The library's own description of a record fails on properties that it cannot write, although we never write any.
        var blank = JsonTypeInfo.CreateJsonTypeInfo(type, options);
        bool isRecord = blank.Kind == JsonTypeInfoKind.Object && Nullable.GetUnderlyingType(type) is null;
        return isRecord ? Describe(blank) : base.GetTypeInfo(type, options);
    }

    private static JsonTypeInfo Describe(JsonTypeInfo record)
    {
        var type = record.Type;
        record.CreateObject = type.IsValueType
            ? () => RuntimeHelpers.GetUninitializedObject(type)
            : () => Activator.CreateInstance(type, nonPublic: true)!;

        foreach (var field in FieldsOf(type))
        {
            var entry = record.CreateJsonPropertyInfo(AllowingNull(field.FieldType), field.Name);
            entry.Get = field.GetValue;
            entry.ShouldSerialize = static (_, value) => value is not null;
            entry.Set = (owner, value) =>
            {
                if (value is not null)
                    field.SetValue(owner, value);
            };
            record.Properties.Add(entry);
        }

        return record;
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type? type) => type is null
        ? []
        : FieldsOf(type.BaseType).Concat(
            type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).OrderBy(field => field.MetadataToken));

    private static Type AllowingNull(Type type) =>
        type.IsValueType && Nullable.GetUnderlyingType(type) is null ? typeof(Nullable<>).MakeGenericType(type) : type;
}
