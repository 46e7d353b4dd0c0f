using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization.Metadata;

namespace Veyldrift.Engine;

/// <summary>Tells the serialiser what a record is: its public fields, where an empty one is neither written nor read.</summary>
internal static class RecordFields
{
    public static void Describe(JsonTypeInfo record)
    {
        if (record.Kind != JsonTypeInfoKind.Object || Nullable.GetUnderlyingType(record.Type) is not null)
            return;

        var type = record.Type;
        record.CreateObject = type.IsValueType
            ? () => RuntimeHelpers.GetUninitializedObject(type)
            : () => Activator.CreateInstance(type, nonPublic: true)!;

        record.Properties.Clear();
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
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type? type) => type is null
        ? []
        : FieldsOf(type.BaseType).Concat(
            type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).OrderBy(field => field.MetadataToken));

    private static Type AllowingNull(Type type) =>
        type.IsValueType && Nullable.GetUnderlyingType(type) is null ? typeof(Nullable<>).MakeGenericType(type) : type;
}
