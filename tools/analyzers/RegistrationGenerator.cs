/*
 * Writes the FindAll method of six registries during compilation. List builds one pipeline for
 * each kind: RowOf turns a marked class into a line of C# that makes its attribute again and adds
 * a factory, and Write joins the lines into an array.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Veyldrift.Analyzers;

/// <summary>Lists, while the game is compiled, the classes that register themselves by an attribute: a new one needs no line elsewhere.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class RegistrationGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The kind gives the names of the attribute, the registry and the source file. The file
        // name leaves out the area, so a kind may be listed only once, even under another area.
        List(context, "Veyldrift.Abilities", "Effect", "EffectBase");
        List(context, "Veyldrift.Abilities", "Skill", "ISkillBehaviour");
        List(context, "Veyldrift.Enemies", "Brain", "EnemyBrain");
        List(context, "Veyldrift.Enemies", "Affix", "EliteAffixBehaviour");
        List(context, "Veyldrift.Bosses", "Flair", "BossFlair");
        List(context, "Veyldrift.Dungeon", "Event", "RoomContent");
    }

    /// <summary>Fills the partial method FindAll of [kind]Registry from all classes with the attribute of that kind.</summary>
    private static void List(IncrementalGeneratorInitializationContext context, string area, string kind, string baseName)
    {
        var rows = context.SyntaxProvider.ForAttributeWithMetadataName(
            $"{area}.{kind}Attribute", static (_, _) => true, static (found, _) => RowOf(found));
        // Only the assembly that declares the registry can fill its partial method, so references
        // are not searched.
        var hasRegistry = context.CompilationProvider.Select((compilation, _) =>
            compilation.Assembly.GetTypeByMetadataName($"{area}.{kind}Registry") is not null);
        context.RegisterSourceOutput(rows.Collect().Combine(hasRegistry), (output, input) =>
        {
            if (input.Right)
                output.AddSource($"{kind}Registry.g.cs", Write(area, kind, baseName, input.Left));
        });
    }

    /// <summary>The attribute as it stands over the class, and how to make one of that class.</summary>
    private static string RowOf(GeneratorAttributeSyntaxContext found)
    {
        string type = found.TargetSymbol.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        var mark = found.Attributes[0];
        string arguments = string.Join(", ", mark.ConstructorArguments.Select(Literal));
        string properties = string.Join(", ", mark.NamedArguments.Select(static it => $"{it.Key} = {Literal(it.Value)}"));
        // On a class Rat, [Brain("rat", Speed = 2)] gives new(new("rat") { Speed = 2 }, static ()
        // => new global::Rat()), and the array's type tells both outer calls what to make. Without
        // named arguments the braces stay empty, which is legal.
        return $$"""new(new({{arguments}}) { {{properties}} }, static () => new {{type}}()),""";
    }

    /// <summary>
    /// A float needs its suffix, since a plain 0.5 is a double and does not compile as a float. The
    /// global:: keeps an enum's name from being looked up from within the registry's namespace.
    /// </summary>
    private static string Literal(TypedConstant constant) => constant switch
    {
        { Kind: TypedConstantKind.Enum } => $"global::{constant.ToCSharpString()}",
        { Value: float number } => SyntaxFactory.Literal(number).Text,
        _ => constant.ToCSharpString(),
    };

    /// <summary>
    /// Sorting keeps the text the same in whatever order the classes are found.
    /// </summary>
    private static string Write(string area, string kind, string baseName, IEnumerable<string> rows) => $$"""
        namespace {{area}};

        partial class {{kind}}Registry
        {
            private static partial Veyldrift.Core.Registered<{{kind}}Attribute, {{baseName}}>[] FindAll() =>
            [
        {{string.Join("\n", rows.OrderBy(row => row, StringComparer.Ordinal).Select(row => $"        {row}"))}}
            ];
        }
        """;
}
