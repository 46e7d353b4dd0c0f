/*
 * Holds the text from which the layout of each hero sprite set is read. Find calls ReadAll on
 * first use and keeps the dictionary; the constructor splits each text at "|" and then at spaces.
 * The palette is read before the zones, whose colour letters are looked up in it, so a letter
 * missing there throws. ZoneOf takes the first rule that fits, which makes the order within a zone
 * text matter: narrow rules stand before the wide ones they cut into.
 */
namespace Veyldrift.Player;

// Palette: letter, colour, shade (0 dark, 1 mid, 2 light, 3 shine).
// Zones: letter of the BodyZone, rows, columns, colours; "A=2" gives a colour another shade, x and X the trim's.
// Anchors: where ornaments, pauldrons, gauntlets and the cape sit.
internal sealed partial class BodyLayout
{
    /// <summary>
    /// The first letter names a zone, the later ones colours, so the two uses of E are unrelated.
    /// The visor rule must precede the head rule: colour E at column 9, row 17 is visor, but at
    /// column 5 it is head.
    /// </summary>
    private const string KnightZones =
        "P 0-99 * AB|V 16-18 8-10 E|H 12-20 * CDE|A 22 * E=x C=x|A 21-24 * CDE|B 25-27 * CDE";

    /// <summary>
    /// Each anchor is a column and a row, except the cape, which has only a row.
    /// </summary>
    private const string KnightAnchors =
        "crown 7 12|hornB 3 13|hornF 12 13|wing 3 15|shB 3 21|shF 12 21|cape 21|fist 12 22";

    /// <summary>
    /// Without horn or wing entries, Anchor gives null for those names.
    /// </summary>
    private const string LizardAnchors =
        "crown 8 13|shB 3 20|shF 12 20|cape 20|fist 12 21";

    /// <summary>
    /// Colour A in row 17 is head at column 3, but at column 10 it falls through to the face rule,
    /// with shade 0 instead of the palette's.
    /// </summary>
    private const string DwarfZones =
        "H 14 * A=x B=x|H 7-14 * AB|H 15-17 0-5 AB|F 17 6-14 A=0|F 15-21 * C=0 D=1|A 23-24 3-6 E|B 25-27 * F";

    private const string DwarfAnchors =
        "hornB 2 13|hornF 12 13|shB 3 22|cape 22|fist 14 23";

    /// <summary>
    /// A repeated key would silently replace the earlier entry. The "#" in some zones is the
    /// outline colour, which needs no palette entry.
    /// </summary>
    private static Dictionary<string, BodyLayout> ReadAll() => new()
    {
        ["hero.knight_m"] = new(
            "A DA4E38 0|B EE8E2E 1|C 72D6CE 1|D FDF7ED 3|E 417089 0",
            KnightZones,
            KnightAnchors),
        ["hero.knight_f"] = new(
            "A DC4A7B 0|B F78697 1|C 72D6CE 1|D FDF7ED 3|E 417089 0",
            KnightZones,
            KnightAnchors),
        ["hero.elf_m"] = new(
            "A EE8E2E 0|B FACB3E 1|C E2B694 1|D FCCBA3 2|E 5698CC 0|F 314152 0|G 4BA747 1|H 3D734F 0",
            "H 9-12 0-13 AB|M 0-99 * AB|E 0-99 * E|F 0-18 * C=0 D=1|A 0-24 * GH F=x|B 25-99 * H",
            "crown 8 9|hornB 3 11|hornF 13 11|wing 2 13|feather 5 9|shB 3 20|shF 12 20|cape 20|fist 12 22"),
        ["hero.elf_f"] = new(
            "A EE8E2E 0|B FACB3E 1|C DA4E38 0|D FCCBA3 2|E 5698CC 0|F 3D734F 0|G 4BA747 1",
            "H 12-15 * AB|M 0-99 * ABC|E 0-99 * E|F 0-20 * D=1|A 0-99 * G F=x",
            "crown 8 12|hornB 4 13|hornF 13 14|feather 6 12|wing 3 14|cape 23|fist 11 24"),
        ["hero.wizzard_f"] = new(
            "A 5956BD 1|B 5698CC 2|C D3BFA9 1|D 8A503E 1|E FDF7ED 3|F B58057 2",
            "H 14 * A=x B=x|H 0-17 * AB|F 0-99 5-13 D=0 F=1|S 21-23 * E|A 21 * A=x|A 26-27 * A=x|A 18-99 * A=0 B=1",
            "crown 3 8|feather 5 12"),
        ["hero.wizzard_m"] = new(
            "A 5956BD 1|B 5698CC 2|C D3BFA9 1|D FDF7ED 3|E 8A503E 1|F B58057 2",
            "H 15 * A=x B=x|H 0-18 * AB|F 0-21 6-13 E=0 F=1|A 26-27 * A=x|A 19-99 * A=0 B=1",
            "crown 4 9|feather 6 13"),
        ["hero.lizard_m"] = new(
            "A 3D734F 0|B 314152 0|C 4BA747 1|D D3BFA9 2|E 483B3A 0|F 775C55 1",
            "N 9-12 * AB|E 15-16 6-7 #|E 15 10 #|H 13-14 3-9 C|M 13-14 10-11 C|M 15-18 3-5 C|F 13-19 * CA|K 22-24 0-3 C|" +
            "A 20-22 * CD|A 23-24 * E=0 F=x|B 25-27 * CF",
            LizardAnchors),
        ["hero.lizard_f"] = new(
            "A 9F294E 0|B DA4E38 1|C 49A790 1|D 417089 0|E 314152 0|F D3BFA9 2|G 62232F 0|H 8F4029 1",
            "N 9-12 * AB|E 15-16 6-7 #|E 15 10 #|H 13-14 3-9 C|M 13-14 10-11 C|M 15-18 3-5 C|F 13-19 * CD|K 22-24 0-3 C|" +
            "A 20-22 * CF|A 23-24 * G=0 H=x|B 25-27 * CH",
            LizardAnchors),
        ["hero.dwarf_m"] = new(
            "A DA4E38 1|B E46E33 2|C C38D70 1|D D8A57D 2|E 7B8994 1|F 775C55 1",
            DwarfZones,
            DwarfAnchors),
        ["hero.dwarf_f"] = new(
            "A FACB3E 1|B EE8E2E 0|C C38D70 1|D D8A57D 2|E DC4A7B 1|F 9F294E 0",
            DwarfZones,
            DwarfAnchors),
        ["hero.doc"] = new(
            "A 314152 1|B 483B3A 0|C 111111 0|D AA8D7A 1|E D3BFA9 2|F 417089 2",
            "H 6-10 * AB|H 11-16 0-4 AB|E 11-12 * C|F 13-16 5-15 DE|A 16 8-9 B|A 17-19 * A B=0 F=x|B 20-22 * A",
            "crown 8 6|hat 8 7|shB 2 18|cape 17|fist 12 18"),
    };
}
