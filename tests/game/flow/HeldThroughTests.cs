/*
 * Starts a real run with a knight and a fixed seed, then lays five things over the world in turn:
 * a card, a question, the menu, a fade and a scene. Under each one the attack is pressed and kept
 * down, and the hero must fire as soon as the heroes hear input again. A fresh press straight
 * afterwards must count too. The same round is played with mouse, pad trigger and touch, which
 * Hold translates into simulated input.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Player;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>In the whole game, whoever holds the attack when something makes way for the world attacks at once.</summary>
public sealed class HeldThroughTests : HostedTest
{
    private static readonly Vector2 s_Ground = new(900f, 300f);

    private readonly Gamepad m_Pad;

    public HeldThroughTests() : base(new HostOptions { Size = new(1280, 720), KeepsSize = true }, Startup.Stages)
    {
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        // Marks all tutorials as seen, so that no card comes up by itself and takes the input
        // under test.
        foreach (var topic in TutorialBook.All)
            Profile.Data.SetFlag(TutorialBook.Flag(topic.Id));
        m_Pad = SimulatedInput.PlugPad();
        Step(60);
        Flow.StartRun(new RunConfig { ClassId = "knight", Seed = 3 });
        StepUntil(static () => Flow.State == GameState.Run && !Flow.IsTransitioning);
        Step(300);
    }

    private static GameFlow Flow => FlowRuntime.Flow!;

    private static UIService Ui => (UIService)GameServices.Get<IUIService>()!;

    [Theory]
    [InlineData("mouse")]
    [InlineData("pad")]
    [InlineData("thumb")]
    public void TheHeroActsInTheFirstFrameInTheWorld(string hand)
    {
        (string Name, Action Open, Action Close)[] changes =
        [
            ("a lord's card", static () => Ui.ShowBossIntro(ContentDB.Bosses.All[0], null), static () => { }),
            ("a question",    static () => Ui.ShowConfirm("", "", "", null),                static () => Ui.CancelConfirms()),
            ("the menu",      static () => Flow.SetPaused(true),                            static () => Flow.SetPaused(false)),
            ("the dark",      static () => Flow.FadeTransition(null),                       static () => { }),
            ("a scene",       PlayScene,                                                    static () => { }),
        ];
        int attacks = 0;
        EventBus.Subscribe<WeaponFiredEvent>(_ => attacks++);
        foreach (var (name, open, close) in changes)
        {
            open();
            Step(6);
            // Without this check a change that never covered the world would pass, since the hero
            // would simply be attacking all along.
            Assert.False(InputFocus.IsInWorld, $"{name} did not come");
            Hold(hand, true);
            Step(6);
            close();
            // Shots fired before this point do not count. Changes with an empty Close end by
            // themselves, and StepUntil waits for that.
            attacks = 0;
            StepUntil(static () => InputFocus.HeroesHear);
            Step();
            Assert.True(attacks > 0, $"After {name} the hero does not attack.");

            // What is still fading takes no press away either.
            Hold(hand, false);
            // Two frames with the attack released make the next Hold a new press instead of a
            // continued one.
            Step(2);
            Hold(hand, true);
            Step();
            Assert.True(GameServices.Get<IInputService>()!.Intent.Fire, $"A press right after {name} is lost.");
            Hold(hand, false);
            // Lets the rest of the fade pass before the next change opens.
            Step(60);
        }
    }

    private static void PlayScene() => FlowRuntime.Cinematics!.PlayRemoteLastLord("nhalgor", CoopService.Host!.Position, trueEnding: true);

    private void Hold(string hand, bool down)
    {
        SimulatedInput.MoveMouse(s_Ground);
        if (hand == "mouse")
            SimulatedInput.SetMouseButton(MouseButton.Left, down);
        else if (hand == "pad")
            SimulatedInput.SetPadButton(m_Pad, PadButton.RightTrigger, down);
        else if (!down)
            SimulatedInput.LiftFinger(1);
        else
            PushStick();
    }

    private void PushStick()
    {
        SimulatedInput.PutFinger(1, s_Ground);
        // The finger must be seen landing before it moves, so this hand takes one frame more than
        // the others. The drag then goes from (900, 300) to (980, 300).
        Step();
        SimulatedInput.MoveFinger(1, s_Ground + new Vector2(80f, 0f));
    }
}
