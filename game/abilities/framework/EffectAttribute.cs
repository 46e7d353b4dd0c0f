namespace Veyldrift.Abilities;

/// <summary>Puts an <see cref="EffectBase"/> into the <see cref="EffectRegistry"/> under the key by which content asks for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class EffectAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>The online guest runs it on its own hero too, so that a dash shows it without delay.</summary>
    public bool Predicted { get; init; }
}
