using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class InteractionTests : HeroTest
{
    private static readonly PlayerIntent s_Use = new() { InteractPressed = true };

    private readonly Fake m_UI;

    public InteractionTests() => m_UI = Fake.Register<IUIService>();

    private object? Offered => m_UI.CallsOf("SetInteractPrompt").LastOrDefault()?[0];

    [Fact]
    public void TheNearestOfTheMostImportantThingsInReachIsOffered()
    {
        AddThing(0.5f, priority: 0);
        AddThing(1.4f, priority: 9);
        var far = AddThing(1.2f, priority: 1);
        StepSeconds(0.2);
        Assert.Same(far, Offered);

        // A thing that is hardly nearer does not take the prompt over.
        AddThing(1.18f, priority: 1);
        StepSeconds(0.2);
        Assert.Same(far, Offered);

        var near = AddThing(1f, priority: 1);
        StepSeconds(0.2);
        Assert.Same(near, Offered);

        near.SceneObject.Destroy();
        Step();
        Assert.NotSame(near, Offered);
    }

    [Fact]
    public void APressUsesTheThingOnceAndAtOnce()
    {
        var thing = AddThing(1f);
        Press(s_Use);
        Assert.Equal(1, thing.Uses);

        thing.CanInteract = false;
        Press(s_Use);
        thing.CanInteract = true;
        StepSeconds(0.3);
        Assert.Equal(1, thing.Uses);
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

    private static Thing AddThing(float distance, int priority = 0)
    {
        // The hero reaches from a little above its feet.
        var thing = AddSolid<CircleCollider>(Layers.Interactable, new(distance, 0.3f), circle => circle.Radius = 0.1f).Add<Thing>();
        thing.SceneObject.Get<CircleCollider>()!.IsTrigger = true;
        thing.Priority = priority;
        return thing;
    }

    private sealed class Thing : Component, IInteractable
    {
        public int Uses { get; private set; }
        public bool CanInteract { get; set; } = true;
        public string Prompt => "Use";
        public int Priority { get; set; }

        public void Interact(IPlayer player) => Uses++;
    }
}
