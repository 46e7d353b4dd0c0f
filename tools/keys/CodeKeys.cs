/*
 * Compiles the game's sources in memory, without running them, and turns string literals into
 * requests. In walks the tokens of the files, RequestOf finds the whole constant that a literal
 * belongs to, and KeyUse decides from its place in the code which shelf it is for, if any. The
 * compilation is needed because KeyUse goes by the names of parameters and methods, which syntax
 * alone does not give.
 */
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Operations;
using Veyldrift.Core;

namespace Veyldrift.Keys;

/// <summary>
/// The keys that stand whole in the game's sources. What the game puts together while it runs cannot be seen here: the catalogue
/// lists those.
/// </summary>
internal static partial class CodeKeys
{
    private const string Folder = "game";

    private static readonly string[] s_ImplicitUsings =
        ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Threading.Tasks", "Veyldrift.Engine", "Veyldrift.Core"];

    public static IEnumerable<Request> In(string root)
    {
        var files = Directory.GetFiles(Path.Combine(root, Folder), "*.cs", SearchOption.AllDirectories).Order()
            .Select(path => CSharpSyntaxTree.ParseText(File.ReadAllText(path), path: Path.GetRelativePath(root, path)))
            .ToList();
        var game = Compile(files);

        return
            from file in files
            let model = game.GetSemanticModel(file)
            from token in file.GetRoot().DescendantTokens()
            where token.IsKind(SyntaxKind.StringLiteralToken) && KeyCharacters().IsMatch(token.ValueText)
            let request = RequestOf(model.GetOperation(token.Parent!))
            where request is not null
            select request;
    }

    private static CSharpCompilation Compile(List<SyntaxTree> files)
    {
        // The sources rely on usings that stand in none of their files; without this extra tree
        // many names would not bind.
        var usings = CSharpSyntaxTree.ParseText(string.Concat(s_ImplicitUsings.Select(name => $"global using {name};")));
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Except([typeof(Startup).Assembly.Location])
            .Select(path => MetadataReference.CreateFromFile(path));
        return CSharpCompilation.Create(Folder, [usings, .. files], libraries);
    }

    private static Request? RequestOf(IOperation? text)
    {
        // Climbs to the whole constant: from either literal of "ui." + "slot" it gets to
        // "ui.slot". That yields the same request twice, and Gap groups them by key.
        while (text?.Parent is IBinaryOperation { ConstantValue.Value: string } sum)
            text = sum;

        // A sum that is left above has a value known only at run time, so this text is just a
        // piece.
        bool isFragment = text?.Parent is IBinaryOperation { OperatorKind: BinaryOperatorKind.Add };
        if (isFragment || text?.ConstantValue.Value is not string key || !WholeKey().IsMatch(key))
            return null;

        var use = KeyUse.Of(text);
        var shelf = use.ShelfOf(key);
        var line = text.Syntax.GetLocation().GetLineSpan();
        return shelf == Shelf.None ? null : new(shelf, key, $"{line.Path}:{line.StartLinePosition.Line + 1}", use.HasFallback);
    }

    [GeneratedRegex(@"^[\w./]+$")]
    private static partial Regex KeyCharacters();

    /// <summary>
    /// Needs two words or more and no underscore at the end: "ui.slot" passes, "ui." and
    /// "tile.kit_" do not.
    /// </summary>
    [GeneratedRegex(@"^\w+([./]\w+)+(?<!_)$")]
    private static partial Regex WholeKey();
}
