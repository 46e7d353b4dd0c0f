using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The status that a hit may bring; the default is none.</summary>
/// <param name="Chance">0 to 1; the hero's own chance comes on top.</param>
/// <param name="Power">0 stands for the status's own default.</param>
/// <param name="Duration">In seconds; 0 stands for the status's own default.</param>
internal readonly record struct StatusSpec(StatusType Type, float Chance, float Power = 0f, float Duration = 0f)
{
    public bool IsNone => Type == StatusType.None || Chance <= 0f;
}
