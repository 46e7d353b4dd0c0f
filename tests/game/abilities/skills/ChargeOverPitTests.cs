/*
 * Casts two skills that carry the hero along at the edge of a pit: he has to cross a narrow one,
 * while in a wide one he falls, loses control for a moment and pays with health.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class ChargeOverPitTests : CastTest
{
    [Theory]
    [InlineData("knight_shield_bash", 2)]
    [InlineData("ranger_shadow_roll", 2)]
    [InlineData("knight_shield_bash", 9)]
    public void ASkillThatCarriesTheHeroOnTakesItOverAPitAsADashDoes(string skill, int width)
    {
        // The hero starts at x = 0.5, half a unit before the edge. Width 2 ends the pit at x = 3,
        // within the skill's run; width 9 ends it at x = 10, beyond it.
        var pit = new RectInt(1, -4, width, 8);
        var grid = new CellGrid(new RectInt(-10, -10, 25, 20));
        grid.CarveRect(grid.Bounds, room: 0, CellFlags.None);
        grid.FlagRect(pit, CellFlags.Pit);
        var theme = BiomeTheme.For(null);
        new SceneObject("Hazards").Add<HazardField>().Build(grid, theme, new DungeonPainter(null, grid, theme, seed: 1), null, Vector2.Zero);
        Hero.Teleport(new Vector2(0.5f, 0f));

        Cast(skill);
        StepSeconds(0.45);

        // Whoever lands in it still falls, and cannot walk out of the fall.
        bool landsBehind = width < 4;
        Assert.Equal(!landsBehind, Hero.ControlsLocked);
        StepSeconds(0.55);
        Assert.False(Hero.ControlsLocked);
        Assert.Equal(landsBehind, Hero.Position.X > pit.XMax);
        Assert.Equal(landsBehind ? 0f : 0.12f * Hero.Health.Max, Lost(Hero.Health), 1);
    }
}
