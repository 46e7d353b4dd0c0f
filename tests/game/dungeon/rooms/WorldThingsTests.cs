/*
 * Tests the small things that stand in a room: levers to use, names that fade with distance, and
 * figures that turn towards a hero. Each test attaches one of them to the bare object m_Thing,
 * moves the host hero about and steps the game. For levers, callbacks that throw on purpose show
 * that a broken one is caught and logged and doesn't stop the game.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Localization;

namespace Veyldrift.Tests;

public sealed class WorldThingsTests : GameTest
{
    private readonly FakeHero m_Hero;
    private readonly SceneObject m_Thing;

    public WorldThingsTests()
    {
        m_Thing = new SceneObject("Lever");
        m_Hero = FakeHero.SpawnHost();
    }

    [Fact]
    public void AThingRestsAfterEachUseEvenOneThatFails()
    {
        int uses = 0;
        // Counts the use before throwing, so failed uses can be counted.
        void Jam(IPlayer hero) => throw new InvalidOperationException($"{++uses}");
        var lever = WorldInteractable.Add(m_Thing, "ui.dungeon.prompt.talk", Jam, 1f, default, 0, isForGood: false);

        lever.Interact(m_Hero);
        // Falls into the rest after the first use and is ignored. The rest still holds after 20
        // steps and is over after 22, so only the third call gets through.
        lever.Interact(m_Hero);
        Step(20);
        Assert.False(lever.CanInteract);
        Step(2);
        lever.Interact(m_Hero);

        Assert.Equal(2, uses);
        // Two failures, but one warning: the same failure of the same thing is logged only once.
        Assert.Single(Warnings, warning => warning.Contains("interactable.interact.Lever"));
    }

    [Fact]
    public void ABrokenQuestionMakesAThingUselessAndIsLoggedOnce()
    {
        var lever = WorldInteractable.Add(m_Thing, "ui.dungeon.prompt.talk", null, 1f, default, 0, isForGood: false);
        lever.CanInteractFn = () => throw new InvalidOperationException("can");
        lever.PromptFn = () => throw new InvalidOperationException("prompt");

        for (int i = 0; i < 3; i++)
        {
            Assert.False(lever.CanInteract);
            // A prompt that throws falls back to the text of the key given to Add.
            Assert.Equal(Loc.T("ui.dungeon.prompt.talk"), lever.Prompt);
        }

        // Three rounds ask both questions, yet each of the two broken callbacks is logged once.
        Assert.Equal(2, Warnings.Count());
        lever.PromptFn = () => "";
        // An empty prompt is a valid answer and doesn't bring back the fallback.
        Assert.Equal("", lever.Prompt);
    }

    /// <summary>
    /// The numbers fit a straight fall from 1 to 0.3 over the 1.5 units past showDistance: at 5, 1
    /// - 0.7 * (1 / 1.5) = 0.533. Far away the name stays faintly visible at 0.3.
    /// </summary>
    [Theory]
    [InlineData(4f, 1f)]
    [InlineData(5f, 0.533f)]
    [InlineData(9f, 0.3f)]
    public void ANameFadesWithTheDistance(float distance, float alpha)
    {
        m_Hero.Teleport(new(distance, 0f));
        var name = Nameplate.Create(m_Thing, "ui.dungeon.prompt.talk", default, Color.White, 2f, showDistance: 4f);
        var text = name.SceneObject.Get<WorldText>()!;

        Step();
        Assert.Equal(alpha, text.Color.A, 0.01f);

        Nameplate.Suppressed = true;
        // Suppression fades the name out completely, below the 0.3 that distance alone leaves.
        Step(24);
        Assert.Equal(0f, text.Color.A);
    }

    [Fact]
    public void ANameFollowsTheLanguage()
    {
        var text = Nameplate.Create(m_Thing, "ui.dungeon.prompt.talk", default, Color.White, 2f).SceneObject.Get<WorldText>()!;

        Loc.SetLanguage(Language.Russian);

        // No step in between: the text has to change with the language itself, not at the next
        // update.
        Assert.Equal(Loc.T("ui.dungeon.prompt.talk"), text.Text);
    }

    [Fact]
    public void AFigureTurnsToAHeroInRange()
    {
        var figure = m_Thing.Add<SpriteRenderer>();
        NpcFacing.Add(figure, range: 4f);

        void Look(float heroX, bool isFlipped)
        {
            m_Hero.Teleport(new(heroX, 1f));
            Step(13);
            Assert.Equal(isFlipped, figure.FlipX);
        }

        // The calls build on each other. The figure flips for a hero on its left, then keeps its
        // side for one almost straight above (0.1) and for one beyond its range of 4, and turns
        // back only for a hero clearly to the right and in range.
        Look(-2f, true);
        Look(0.1f, true);
        Look(5f, true);
        Look(2f, false);
    }
}
