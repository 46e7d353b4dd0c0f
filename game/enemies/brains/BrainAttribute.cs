using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Puts an <see cref="EnemyBrain"/> into the <see cref="BrainRegistry"/>, for all enemies of this archetype.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
internal sealed class BrainAttribute(EnemyArchetype archetype) : Attribute
{
    public EnemyArchetype Archetype => archetype;
}
