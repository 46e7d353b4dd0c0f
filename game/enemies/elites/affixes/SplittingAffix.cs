/*
 * Spawns two smaller, weaker enemies of the same definition when the elite dies, without loot.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Two smaller ones burst out of it.</summary>
[Affix(EliteAffix.Splitting)]
internal sealed class SplittingAffix : EliteAffixBehaviour
{
    private const int Count = 2;
    private const float Scale = 0.8f;
    private const float Health = 0.6f;

    public override string NameKey => "ui.enemies.affix.splitting";

    public override Color Color => new(0.45f, 1f, 0.45f);

    public override void OnDeathSpawns()
    {
        var self = E.Variant;
        // Factors build on the parent's own: from a scale of 0.8 the next is 0.64.
        E.SpawnSplits(E.Def, Count, Scale * self.ScaleMul, Health * self.HealthMul, self.Generation + 1, dropsLoot: false);
    }
}
