/*
 * Checks the secret mini-bosses, the acts they cover and the relics tied to them. CheckSecretMinis
 * sends each boss either to the rules for secrets or to the one rule for the rest, then counts the
 * hunters of every act. Relics are found through the prefix of their id, and all failures end up
 * in the shared m_Errors.
 */
using static Veyldrift.Data.SecretMinis;

namespace Veyldrift.Data;

internal sealed partial class ContentCheck
{
    /// <summary>
    /// Counted from 0, so the first two phases are there in every act, whatever Build filters out.
    /// </summary>
    private const int FirstGatedPhase = 2;
    /// <summary>
    /// With a single candidate, PickFor would return the same hunter even if the run had already
    /// met it.
    /// </summary>
    private const int FewestHuntersOfAnAct = 2;

    /// <summary>
    /// Both ends are included: (2, 4) and (8, 8) pass, while (1, 3), (4, 2) and (0, 0) fail.
    /// </summary>
    private static bool HasValidActs(BossDef boss) =>
        boss.SecretActs is (>= FirstAct and var first, <= LastAct and var last) && first <= last;

    private void CheckSecretMinis()
    {
        foreach (var boss in ContentDB.Bosses.All)
        {
            if (boss.IsSecret)
                CheckSecretMini(boss);
            else
                CheckNoPhaseIsGated(boss);
        }

        // With no secrets in the table there is nothing to cover, and the loop would report each
        // act.
        if (!ContentDB.Bosses.All.Any(boss => boss.IsSecret))
            return;

        for (int act = FirstAct; act <= LastAct; act++)
        {
            // A boss with a broken range is not counted, so (1, 9) cannot hide a gap in the acts.
            int hunters = ContentDB.Bosses.All.Count(boss => HasValidActs(boss) && Roams(boss, act));
            Require(hunters >= FewestHuntersOfAnAct,
                $"secret mini-bosses: act {act} has {hunters} candidate(s), needs at least {FewestHuntersOfAnAct}");
        }
    }

    private void CheckNoPhaseIsGated(BossDef boss)
    {
        foreach (var (index, phase) in boss.Phases.Index())
            Require(phase.MinAct <= 0, $"boss {boss.Id}: phase {index} has MinAct {phase.MinAct}, which only secret mini-bosses read");
    }

    private void CheckSecretMini(BossDef boss)
    {
        string name = $"secret boss {boss.Id}";
        var (first, last) = boss.SecretActs;
        Require(boss.IsMiniBoss, $"{name} is not a mini-boss (act completion, lord intro and the forge would treat it as a lord)");
        Require(string.IsNullOrEmpty(boss.BiomeId), $"{name} has BiomeId '{boss.BiomeId}' (secrets roam: it must be empty)");
        Require(!string.IsNullOrEmpty(boss.MusicKey), $"{name} has no MusicKey");
        Require(HasValidActs(boss), $"{name}: SecretActs {first}..{last} breaks {FirstAct} <= x <= y <= {LastAct}");

        foreach (var (index, phase) in boss.Phases.Index().Where(entry => entry.Item.MinAct > 0))
        {
            Require(index >= FirstGatedPhase,
                $"{name}: phase {index} has MinAct {phase.MinAct} (only phases from index {FirstGatedPhase} may be act-gated)");
            // Skipped when the range itself is broken, which is reported above. For a boss of acts
            // 3 to 6, a phase with MinAct 7 would never be fought.
            Require(!HasValidActs(boss) || phase.MinAct <= last,
                $"{name}: phase {index} needs act {phase.MinAct} but the boss stops at act {last} (dead phase)");
        }

        // Every item with the prefix is held to the relic rules, so an ordinary item must not
        // start with a secret boss's id and an underscore.
        var relics = ContentDB.Items.All.Where(item => HasBossPrefix(item.Id, boss.Id)).ToList();
        relics.ForEach(CheckSecretRelic);
        Require(relics.Count > 0, $"{name} has no relic (an item whose id starts with '{boss.Id}_')");
    }

    private void CheckSecretRelic(ItemDef relic)
    {
        string name = $"secret relic {relic.Id}";
        Require(relic.DropWeight == 0f,
            $"{name}: DropWeight {relic.DropWeight} (must be 0, or the random pools and the forge can roll it)");
        Require(relic.Rarity == Rarity.Legendary, $"{name}: rarity {relic.Rarity} (must be Legendary)");
        Require(relic.FixedRarity, $"{name} has no FixedRarity");
        Require(
            !string.IsNullOrEmpty(relic.UniqueKey) && !EffectKeys.IsOfRifts(relic.UniqueKey),
            $"{name}: UniqueKey '{relic.UniqueKey}' is no effect of a relic");
    }
}
