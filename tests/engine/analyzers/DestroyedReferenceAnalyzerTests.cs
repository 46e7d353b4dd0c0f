/*
 * Checks which null tests DestroyedReferenceAnalyzer reports, by planting one expression at a time
 * in a small source text. The text is compiled in memory against the engine's own assembly, the
 * analyzer runs over the compilation, and the ids of the errors must be VD0001 alone or none. The
 * planted code is never run.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Veyldrift.Analyzers;

namespace Veyldrift.Engine.Tests;

public sealed class DestroyedReferenceAnalyzerTests
{
    /// <summary>
    /// The basic types live in the first assembly, but the engine refers to them through
    /// System.Runtime, so the planted text needs both to compile.
    /// </summary>
    private static readonly MetadataReference[] s_References =
    [
        MetadataReference.CreateFromFile(typeof(object).Assembly.Location),
        MetadataReference.CreateFromFile(System.Reflection.Assembly.Load("System.Runtime").Location),
        MetadataReference.CreateFromFile(typeof(SceneObject).Assembly.Location),
    ];

    /// <summary>
    /// OrNone covers only the test right behind it: in thing.OrNone()?.Parent?.Name the second ?.
    /// tests a bare Parent, which is an error.
    /// </summary>
    [Theory]
    [InlineData("thing == null", true)]
    [InlineData("null != hero", true)]
    [InlineData("asset == default", true)]
    [InlineData("thing is null", true)]
    [InlineData("hero is not null", true)]
    [InlineData("thing is { } found", true)]
    [InlineData("thing.Parent is { Parent: null }", true)]
    [InlineData("hero switch { null => 0, _ => 1 }", true)]
    [InlineData("hero?.Transform", true)]
    [InlineData("thing.Transform?.Position", true)]
    [InlineData("thing ?? thing.Parent", true)]
    [InlineData("thing ??= new SceneObject(text)", true)]
    [InlineData("part == null", true)]
    [InlineData("thing is { Name: \"Crate\" }", true)]
    [InlineData("hero is not { Transform.Position.X: > 0 }", true)]
    [InlineData("thing.OrNone()?.Parent?.Name", true)]
    [InlineData("thing.OrNone()?.Name", false)]
    [InlineData("hero.OrNone() is not { } found", false)]
    [InlineData("thing.OrNone() ?? thing.Parent", false)]
    [InlineData("hero.Exists()", false)]
    [InlineData("thing == thing.Parent", false)]
    [InlineData("hero is Component component", false)]
    [InlineData("text?.Length ?? 0", false)]
    [InlineData("text is null || text == null", false)]
    public async Task OnlyNullTestsOnWhatCanBeDestroyedAreErrors(string expression, bool isFault)
    {
        string source = $$"""
            using Veyldrift.Engine;
            interface IHero : ISceneThing;
            static class Planted
            {
                static object Ask<T>(SceneObject thing, IHero hero, Asset asset, T part, string text) where T : Component => {{expression}};
            }
            """;
        var cancellation = TestContext.Current.CancellationToken;
        var tree = CSharpSyntaxTree.ParseText(source, cancellationToken: cancellation);
        var compilation = CSharpCompilation.Create("Planted", [tree], s_References, new(OutputKind.DynamicallyLinkedLibrary));

        var found = await compilation.WithAnalyzers([new DestroyedReferenceAnalyzer()]).GetAllDiagnosticsAsync(cancellation);

        // The compiler's own errors are in this list too, so an expression that does not compile
        // brings a foreign id and fails whatever was expected. Several reports of one id count
        // once.
        var errors = found.Where(entry => entry.Severity == DiagnosticSeverity.Error).Select(entry => entry.Id);
        Assert.Equal(isFault ? ["VD0001"] : [], errors.Distinct());
    }
}
