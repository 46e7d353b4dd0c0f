using System.Collections.Immutable;

namespace Veyldrift.Contracts;

/// <summary>
/// Which keys and which button of a gamepad do what. The host's devices, a friend's pad, an online guest, the signs on the screen, the page
/// about controls and the playtester all follow this one table.
/// </summary>
public static class Deeds
{
    private static readonly ImmutableArray<Row> s_ByDeed;

    static Deeds() => s_ByDeed = [.. Enum.GetValues<Deed>().Select(static deed => All.Single(row => row.Deed == deed))];

    public static ImmutableArray<Row> All { get; } =
    [
        new(Deed.Attack,   AskedOf.Hero,   PadButton.RightTrigger),
        new(Deed.Dash,     AskedOf.Hero,   PadButton.South,         Key.Space, Key.LeftShift),
        new(Deed.Skill,    AskedOf.Hero,   PadButton.West,          Key.Q),
        new(Deed.Swap,     AskedOf.Hero,   PadButton.North,         Key.Tab),
        new(Deed.Flask,    AskedOf.Hero,   PadButton.LeftShoulder,  Key.F),
        new(Deed.Potion,   AskedOf.Hero,   PadButton.RightShoulder, Key.R),
        new(Deed.Interact, AskedOf.Hero,   PadButton.East,          Key.E),
        new(Deed.Bag,      AskedOf.Game,   PadButton.Select,        Key.I),
        new(Deed.Map,      AskedOf.Game,   PadButton.Up,            Key.M),
        new(Deed.Pause,    AskedOf.Game,   PadButton.Start,         Key.Escape),

        // These two change places on a pad whose A lies at the right.
        new(Deed.Confirm,  AskedOf.Screen, PadButton.South,         Key.Enter),
        new(Deed.Back,     AskedOf.Screen, PadButton.East,          Key.Escape),
        new(Deed.TabLeft,  AskedOf.Screen, PadButton.LeftShoulder),
        new(Deed.TabRight, AskedOf.Screen, PadButton.RightShoulder),
    ];

    /// <summary>Those that a hero answers. An online guest's game counts each of them for the host, by its place here.</summary>
    public static ImmutableArray<Row> OfHeroes { get; } = [.. All.Where(static row => row.Of == AskedOf.Hero)];

    /// <summary>Who answers.</summary>
    public enum AskedOf { Hero, Game, Screen }

    public static Row Of(Deed deed) => s_ByDeed[(int)deed];

    public static PadButton ButtonFor(this Gamepad pad, Deed deed) => Of(deed).On(pad.Signs);

    /// <summary>True in the one frame in which the pad's button for it went down.</summary>
    public static bool WasPressed(this Gamepad pad, Deed deed) => pad.WasPressed(pad.ButtonFor(deed));

    /// <param name="Keys">The first is the one that the screen names. The mouse attacks.</param>
    public sealed record Row(Deed Deed, AskedOf Of, PadButton Button, params Key[] Keys)
    {
        public PadButton On(PadSigns signs) => Deed switch
        {
            Deed.Confirm => signs.Confirm,
            Deed.Back    => signs.Back,
            _            => Button,
        };
    }
}
