/*
 * Raises a secret wall at the east side of a small carved room and checks what breaks it: weapons,
 * blasts and dashes, but nothing during a fight. Raise replaces the wall, while grid, theme and
 * painter are shared by all walls of a test. The two callbacks given to the wall tie it to
 * m_Reveals and m_IsFight, which tests read and set.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>A hero stands a step to the west of the wall.</summary>
public sealed class SecretWallTests : WeaponTest
{
    private readonly CellGrid m_Grid = new(new RectInt(-6, -4, 12, 8));
    private readonly BiomeTheme m_Theme;
    private readonly DungeonPainter m_Painter;
    private SecretWall m_Wall = null!;
    /// <summary>
    /// The wall asks through a callback, so a change takes effect on a wall that already stands.
    /// </summary>
    private bool m_IsFight;
    private int m_Reveals;

    public SecretWallTests()
    {
        ContentDB.EnsureInitialized();
        m_Grid.CarveRect(new RectInt(-5, -3, 6, 6), room: 0, CellFlags.None);
        m_Theme = BiomeTheme.For(ContentDB.Biomes["crypts"]);
        m_Painter = new DungeonPainter(null, m_Grid, m_Theme, seed: 1);
        m_Painter.PaintAll();
        Raise();
    }

    [Fact]
    public void EveryWeaponOfTheGameBreaksIt()
    {
        List<string> useless = [];
        // The wall begins at x = 1, which leaves 0.6 units for the shortest weapons.
        Hero.Teleport(new Vector2(0.4f, 0f));
        foreach (var weapon in ContentDB.Weapons.All)
        {
            Raise();
            // Refilled for each weapon, so that none fails for what the one before has spent.
            Hero.Energy = Hero.MaxEnergy;
            var held = Equip(WeaponRolls.Ensure(weapon)!);
            for (int attack = 0; attack < 8 && !m_Wall.Broken; attack++)
            {
                Hold(1.5f);
                Wait(0.5f);
            }

            if (!m_Wall.Broken)
                useless.Add(weapon.Id);
            held.Dispose();
            // Shots still in flight would otherwise hit the next wall and credit the wrong weapon.
            Shots.ClearTeam(Team.Player, withFx: false);
        }

        // Failures are gathered first, so that the message names all useless weapons at once.
        Assert.Equal("", string.Join(' ', useless));
    }

    /// <summary>
    /// Three melee blows or one explosion break it, and the explosion may even come from an enemy.
    /// An enemy's melee and a neutral hazard do nothing, nor does any blast during a fight.
    /// </summary>
    [Theory]
    [InlineData(Team.Player,  DamageFlags.Melee,     false, 3)]
    [InlineData(Team.Player,  DamageFlags.Explosion, false, 1)]
    [InlineData(Team.Enemy,   DamageFlags.Explosion, false, 1)]
    [InlineData(Team.Enemy,   DamageFlags.Melee,     false, 0)]
    [InlineData(Team.Neutral, DamageFlags.Hazard,    false, 0)]
    [InlineData(Team.Player,  DamageFlags.Explosion, true,  0)]
    public void ItTakesThreeBlowsOrOneBlastButNothingDuringAFight(Team team, DamageFlags flags, bool isFight, int hitsNeeded)
    {
        m_IsFight = isFight;
        int hits = 0;
        for (; hits < 5 && !m_Wall.Broken; hits++)
            m_Wall.SceneObject.Get<IDamageable>()!.TakeDamage(new DamageInfo { Amount = 1f, SourceTeam = team, Flags = flags });

        // The loop stops at five blows, so 5 stands for a wall that never broke.
        Assert.Equal(hitsNeeded == 0 ? 5 : hitsNeeded, hits);
        Assert.Equal(hitsNeeded == 0 ? 0 : 1, m_Reveals);
        StepSeconds(0.2);
        Assert.Equal(hitsNeeded == 0, m_Wall.Exists());
    }

    [Theory]
    [InlineData(1f, 0f, true)]
    [InlineData(0f, 1f, false)]
    [InlineData(-1f, 0f, false)]
    public void OnlyADashIntoItBreaksItAlsoWhenTheHeroLeansOnIt(float x, float y, bool breaks)
    {
        Hero.Velocity = new Vector2(x, y);
        Step();
        Assert.False(m_Wall.Broken);

        // A hero leaning on the wall has no speed, so the direction has to come from the dash
        // event.
        Hero.Velocity = Vector2.Zero;
        Hero.IsDashing = true;
        EventBus.Publish(new PlayerDashedEvent(new Vector2(x, y), Hero));
        Step();
        Assert.Equal(breaks, m_Wall.Broken);
    }

    [Fact]
    public void ANewPlayerIsToldOnceWhenItCanBeBroken()
    {
        var screen = Fake.Register<IUIService>();
        Profile.Load();
        m_IsFight = true;
        Step();
        Assert.Empty(screen.CallsOf(nameof(IUIService.ShowToast)));

        m_IsFight = false;
        Step();
        // Even with the flags cleared and a new wall raised, the steps after the fight must show
        // one toast in all.
        Profile.Data.Flags.Clear();
        Raise();
        Step();
        Assert.Single(screen.CallsOf(nameof(IUIService.ShowToast)));
    }

    private void Raise()
    {
        // OrNone covers the first call, when there is no wall yet, and a wall that has already
        // been destroyed.
        m_Wall.OrNone()?.SceneObject.Destroy();
        var door = new DoorwayPlan { Side = Side.East, Cells = new RectInt(1, -1, 1, 3), Sealed = true };
        m_Wall = SecretWall.Create(new SceneObject("Props"), door, m_Theme, m_Painter, () => m_Reveals++, () => !m_IsFight);
    }
}
