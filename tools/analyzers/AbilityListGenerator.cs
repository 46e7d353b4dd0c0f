/*
 * Writes source for the registries of effects and skills during compilation. For each kind, List
 * gathers the classes that bear its attribute, RowOf turns each into one line of text, and Write
 * sets the lines into a method that returns a dictionary from key to factory.
 */
using Microsoft.CodeAnalysis;

namespace Veyldrift.Analyzers;

/// <summary>Lists, while the game is compiled, the classes that carry a key for a registry: a new one needs no line elsewhere.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class AbilityListGenerator : IIncrementalGenerator
{
    private const string Area = "Veyldrift.Abilities";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        List(context, "Effect", "EffectBase");
        List(context, "Skill", "ISkillBehaviour");
    }

    /// <summary>Fills the partial method Find[kind]s of [kind]Registry from all classes with the attribute of that kind.</summary>
    private static void List(IncrementalGeneratorInitializationContext context, string kind, string baseName)
    {
        var rows = context.SyntaxProvider.ForAttributeWithMetadataName(
            $"{Area}.{kind}Attribute", static (_, _) => true, static (found, _) => RowOf(found));
        // This looks in the compiled assembly alone, not in its references, so a project that
        // merely uses the registry gets no source.
        var hasRegistry = context.CompilationProvider.Select((compilation, _) =>
            compilation.Assembly.GetTypeByMetadataName($"{Area}.{kind}Registry") is not null);
        context.RegisterSourceOutput(rows.Collect().Combine(hasRegistry), (output, input) =>
        {
            if (input.Right)
                output.AddSource($"{kind}Registry.g.cs", Write(kind, baseName, input.Left));
        });
    }

    private static string RowOf(GeneratorAttributeSyntaxContext found)
    {
        string type = found.TargetSymbol.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        // A class Burn with the key burn gives { "burn", static () => new global::Burn() }. The
        // rows become Add calls, so a key used twice throws when the dictionary is built.
        return $$"""{ "{{found.Attributes[0].ConstructorArguments[0].Value}}", static () => new {{type}}() },""";
    }

    /// <summary>
    /// Sorting keeps the text the same in whatever order the classes are found.
    /// </summary>
    private static string Write(string kind, string baseName, IEnumerable<string> rows) => $$"""
        namespace {{Area}};

        partial class {{kind}}Registry
        {
            private static partial System.Collections.Generic.Dictionary<string, System.Func<{{baseName}}>> Find{{kind}}s() => new()
            {
        {{string.Join("\n", rows.OrderBy(row => row, StringComparer.Ordinal).Select(row => $"        {row}"))}}
            };
        }
        """;
}
