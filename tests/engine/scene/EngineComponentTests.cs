/*
 * Finds the engine's public component types by reflection and puts each through two tests: copying
 * and destroying. SettingsOf picks the properties to try, and Changed gives each a value that
 * differs from the present one where it knows how. A new component type is thus covered without a
 * change here, and failures name the properties concerned.
 */
using System.Reflection;

namespace Veyldrift.Engine.Tests;

/// <summary>Catches an engine component that forgets to declare a setting as a template value, or to guard it.</summary>
public sealed class EngineComponentTests : HostedTest
{
    /// <summary>
    /// Properties with these names are left out of both tests, so neither their copying nor their
    /// guarding is checked here.
    /// </summary>
    private static readonly string[] s_PassingState = ["Velocity"];

    public static TheoryData<Type> Components =>
        [.. typeof(Component).Assembly.ExportedTypes.Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract)];

    [Theory]
    [MemberData(nameof(Components))]
    public void ACopyHasAllSettingsOfItsTemplate(Type type)
    {
        // Under an inactive holder the template doesn't wake, so no hook can alter the settings
        // between writing and copying.
        var holder = new SceneObject("holder") { Active = false };
        var template = new SceneObject("template", holder);
        var original = Add(type, template);
        var settings = SettingsOf(type);
        // Moves the settings away from their defaults. A copy that merely started with the same
        // defaults would otherwise pass.
        foreach (var setting in settings)
            setting.SetValue(original, Changed(setting.GetValue(original)));

        var copy = holder.Copy(null, Vector2.Zero).Children[0];

        // Compares the whole trees, so that a component which brings others along doesn't get them
        // twice in the copy.
        Assert.Equal(KindsOn(template), KindsOn(copy));
        var copied = Assert.Single(copy.Components.ToArray(), type.IsInstanceOfType);
        // The original is read back instead of trusting the value written, as a setter may limit
        // it. The name is in the pair to show up in the failure message.
        Assert.All(settings, setting => Assert.Equal((setting.Name, setting.GetValue(original)), (setting.Name, setting.GetValue(copied))));
    }

    [Theory]
    [MemberData(nameof(Components))]
    public void OnceDestroyedItReadsAsBeforeTakesNoWritesAndLaterThrows(Type type)
    {
        var component = Add(type, new SceneObject("doomed"));
        var settings = SettingsOf(type).ToDictionary(setting => setting, setting => setting.GetValue(component));

        component.SceneObject.Destroy();
        // These writes come after Destroy and must leave no trace in the values read below.
        foreach (var (setting, value) in settings)
            setting.SetValue(component, Changed(value));

        Assert.Equal("", NamesOf(setting => !Equals(setting.GetValue(component), settings[setting])));
        Step();
        // Reflection wraps what a getter throws in a TargetInvocationException, hence the look at
        // the inner one. A getter that throws nothing yields null and is listed too.
        Assert.Equal("", NamesOf(setting => Record.Exception(() => setting.GetValue(component))?.InnerException is not DestroyedException));
        Assert.Empty(Errors);

        string NamesOf(Func<PropertyInfo, bool> isWrong) => string.Join(' ', settings.Keys.Where(isWrong).Select(setting => setting.Name));
    }

    /// <summary>
    /// Add takes its type as a type argument, so it is closed over the given type by reflection.
    /// The lookup by name needs Add to have a single public overload.
    /// </summary>
    private static Component Add(Type type, SceneObject owner) =>
        (Component)typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(type).Invoke(owner, null)!;

    private static PropertyInfo[] SettingsOf(Type type) =>
        [.. type.GetProperties(BindingFlags.Instance | BindingFlags.Public).Where(IsSetting)];

    private static IEnumerable<Type> KindsOn(SceneObject tree)
    {
        var components = new List<Component>();
        tree.GetAllInChildren(components, includeInactive: true);
        return components.Select(component => component.GetType());
    }

    /// <summary>
    /// A setting has a public setter, takes no index and is a value type or a string. Other
    /// reference types are left out.
    /// </summary>
    private static bool IsSetting(PropertyInfo property) =>
        !s_PassingState.Contains(property.Name) && property.SetMethod is { IsPublic: true } && property.GetIndexParameters() is [] &&
        (property.PropertyType.IsValueType || property.PropertyType == typeof(string));

    /// <summary>
    /// A type without a case of its own, and null, come back unchanged, so copying isn't really put
    /// to the test for them. An enum gets its first member that differs, or keeps its value if
    /// there is no other.
    /// </summary>
    private static object? Changed(object? value) => value switch
    {
        bool flag => !flag,
        int number => number + 1,
        float number => number + 0.25f,
        string text => text + "changed",
        Vector2 vector => vector + Vector2.Half,
        Color color => color * 0.5f,
        Enum member => Enum.GetValues(member.GetType()).Cast<object>().FirstOrDefault(other => !other.Equals(member), member),
        _ => value,
    };
}
