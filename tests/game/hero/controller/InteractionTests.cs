/*
 * Checks which thing near the hero is offered for use, and which presses of the use button count.
 * Things are small triggers that count their uses, and the fake UI service records each prompt,
 * the last of which is read through Offered. The waits between the steps matter most: a press soon
 * after another, or soon after the prompt has changed, may not be meant for what is offered now.
 * The hero then drops it or holds it back, and is stricter with things whose IsForGood is set.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class InteractionTests : HeroTest
{
    private static readonly PlayerIntent s_Use = new() { InteractPressed = true };

    private readonly Fake m_UI;

    public InteractionTests() => m_UI = Fake.Register<IUIService>();

    /// <summary>
    /// Null both when no prompt was ever sent and when the last call took it away, so a test for
    /// null should first have seen something offered.
    /// </summary>
    private object? Offered => m_UI.CallsOf("SetInteractPrompt").LastOrDefault()?[0];

    [Fact]
    public void TheNearestThingIsOfferedAndOfTwoInOnePlaceTheMoreImportant()
    {
        var portal = AddThing(1.1f, priority: UsePriority.Portal);
        StepSeconds(0.2);
        Assert.Same(portal, Offered);

        var chest = AddThing(0.7f, priority: UsePriority.Chest);
        StepSeconds(0.2);
        Assert.Same(chest, Offered);

        // A thing that is hardly nearer does not take the prompt over.
        AddThing(0.65f, priority: UsePriority.Chest);
        StepSeconds(0.2);
        Assert.Same(chest, Offered);

        // The weapon lies a little farther off than the chest at 0.7. The two distances count as
        // one place, so the priority decides.
        var weapon = AddThing(0.75f, priority: UsePriority.Weapon);
        StepSeconds(0.2);
        Assert.Same(weapon, Offered);

        weapon.SceneObject.Destroy();
        // A single step has to do here, as a destroyed thing may not keep the prompt until the
        // next search.
        Step();
        Assert.NotSame(weapon, Offered);
    }

    [Fact]
    public void APressUsesTheThingOnceAndAtOnce()
    {
        var thing = AddThing(1f);
        // Nothing is stepped before the press, so the thing has to be found and used in the
        // press's own step.
        Press(s_Use);
        Assert.Equal(1, thing.Uses);

        thing.CanInteract = false;
        Press(s_Use);
        thing.CanInteract = true;
        // A press at something that cannot be used is forgotten: the thing is usable again right
        // after it and still gets no use.
        StepSeconds(0.3);
        Assert.Equal(1, thing.Uses);
    }

    [Fact]
    public void ADoublePressDoesNotUseWhatStandsBehind()
    {
        var weapon = AddThing(0.5f);
        var portal = AddThing(1.1f);
        Press(s_Use);
        weapon.SceneObject.Destroy();
        // Six steps are enough for the portal to take over the prompt, but not for a press to
        // count for it.
        Step(6);
        Assert.Same(portal, Offered);

        Press(s_Use);
        Assert.Equal(0, portal.Uses);

        StepSeconds(0.5);
        Press(s_Use);
        Assert.Equal(1, portal.Uses);
    }

    [Fact]
    public void APressForWhatTheFriendHasJustTakenDoesNotUseItsNeighbour()
    {
        var ware = AddThing(0.5f);
        var neighbour = AddThing(1.1f);
        StepSeconds(0.2);
        Assert.Same(ware, Offered);

        // The ware goes without having been used. The neighbour is on offer at most 0.2 s later,
        // and a press that soon may still be meant for the ware, so it is dropped.
        ware.CanInteract = false;
        StepSeconds(0.2);
        Assert.Same(neighbour, Offered);

        Press(s_Use);
        Assert.Equal(0, neighbour.Uses);

        StepSeconds(0.5);
        Press(s_Use);
        Assert.Equal(1, neighbour.Uses);
    }

    /// <summary>As a weapon does, out of a chest whose lid takes its time. A free hand takes it, and else it would cost the one in hand.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverTapsOnTakesWhatFallsOutOfTheChestOnlyIfItCostsNothing(bool isForGood)
    {
        var chest = AddThing(0.5f);
        Press(s_Use);
        chest.CanInteract = false;
        TapOn(2);
        var weapon = AddThing(0.6f, isForGood: isForGood);
        TapOn(4);

        // Both expectations in one: the chest was used once, and the weapon was taken during the
        // taps only if it is not for good.
        Assert.Equal((1, !isForGood), (chest.Uses, weapon.Uses > 0));
        // Longer than the 0.42 s between the taps. The row is broken, and the next press counts as
        // meant, even for what is for good.
        StepSeconds(0.7);
        Press(s_Use);
        Assert.True(weapon.Uses > 0);

        void TapOn(int times)
        {
            for (int tap = 0; tap < times; tap++)
            {
                StepSeconds(0.42);
                Press(s_Use);
            }
        }
    }

    /// <summary>Nobody opens a lid for so long.</summary>
    [Fact]
    public void WhoeverTapsOnForSecondsMeansWhatTheyRead()
    {
        var chest = AddThing(0.5f);
        Press(s_Use);
        chest.CanInteract = false;
        var weapon = AddThing(0.6f, isForGood: true);
        // Twelve taps take about 5 s. The six taps of the test above take about 2.5 s and are
        // still put down to the chest.
        for (int tap = 0; tap < 12; tap++)
        {
            StepSeconds(0.42);
            Press(s_Use);
        }

        Assert.True(weapon.Uses > 0);
    }

    /// <summary>As at a machine that pays now and then.</summary>
    [Fact]
    public void WhoeverTapsOnAtTheSameThingUsesItAgain()
    {
        var machine = AddThing(1f, isForGood: true);
        StepSeconds(2);
        // Ten presses about 0.3 s apart make three uses. Those that come too soon after a use are
        // dropped, but tapping on does not keep the machine shut.
        for (int tap = 0; tap < 10; tap++)
        {
            Press(s_Use);
            StepSeconds(0.3);
        }

        Assert.Equal(3, machine.Uses);
    }

    /// <summary>The lord's chest stands beside the portal, which leaves the act.</summary>
    [Theory]
    [InlineData(0.2, true,  0)]
    [InlineData(0.5, true,  0)]
    [InlineData(1.0, true,  0)]
    [InlineData(1.2, true,  1)]
    [InlineData(0.5, false, 1)]
    public void WhatCannotBeUndoneDoesNotHearASecondPressOutOfHabit(double seconds, bool isForGood, int uses)
    {
        var chest = AddThing(0.5f);
        var portal = AddThing(1.1f, isForGood: isForGood);
        // Leaves the prompt up long enough to count as read. Without this wait a press could be
        // held back for that reason alone.
        StepSeconds(2);
        Press(s_Use);
        chest.CanInteract = false;
        // Press takes a step of its own, so one frame is taken off to let it land the given time
        // after the first press.
        StepSeconds(seconds - 1.0 / 60);

        Assert.Same(portal, Offered);
        // IsUseReady has to agree with what the press then does.
        Assert.Equal(uses > 0, Hero.IsUseReady);
        Press(s_Use);
        Assert.Equal(1, chest.Uses);
        Assert.Equal(uses, portal.Uses);
    }

    [Fact]
    public void WhoeverWalksUpToWhatCannotBeUndoneAndPressesOnceIsHeard()
    {
        var portal = AddThing(1f, isForGood: true);
        Press(s_Use);
        // The press came before the prompt could be read. It is not lost but held back, and is
        // carried out later without a second one.
        Assert.Equal(0, portal.Uses);

        StepSeconds(2);
        Assert.Equal(1, portal.Uses);
    }

    /// <summary>Such as the next ware of a shop.</summary>
    [Fact]
    public void WhoeverHasWalkedOnIsHeardByTheNextThing()
    {
        var first = AddThing(0.5f, isForGood: true);
        var next = AddThing(3f, isForGood: true);
        StepSeconds(2);
        Press(s_Use);
        first.CanInteract = false;
        StepSeconds(0.4);
        // Brings the next thing from 3 to 0.5 away. Without the move, a press 0.4 s after the
        // first would be dropped as habit.
        Hero.Teleport(Hero.Position + new Vector2(2.5f, 0f));
        Press(s_Use);
        StepSeconds(0.4);
        Assert.Equal((1, 1), (first.Uses, next.Uses));
    }

    /// <summary>The first was only looked at.</summary>
    [Fact]
    public void WhoeverPressesOnArrivingAtTheNextThingIsHeard()
    {
        var first = AddThing(0.5f, isForGood: true);
        var next = AddThing(3f, isForGood: true);
        StepSeconds(2);
        Hero.Teleport(Hero.Position + new Vector2(2.5f, 0f));
        // The hero has been at the next thing for only 0.12 s when it presses, so the press is
        // given time to take effect.
        StepSeconds(0.12);
        Press(s_Use);
        StepSeconds(0.4);
        Assert.Equal((0, 1), (first.Uses, next.Uses));
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(0.6)]
    [InlineData(0.9)]
    public void ASecondPressOutOfHabitIsNotKeptForLater(double seconds)
    {
        var machine = AddThing(1f, isForGood: true);
        StepSeconds(2);
        Press(s_Use);
        StepSeconds(seconds);
        Press(s_Use);
        // A press held back on arrival would be carried out in this time. One that follows a use
        // is dropped, so the count stays at 1.
        StepSeconds(2);
        Assert.Equal(1, machine.Uses);
    }

    [Fact]
    public void NobodyPaysAPriceThatHasChangedUnderTheirHands()
    {
        var altar = AddThing(1f, isForGood: true);
        StepSeconds(2);

        // The friend has paid for it in this very frame.
        altar.Prompt = "Offer 30 gold";
        Press(s_Use);
        // Still too soon after the change. This press does not start the wait anew, as the one 0.3
        // s later, about 1.2 s after the change, is heard.
        StepSeconds(0.9);
        Press(s_Use);
        Assert.Equal(0, altar.Uses);

        StepSeconds(0.3);
        Press(s_Use);
        Assert.Equal(1, altar.Uses);
    }

    /// <summary>Whoever has looked at the map at the way out means the next press, and whoever has closed a question by the same button may not.</summary>
    [Theory]
    [InlineData(Key.M, 1)]
    [InlineData(Key.E, 0)]
    public void OnlyTheButtonThatUsesThingsIsPressedAgainOutOfHabit(Key closes, int uses)
    {
        var portal = AddThing(1f, isForGood: true);
        var screen = FakeCover.Lay(Cover.Panel);
        StepSeconds(2);
        // The key is down while the panel is still open, so the hero can tell which key closed it.
        // E is the use button and counts as a first press, which makes the press 0.2 s later a
        // habit.
        SimulatedInput.SetKey(closes, true);
        Step();
        SimulatedInput.SetKey(closes, false);
        screen.Cover = Cover.None;
        StepSeconds(0.2);
        Press(s_Use);
        StepSeconds(0.3);
        Assert.Equal(uses, portal.Uses);

        StepSeconds(1);
        Press(s_Use);
        Assert.Equal(uses + 1, portal.Uses);
    }

    /// <summary>As a knight does who rams his way to it.</summary>
    [Fact]
    public void WhoeverComesBySkillIsHeardLikeWhoeverWalks()
    {
        var portal = AddThing(1f, isForGood: true);
        Hero.ControlsLocked = true;
        StepSeconds(1);
        Hero.ControlsLocked = false;
        // The press comes just two steps after the controls are free again. It has to be carried
        // out within 0.4 s and not be dropped.
        Step(2);
        Press(s_Use);
        StepSeconds(0.4);
        Assert.Equal(1, portal.Uses);
    }

    [Fact]
    public void ThingsMayGoWhileTheHeroLooksElsewhere()
    {
        var thing = AddThing(1f);
        Step();
        Hero.Enabled = false;
        // The hero is disabled and does not notice. It wakes with a thing that is gone and has to
        // clear the prompt in its first step.
        thing.SceneObject.Destroy();
        Step(3);
        Hero.Enabled = true;
        Step();
        Assert.Null(Offered);
    }

    [Fact]
    public void AnOpenPanelTakesThePromptAway()
    {
        AddThing(1f);
        Step();
        Assert.NotNull(Offered);

        FakeCover.Lay(Cover.Panel);
        Step();
        Assert.Null(Offered);
    }

    private static Thing AddThing(float distance, int priority = 0, bool isForGood = false)
    {
        // The hero reaches from a little above its feet.
        var thing = AddSolid<CircleCollider>(Layers.Interactable, new(distance, 0.3f), circle => circle.Radius = 0.1f).Add<Thing>();
        // A trigger blocks nobody, so things can stand close to the hero without pushing it away.
        thing.SceneObject.Get<CircleCollider>()!.IsTrigger = true;
        thing.Priority = priority;
        thing.IsForGood = isForGood;
        return thing;
    }

    private sealed class Thing : Component, IInteractable
    {
        public int Uses { get; private set; }
        /// <summary>
        /// False once the object is destroyed or disabled, whatever was set, so the tests can take
        /// a thing away in either manner.
        /// </summary>
        public bool CanInteract { get => IsActiveAndEnabled && field; set; } = true;
        public string Prompt { get; set; } = "Use";
        public int Priority { get; set; }
        public bool IsForGood { get; set; }

        public void Interact(IPlayer player) => Uses++;
    }
}
