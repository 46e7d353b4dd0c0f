/*
 * Checks how Factory brings heroes into the game and what they start with: class, weapons, curses,
 * skin and colour. HeroTest has already spawned one hero, so a test that needs another start
 * despawns it or spawns over it. Services are faked where the loadout asks them.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class PlayerFactoryTests : HeroTest
{
    [Fact]
    public void ThereIsOneHeroAtATimeAndAnUnknownClassIsTheFirst()
    {
        var first = Hero;
        var heard = new List<IPlayer>();
        // Subscribed after the first hero appeared, so only the second spawn is heard.
        EventBus.Subscribe<PlayerSpawnedEvent>(spawn => heard.Add(spawn.Player));
        Hero = Spawn(run: null, classId: "jester");

        Assert.False(first.Exists());
        Assert.Equal(("Hero_knight", "knight"), (Hero.SceneObject.Name, Hero.ClassId));
        Assert.Same(Hero, Party.Own.Hero);
        Assert.Equal([Hero], heard);
        Assert.Contains("Unknown class 'jester'", Assert.Single(Warnings));

        // Despawning must also clear the party's reference, or others would go on using a hero
        // that is gone.
        Factory.Despawn();
        Assert.Null(Party.Own.Hero);
    }

    [Fact]
    public void AResumedRunGivesBackItsCursesAndItsWeaponsAsTheyWereRolled()
    {
        Factory.Despawn();
        // The builder offers a spear, so finding the saved weapons proves that a resumed run does
        // not start with the signature weapon.
        Fake.Register<IHeroBuilder>().Answers("SignatureWeapon", ContentDB.Weapons["w_spear"]);
        Run.Curses["chest"] = [StatMod.Pct(StatType.Damage, -0.15f)];
        Run.WeaponIds = ["w_rusty_sword", "w_katana"];
        // The first slot has no saved instance and is built from its id alone. The second keeps
        // its rolled rarity, and slot 1 is in hand at once.
        Run.WeaponInstances = [null, new() { DefId = "w_katana", Rarity = Rarity.Legendary }];
        Run.ActiveWeaponSlot = 1;
        Hero = Spawn(Run);

        Assert.Equal("w_rusty_sword", Hero.Weapons.Get(0)!.Id);
        Assert.Equal(("w_katana", Rarity.Legendary), (Hero.Weapons.Current!.Id, Hero.Weapons.Current.Rarity));
        Assert.Equal(Rarity.Legendary, Run.WeaponInstances[1]?.Rarity);
        Assert.True(Hero.Stats.HasSource("chest"));

        Press(new() { SwapPressed = true });
        Assert.Equal("w_rusty_sword", Hero.Weapons.Current.Id);
    }

    [Fact]
    public void ASecondHeroFollowsItsOwnPlayer()
    {
        // The friend is steered by its own delegate and the own hero by Intent, so opposite
        // directions show any mix-up of the two.
        var second = Factory.SpawnFriend("ranger", Vector2.Zero, Run, () => new PlayerIntent { Move = Vector2.Left });
        Intent = new() { Move = Vector2.Right };
        StepSeconds(0.5);

        Assert.True(second.Position.X < -1f && Hero.Position.X > 1f);
        Assert.Same(second, Party.Friend.Hero);
        Assert.Same(Hero, Party.Own.Hero);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFriendOfTheSameClassWearsAnotherSkinIfOneIsOwned(bool isOwned)
    {
        Fake.Register<IProgressionService>().Answers("OwnsSkin", isOwned);
        string usual = PlayerLoadout.ResolveSpriteSet("knight", Hero.Class);

        Assert.Equal(isOwned, PlayerLoadout.ResolveFriendSpriteSet("knight", Hero.Class) != usual);
    }

    [Theory]
    [InlineData("", 4, false)]
    [InlineData("", 5, true)]
    [InlineData("helm armor gloves boots", 4, true)]
    public void AFullSetLendsItsColour(string pieces, int worn, bool isTinted)
    {
        // Blank text yields no piece at all, so a set that names four pieces is full with four
        // worn.
        var set = new SetDef { PieceIds = pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries), Tint = Color.FromRgb(0x804020) };
        Fake.Register<IInventoryService>().Answers("ActiveSets", new[] { new SetBonusState(set, worn, []) });

        Assert.Equal(isTinted ? set.Tint : Color.White, PlayerLoadout.ResolveSetTint("knight"));
    }
}
