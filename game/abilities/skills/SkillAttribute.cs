namespace Veyldrift.Abilities;

/// <summary>Puts an <see cref="ISkillBehaviour"/> into the <see cref="SkillRegistry"/> under the key by which content asks for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class SkillAttribute(string key) : Attribute
{
    public string Key => key;
}
