/*
 * Exercises DamageFilterChain through the hero's Health. A test adds filters under owner names,
 * sends an enemy hit of 10 and compares m_Ran, to which each filter adds its owner's name before
 * it touches the hit. A filter that is skipped is therefore missing from the list, and one that
 * throws would still be in it.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;

namespace Veyldrift.Tests;

public sealed class DamageFilterChainTests : EffectTest
{
    private readonly List<string> m_Ran = [];

    private Health Health => Hero.Health;

    [Fact]
    public void FiltersRunByPriorityBehindTheOneThatWasThereFirst()
    {
        Func<DamageInfo, DamageInfo> original = hit => Note(hit, "original");
        Health.PreDamageFilter = original;
        // Added out of order on purpose: 5 runs before 14, while b and c share 14 and keep the
        // order in which they were added.
        Add("b", 14);
        Add("a", 5);
        Add("c", 14);
        Hit();
        Assert.Equal(["original", "a", "b", "c"], m_Ran);

        foreach (string owner in new[] { "a", "b", "c" })
            DamageFilterChain.Remove(Health, owner);
        // With the last owner gone, the very delegate that was there before the first Add is back.
        Assert.Equal(original, Health.PreDamageFilter);
    }

    [Fact]
    public void AHitTurnedIntoNothingReachesNoFurtherFilter()
    {
        Add("a", 1, hit => hit with { Amount = 0f });
        Add("b", 2);

        Assert.True(Hit().Ignored);
        Assert.Equal(["a"], m_Ran);
    }

    [Fact]
    public void FiltersMayComeAndGoWhileAHitRunsThrough()
    {
        Add("once", 1, hit =>
        {
            DamageFilterChain.Remove(Health, "once");
            // The filter of priority 2 is removed while priority 1 still runs, so it misses this
            // hit, yet the one added at 9 still joins it.
            DamageFilterChain.Remove(Health, "gone");
            Add("late", 9);
            return hit;
        });
        Add("gone", 2);
        Add("stays", 3);

        Hit();
        Hit();
        Assert.Equal(["once", "stays", "late", "stays", "late"], m_Ran);
    }

    [Fact]
    public void AFilterMayHitTheSameHeroAndMayFail()
    {
        ExpectFault("broken");
        Add("strikes", 1, hit =>
        {
            Health.TakeDamage(DamageInfo.Simple(7f, Team.Enemy));
            return hit;
        });
        Add("fails", 2, _ => throw new InvalidOperationException("broken"));
        Add("halves", 3, hit => hit with { Amount = hit.Amount / 2f });

        // The nested hit of 7 runs through no filter, or it would be halved and strike again
        // without end. The throwing filter leaves the outer hit at 10, which is then halved to 5.
        Assert.Equal(5f, Hit().HealthDamage);
        Assert.Equal(100f - 7f - 5f, Health.Current);
    }

    private DamageResult Hit() => Health.TakeDamage(DamageInfo.Simple(10f, Team.Enemy));

    private void Add(string owner, int priority, Func<DamageInfo, DamageInfo>? filter = null) => DamageFilterChain.Add(Health, owner, hit =>
    {
        Note(hit, owner);
        return filter?.Invoke(hit) ?? hit;
    }, priority);

    private DamageInfo Note(DamageInfo hit, string name)
    {
        m_Ran.Add(name);
        return hit;
    }
}
