using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Puts an <see cref="EliteAffixBehaviour"/> into the <see cref="AffixRegistry"/>, for all elites with this affix.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class AffixAttribute(EliteAffix affix) : Attribute
{
    public EliteAffix Affix => affix;
}
