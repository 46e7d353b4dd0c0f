using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Veyldrift.Keys;

/// <summary>Where code puts a dotted string. That tells a key from a profile flag or a log tag, which look the same.</summary>
/// <param name="Receiver">The parameter, field, property or variable that takes the string.</param>
/// <param name="Method">The method that it is passed to, if any.</param>
internal sealed partial record KeyUse(string Receiver, IMethodSymbol? Method = null)
{
    public bool HasFallback =>
        Method is not null && (Probe().IsMatch(Method.Name) || Method.Parameters.Any(parameter => Fallback().IsMatch(parameter.Name)));

    public static KeyUse Of(IOperation value) => value.Parent switch
    {
        null => new(""),
        IArgumentOperation { Parameter: { } parameter } => new(parameter.Name, parameter.ContainingSymbol as IMethodSymbol),
        IFieldInitializerOperation field => new(field.InitializedFields[0].Name),
        IPropertyInitializerOperation property => new(property.InitializedProperties[0].Name),
        IVariableDeclaratorOperation variable => new(variable.Symbol.Name),
        IAssignmentOperation { Target: IMemberReferenceOperation target } => new(target.Member.Name),
        var outer => Of(outer),
    };

    /// <summary>None for a string that is no key.</summary>
    public Shelf ShelfOf(string key) => Method?.ContainingType.Name switch
    {
        "Art" => Shelf.Art,
        "Loc" when Receiver == "key" => Shelf.Texts,
        "AudioRegistry" or "IAudioService" => Shelf.Sound,
        "Resources" => ShelfByFirstWord(key),
        _ when OtherThing().IsMatch(Receiver) || OtherThing().IsMatch(Method?.Name ?? "") => Shelf.None,
        _ => ShelfByFirstWord(key),
    };

    private static Shelf ShelfByFirstWord(string key) => key.Split('.', '/')[0] switch
    {
        "sfx" or "music" => Shelf.Sound,
        "decal" or "fx" or "hero" or "icon" or "npc" or "pickup" or "proj" or "prop" or "tile" or "Cinematics" or "Tutorials" => Shelf.Art,
        "boss" or "enemy" or "item" or "pet" or "ui" or "weapon" => Shelf.Art | Shelf.Texts,
        "cine" or "effect" or "event" or "gloom" or "key" or "msg" or "tut" => Shelf.Texts,
        _ => Shelf.None,
    };

    [GeneratedRegex("^(Has.*|TrySprite|FirstOf|AllOf)$")]
    private static partial Regex Probe();

    [GeneratedRegex("^(fallback.*|english)$")]
    private static partial Regex Fallback();

    [GeneratedRegex("^(flag|counter|tag|source|[Nn]ame)$|(Flag|Counter|Tag|Source)s?$|^(Log|Warn)Once$")]
    private static partial Regex OtherThing();
}
