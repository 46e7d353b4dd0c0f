/*
 * Checks how a living hero follows changes to its effects, stats, pet, skin and class. A fake hero
 * builder supplies effects and stats, and a fake registry hands out Effect objects that write
 * their start and end to the shared m_Log, where the tests read what was started and stopped. The
 * tests for the town spawn a hero without a run and then change what the progression service says.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class LoadoutTests : HeroTest
{
    private readonly List<string> m_Log = [];
    private readonly Fake m_Builder;

    public LoadoutTests()
    {
        m_Builder = Fake.Register<IHeroBuilder>();
        // Knows every id but "unknown". An entry is the id followed by the third argument, which
        // is how many times the id was listed, so "+a2" is the start of an effect listed twice.
        Fake.Register<IEffectRegistry>()
            .Does("Has", call => (string?)call[0] != "unknown")
            .Does("Activate", call => new Effect(m_Log, $"{call[0]}{call[2]}"));
    }

    [Fact]
    public void OnlyTheEffectsThatChangedStartAnew()
    {
        // The two a's become one effect with a count of 2, the empty id is passed over silently,
        // and the unknown one costs a single warning.
        m_Builder.Answers("StartingEffects", new[] { "a", "b", "", "a", "unknown" });
        Hero.SyncLoadoutEffects();
        Assert.Equal(["+a2", "+b1"], m_Log);
        Assert.Contains("'unknown'", Assert.Single(Warnings));

        m_Log.Clear();
        m_Builder.Answers("StartingEffects", new[] { "b", "a" });
        Hero.SyncLoadoutEffects();
        // The count of b is still 1, so it runs on untouched. That of a fell from 2 to 1, so the
        // old effect ends before the new one starts.
        Assert.Equal(["-a2", "+a1"], m_Log);

        m_Log.Clear();
        Factory.Despawn();
        // Sorted, because the order in which the effects end does not matter here.
        Assert.Equal(["-a1", "-b1"], m_Log.Order());
    }

    [Fact]
    public void NewGearChangesOnlyWhatGearGaveDuringARun()
    {
        Hero.Stats.SetMods("boon", StatMod.Flat(StatType.Damage, 1f));
        Hero.Stats.SetMods("meta.item.1", StatMod.Flat(StatType.Damage, 2f));
        m_Builder.Does("BuildStats", _ =>
        {
            m_Log.Add("built");
            var stats = new StatSheet();
            stats.SetMods("meta.set.x", StatMod.Flat(StatType.Damage, 4f));
            stats.SetMods("other", StatMod.Flat(StatType.Damage, 8f));
            return stats;
        });

        // Both events come before the next step, and together they lead to a single rebuild.
        EventBus.Publish(new ItemEquippedEvent("knight", GearSlot.Helm, 1));
        EventBus.Publish(new ItemEquippedEvent("knight", GearSlot.Boots, 2));
        Step(2);

        Assert.Equal(["built"], m_Log);
        var sources = new[] { "boon", "meta.item.1", "meta.set.x", "other" }.Where(Hero.Stats.HasSource);
        // The boon stays, as it did not come from gear. The old item goes, since the new sheet
        // lacks it, and the set comes in. "other" is in the new sheet too, but is not gear and is
        // left out.
        Assert.Equal(["boon", "meta.set.x"], sources);
    }

    [Fact]
    public void ChangingArmourInAFightHealsNobody()
    {
        float plate = 0f;
        m_Builder.Does("BuildStats", _ =>
        {
            var stats = new StatSheet();
            stats.SetMods("meta.item.1", StatMod.Flat(StatType.MaxHealth, plate));
            return stats;
        });
        Hero.Health.SetShare(0.25f);

        for (int i = 0; i < 9; i++)
        {
            // Switches between 40 and 0, so the maximum goes up and down by turns. Anything gained
            // by a change would add up over the nine rounds.
            plate = 40f - plate;
            EventBus.Publish(new ItemEquippedEvent("knight", GearSlot.Armor, 1));
            Step(2);
            Assert.Equal(0.25f, Hero.Health.Normalized, 0.001f);
        }
    }

    [Fact]
    public void InTheTownTheHeroTakesAnotherPetAlongAtOnce()
    {
        string PetNames() => string.Join(' ', Scene.Roots.ToArray().Select(root => root.Name).Where(name => name.StartsWith("Pet_")));
        var progression = Fake.Register<IProgressionService>().Answers("SelectedClass", "knight");
        progression.Answers("EquippedPet", ContentDB.Pets.All[0].Id);
        Hero = Spawn(run: null);
        Assert.Equal("Pet_" + ContentDB.Pets.All[0].Id, PetNames());

        progression.Answers("EquippedPet", ContentDB.Pets.All[1].Id);
        StepSeconds(0.6);
        // The names of all pets in the scene are joined, so an old pet left behind would make this
        // fail too.
        Assert.Equal("Pet_" + ContentDB.Pets.All[1].Id, PetNames());

        Factory.Despawn();
        Assert.Empty(PetNames());
    }

    [Fact]
    public void InTheTownTheHeroPutsOnAnotherSkinAtOnce()
    {
        var progression = new ProgressionService();
        // A real service, registered before the spawn, so that the hero is there to hear of the
        // new skin. No step follows EquipSkin, so the sprite has to change within that call.
        GameServices.Register<IProgressionService>(progression);
        Hero = Spawn(run: null);
        Step();
        var before = Hero.BodyRenderer!.Sprite;

        progression.EquipSkin("knight", "skin_knight_alt");
        Assert.NotEqual(before, Hero.BodyRenderer.Sprite);
    }

    [Fact]
    public void TheHubsHeroBecomesTheClassThatIsChosen()
    {
        Hero = Spawn(run: null);
        var progression = Fake.Register<IProgressionService>().Answers("SelectedClass", "knight");
        // As long as the chosen class is the hero's own, a whole second passes without a new hero.
        StepSeconds(1);
        Assert.True(Hero.Exists());

        progression.Answers("SelectedClass", "ranger");
        // The new hero can only come from a registered factory. It is read from Party.Own further
        // down, since the Hero held here is the old one.
        GameServices.Register<IPlayerFactory>(Factory);
        StepSeconds(0.6);
        Assert.False(Hero.Exists());
        Assert.Equal("ranger", Party.Own.Hero!.ClassId);
    }

    private sealed class Effect : IDisposable
    {
        private readonly List<string> m_Log;
        private readonly string m_Name;

        public Effect(List<string> log, string name)
        {
            (m_Log, m_Name) = (log, name);
            m_Log.Add("+" + name);
        }

        public void Dispose() => m_Log.Add("-" + m_Name);
    }
}
