/*
 * Writes FindResets of Startup, an array of the static ResetStatics methods in the game's source.
 * IsReset picks the methods by syntax, OwnerOf names the class around each, and Write sorts the
 * names and makes an entry of each.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Veyldrift.Analyzers;

/// <summary>Lists the game's static resets while it is compiled, so that nobody keeps the list by hand and the start searches nothing.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class ResetListGenerator : IIncrementalGenerator
{
    private const string GameAssembly = "Veyldrift.Game";
    private const string ResetName = "ResetStatics";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var owners = context.SyntaxProvider.CreateSyntaxProvider(static (node, _) => IsReset(node), static (found, _) => OwnerOf(found));
        // Another assembly may have such methods too, but gets no source.
        var isGame = context.CompilationProvider.Select(static (compilation, _) => compilation.AssemblyName == GameAssembly);
        context.RegisterSourceOutput(owners.Collect().Combine(isGame), static (output, input) =>
        {
            if (input.Right)
                output.AddSource("Startup.Resets.g.cs", Write(input.Left));
        });
    }

    /// <summary>
    /// Only the name and the static modifier are looked at. The method must also fit System.Action
    /// and be reachable from Startup, or the generated array does not compile.
    /// </summary>
    private static bool IsReset(SyntaxNode node) =>
        node is MethodDeclarationSyntax { Identifier.Text: ResetName } method && method.Modifiers.Any(SyntaxKind.StaticKeyword);

    private static string OwnerOf(GeneratorSyntaxContext found) =>
        found.SemanticModel.GetDeclaredSymbol(found.Node)!.ContainingType.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);

    /// <summary>
    /// The array is in the order of the class names, which says nothing of which reset depends on
    /// which.
    /// </summary>
    private static string Write(IEnumerable<string> owners) => $$"""
        namespace Veyldrift.Core;

        partial class Startup
        {
            private static partial System.Action[] FindResets() =>
            [
        {{string.Join("\n", owners.OrderBy(owner => owner, StringComparer.Ordinal).Select(owner => $"        {owner}.{ResetName},"))}}
            ];
        }
        """;
}
