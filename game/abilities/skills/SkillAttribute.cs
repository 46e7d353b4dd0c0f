namespace Veyldrift.Abilities;

/// <summary>Puts an <see cref="ISkillBehaviour"/> into the <see cref="SkillRegistry"/> under the key that content uses.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class SkillAttribute(string key) : Attribute
{
    public string Key => key;
}
