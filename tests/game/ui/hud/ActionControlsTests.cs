/*
 * Checks the HUD's buttons for skill, dash, flask, attack and weapon swap. The abstract class
 * holds the tests that both forms must pass, and xUnit runs them once for each sealed subclass,
 * which picks desktop or phone and names its own swap element. HudTest has built the hero and the
 * HUD before this constructor runs, so a change to a fake or to the hero shows after the next
 * Step. The phone class adds tests of touch, handedness and the town.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>The same hero on the desktop's panel and on the phone's buttons.</summary>
public abstract class ActionControlsTests : HudTest
{
    protected ActionControlsTests(bool isPhone) : base(isPhone)
    {
        // The hero's skill is a fake behind an interface, so the cast goes through object to reach
        // Answers.
        Skill = ((Fake)(object)Hero.Skill).Answers("Equipped", new SkillDef { Id = "bash", EnergyCost = 30f });
        Potions = Fake.Register<IPotionService>().Answers("FlaskCharges", 2);
        Hero.Energy = Hero.MaxEnergy = 50f;
        Step();
    }

    protected Fake Skill { get; }

    protected Fake Potions { get; }

    protected abstract string SwapContent { get; }

    [Fact]
    public void TheSkillShowsItsCostAndItsWait()
    {
        Assert.Equal("30", TextOf("Skill/Cost"));
        Assert.Equal("", TextOf("Skill/Seconds"));

        // Seconds are rounded up: 3.2 left reads as 4. Energy of 29 is one short of the cost of
        // 30, so the cost turns to the bad colour.
        Skill.Answers("Cooldown01", 0.5f).Answers("CooldownRemaining", 3.2f);
        Hero.Energy = 29f;
        Step();
        Assert.Equal("4", TextOf("Skill/Seconds"));
        Assert.Equal(0.5f, Get<Image>("Skill/Cooldown").FillAmount);
        Assert.Equal(UITheme.Bad, Get<CanvasText>("Skill/Cost").Color);

        // A tenth off makes the cost 30 * 0.9 = 27, which the 29 energy covers again.
        Hero.Stats.SetBase(StatType.EnergyCostReduction, 0.1f);
        Step();
        Assert.Equal(UITheme.Energy, Get<CanvasText>("Skill/Cost").Color);
    }

    [Fact]
    public void ThingsThatTheHeroLacksAreNotThere()
    {
        Assert.False(Shows(SwapContent));
        var weapons = (Fake)(object)Hero.Weapons;
        // Slot 1 alone holds a weapon; asking for another slot gives null.
        weapons.Answers("SlotCount", 2).Does("Get", arguments => arguments[0] is 1 ? new WeaponDef { Id = "bow" } : null);
        Step();

        Assert.True(Shows(SwapContent));
    }

    [Fact]
    public void DashesAreCountedForHeroesWithSeveral()
    {
        Hero.DashCharges = 1;
        Step();
        Assert.False(Shows("Dash/Pip0"));

        Hero.DashCharges = 2;
        Step();
        // Two pips stay although no charge is left, so the row follows the most charges seen and
        // not the present number.
        Hero.DashCharges = 0;
        Step();
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(index => Shows("Dash/Pip" + index)));
    }

    [Fact]
    public void AGuestWithoutAHeroSeesTheOneThatTheHostDescribes()
    {
        // With the hero gone, the numbers can come from nothing but the remote description.
        Hero.SceneObject.Destroy();
        HudControls.Remote = new HudControls.RemoteHero { SkillId = "knight_judgement", Skill01 = 1f, SkillSeconds = 16, Flask = 5 };
        Step(2);

        Assert.Equal("16", TextOf("Skill/Seconds"));
        Assert.Equal("5", TextOf("Flask/Charges"));
    }
}

public sealed class DesktopControlsTests() : ActionControlsTests(isPhone: false)
{
    protected override string SwapContent => "Offhand/Content";
}

public sealed class PhoneControlsTests() : ActionControlsTests(isPhone: true)
{
    protected override string SwapContent => "Swap";

    [Fact]
    public void AnAttackIsHeldUntilTheFingerLiftsAlsoThroughAScene()
    {
        var input = Fake.Register<IInputService>();
        SimulatedInput.PutFinger(1, Find("Attack").ScreenRect.Center);
        Step();
        Ui.HudCinematic(true);
        Step(30);
        // One call in thirty steps: the press is sent when it begins and not repeated, and the
        // scene does not release it.
        Assert.Equal([true], input.CallsOf("SetAttackButtonHeld").Select(call => call[0]));

        SimulatedInput.LiftFinger(1);
        Step();
        Assert.Equal([true, false], input.CallsOf("SetAttackButtonHeld").Select(call => call[0]));
    }

    [Fact]
    public void AnEmptyFlaskIsNotDrunk()
    {
        var input = Fake.Register<IInputService>();
        var audio = Fake.Register<IAudioService>();
        FakeHero.SpawnFriend();
        // The answer depends on who is acting: one charge for the host, none for the friend. The
        // first tap gets through only if the charges are asked for in the host's name.
        Potions.Does("FlaskCharges", _ => Party.Acting == Party.Own ? 1 : 0);
        Tap("Flask");
        Potions.Answers("FlaskCharges", 0);
        Tap("Flask");

        // The first tap is the single press; the second finds no charges and plays the error sound
        // instead.
        Assert.Single(input.CallsOf("PressFlask"));
        Assert.Equal("sfx.ui_error", Assert.Single(audio.CallsOf("PlayUi"))[0]);
    }

    [Fact]
    public void LeftHandedPlayersHaveTheButtonsOnTheLeft()
    {
        // On a screen 1280 wide the centre lies 116 from the right edge, at 1164. Left-handed it
        // is mirrored to 116.
        Assert.Equal(1280f - 2f * 58f, Find("Attack").ScreenRect.Center.X, Near);
        Save.Profile.Data.Settings.LeftHanded = true;
        Step();

        Assert.Equal(2f * 58f, Find("Attack").ScreenRect.Center.X, Near);
    }

    [Fact]
    public void InTheTownTheButtonForThingsTakesThePlaceOfTheAttack()
    {
        Runs.Answers("InRun", false);
        Flow.Answers("State", GameState.Hub);
        // State and InRun have to be answered before this call, which makes the HUD choose its
        // parts from them.
        Ui.Hud.RefreshMode();
        Ui.SetInteractPrompt(Fake.Of<IInteractable>());
        Step(2);

        Assert.False(Shows("Attack"));
        Assert.True(Shows("Interact"));
        Assert.Equal(1280f - 2f * 62f, Find("Interact").ScreenRect.Center.X, Near);
    }

    private void Tap(string button)
    {
        // On the phone form HudTest lets the mouse count as touch, so a click is a tap.
        SimulatedInput.Click(Find(button).ScreenRect.Center);
        Step(2);
    }
}
