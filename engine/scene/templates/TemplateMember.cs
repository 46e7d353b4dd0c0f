/*
 * Finds by reflection the members that a copy takes over from its template, each as a getter and a
 * setter that take the component first. AllOf recurses up to the root class, where a null type
 * ends it. TemplateCopier sets the values in the resulting order, so those of base classes are
 * written first.
 */
using System.Reflection;

namespace Veyldrift.Engine;

/// <summary>A field or property that is a template value.</summary>
internal readonly record struct TemplateMember(Func<object?, object?> Get, Action<object?, object?> Set)
{
    /// <summary>
    /// DeclaredOnly leaves base members to the recursion, which also reaches their private fields.
    /// </summary>
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Base classes first; inside a class the fields, then the properties, each as declared.</summary>
    public static IEnumerable<TemplateMember> AllOf(Type? type)
    {
        if (type is null)
            return [];

        // The attribute is not inherited, so a subclass needs its own.
        bool allSettings = type.IsDefined(typeof(TemplateSettingsAttribute));
        var fields =
            from field in type.GetFields(Declared)
            where IsMarked(field) || (allSettings && field is { IsPublic: true, IsInitOnly: false })
            select new TemplateMember(field.GetValue, field.SetValue);
        var properties =
            from property in type.GetProperties(Declared)
            where IsMarked(property) || (allSettings && property.SetMethod is { IsPublic: true } && property.GetIndexParameters() is [])
            select new TemplateMember(property.GetValue, property.SetValue);
        return [.. AllOf(type.BaseType), .. fields, .. properties];
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(TemplateValueAttribute));
}
