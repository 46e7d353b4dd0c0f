/*
 * Checks the rings and plates that are kept below the Coop object while two play. Each test seats
 * a friend or an online guest and then reads the enabled sprites, or the texts, by the names of
 * their scene objects. Steps come between a change and its check where the markers have to catch
 * up.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

public sealed class MarkerTests : FriendTest
{
    private readonly List<SpriteRenderer> m_Shown = [];

    [Fact]
    public void AFriendBesideTheHostHasARingAndAPlateButNoName()
    {
        Join();
        // Except drops duplicates as well as the chip, so this compares which names are shown and
        // not how often.
        Assert.Equal(["Back", "CoopRingP1", "CoopRingP2", "Fill", "Frame"], Names().Except(["Chip"]));

        Coop.Leave();
        Assert.Empty(Names());
    }

    [Fact]
    public void OnlyAFallHidesTheRing()
    {
        Join();
        Press(new PlayerIntent { Move = Vector2.Up, DashPressed = true });
        Step();
        Assert.Contains("CoopRingP1", Names());

        // A dash leaves the ring alone, but a shrunken visual root counts as a fall.
        Hero.VisualRoot.Transform.LocalScale = 0.5f * Vector2.One;
        Step();
        Assert.DoesNotContain("CoopRingP1", Names());
    }

    [Fact]
    public void OnlineEachPlayerSeesTheOthersPlate()
    {
        CoopService.JoinGuest("ranger", static () => default, loadout: null, "device");
        Party.Friend.Name = "A guest whose name is long";
        Step();

        var texts = new List<WorldText>();
        Coop.SceneObject.GetAllInChildren(texts);
        // The name of 26 characters is cut to its first 13 and an ellipsis.
        var guestsName = Assert.Single(texts, static text => text.Text == "A guest whose…" && text.SceneObject.Name == "Name");
        var hostsPlate = Assert.Single(texts, static text => text.SceneObject.Name == "Name" && text.Text.StartsWith("Player"));
        Assert.True(guestsName.SceneObject.GetInParents<SeatOwned>()!.HostOnly);
        Assert.True(hostsPlate.SceneObject.GetInParents<SeatOwned>()!.GuestOnly);
        Assert.Equal(Layers.GuestOnly, hostsPlate.SceneObject.Layer);
    }

    [Fact]
    public void ALossStaysPaleForAMoment()
    {
        Join();
        Friend!.Health.SetShare(0.5f);
        Step();
        Assert.Equal(1f, Width("Chip"), 0.01f);
        Assert.Equal(0.5f, Width("Fill"), 0.01f);

        // The fill drops at once, while the chip still has its full width after 0.3 seconds and
        // has caught up 0.8 seconds later.
        StepSeconds(0.3);
        Assert.Equal(1f, Width("Chip"), 0.01f);

        StepSeconds(0.8);
        Assert.Equal(0.5f, Width("Chip"), 0.01f);
    }

    /// <summary>
    /// A full bar has a scale of 8, so a scale of 4 gives 0.5.
    /// </summary>
    private float Width(string part) => Shown().Single(shown => shown.SceneObject.Name == part).Transform.LocalScale.X / 8f;

    private IEnumerable<string> Names() => Shown().Select(static shown => shown.SceneObject.Name).Order();

    private IEnumerable<SpriteRenderer> Shown()
    {
        Coop.SceneObject.GetAllInChildren(m_Shown);
        // The filter runs only when the result is read, over a list that all calls share, so use
        // it up before the next call.
        return m_Shown.Where(static shown => shown.Enabled);
    }
}
