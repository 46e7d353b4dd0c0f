namespace Veyldrift.Bosses;

/// <summary>Gives a <see cref="BossFlair"/> to the boss of this id.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
internal sealed class FlairAttribute(string boss) : Attribute
{
    public string Boss => boss;
}
