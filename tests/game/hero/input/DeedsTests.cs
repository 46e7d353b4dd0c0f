/*
 * Checks that the deeds in the table can be asked for and are explained to the player. The cases
 * are taken from the table itself. A simulated pad button goes through the input service, a
 * friend's pad and the guest's network report, and each must yield the same deed.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>Whoever adds a row to the table adds it for each player, on every device.</summary>
public sealed class DeedsTests : GameTest
{
    public static TheoryData<Deed> OfHeroes => [.. Deeds.OfHeroes.Select(static row => row.Deed)];

    public static TheoryData<Deed> InPlay => [.. Deeds.All.Where(static row => row.Of != Deeds.AskedOf.Screen).Select(static row => row.Deed)];

    [Theory, MemberData(nameof(OfHeroes))]
    public void TheHostAFriendAndAnOnlineGuestCanAskTheirHeroForIt(Deed deed)
    {
        var pad = SimulatedInput.PlugPad();
        var input = new SceneObject("Input").Add<InputService>();
        // Pad and service get a frame before the button goes down, so that it counts as a new
        // press.
        Step();
        SimulatedInput.SetPadButton(pad, Deeds.Of(deed).Button, true);
        Step();

        Assert.True(input.Intent.Presses.Has(deed));
        Assert.True(new FriendPad().Read(pad, inTown: false).Presses.Has(deed));
        Assert.True(Sent(input.Intent).Presses.Has(deed));
    }

    [Theory, MemberData(nameof(InPlay))]
    public void ThePageAboutControlsNamesIt(Deed deed)
    {
        string name = $"{deed}".ToLowerInvariant();
        // Dash, for example, needs both "ui.hub.keys.dash" and "ui.hub.keys.kb_dash".
        Assert.True(Loc.Has("ui.hub.keys." + name) && Loc.Has("ui.hub.keys.kb_" + name));
    }

    /// <summary>As the host's game has it.</summary>
    private static PlayerIntent Sent(PlayerIntent intent)
    {
        // The intent is turned into bytes and read back, so a deed the report leaves out is
        // missing from the result.
        var (report, intents, writer, reader) = (new IntentReport(), new GuestIntents(), new NetWriter(), new NetReader());
        report.IsDue(intent, default);
        report.Write(writer, intent, default, default);
        reader.Reset(writer.Written.ToArray());
        intents.Take(reader, out _);
        return intents.Next();
    }
}
