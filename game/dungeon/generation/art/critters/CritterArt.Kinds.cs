/*
 * Pairs each kind of critter with a map of its body and a set of colours. Build asks Describe for
 * the pair and stamps the map in those colours, so kinds that share a map differ only in paint,
 * and a change to that map reaches them all. Bug and Wings turn plain RGB numbers into paint, and
 * the "with" parts add the glow and halo, which Build passes on to the sheet.
 */
namespace Veyldrift.Dungeon;

public static partial class CritterArt
{
    /// <summary>
    /// A new kind needs an arm here. Sheet replaces only undefined kinds with the beetle, so a
    /// defined one without an arm ends in the exception. AccentGlows also doubles the height of the
    /// texture, since Build then adds a glow row for each view.
    /// </summary>
    private static (Shape Shape, CritterPaint Paint) Describe(CritterKind kind) => kind switch
    {
        CritterKind.Beetle           => (s_Beetle,    Bug(0x5C6645, 0x2E3321, 0x94A366, 0x29261F, 0x24211A)),
        CritterKind.Roach            => (s_Roach,     Bug(0x804A24, 0x4C2914, 0xB8753D, 0x402112, 0x5C331A)),
        CritterKind.Spider           => (s_Spider,    Bug(0x4C4247, 0x262124, 0x807075, 0x382E30, 0x2B2629)),
        CritterKind.PaleSpider       => (s_Spider,    Bug(0xCCD1DB, 0x858FA3, 0xF7FAFF, 0x999EB2, 0xA3A8B8)),
        CritterKind.BloodSpider      => (s_Spider,    Bug(0x942126, 0x4C0D12, 0xE0524C, 0x420F12, 0x5C141A)),
        CritterKind.Centipede        => (s_Centipede, Bug(0x944C26, 0x522612, 0xCC8042, 0x3D1A0D, 0xB27038)),
        CritterKind.Scarab           => (s_Beetle,    Bug(0x297070, 0x12383D, 0x6BD6BD, 0x1A3333, 0x142121, 0xF5C242)),
        CritterKind.Maggot           => (s_Maggot,    Bug(0xDBD1AD, 0x9E9173, 0xFAF2D6, 0x6B4C3D, 0x9E9173)),
        CritterKind.Crab             => (s_Crab,      Bug(0xBD5438, 0x752E1F, 0xEB855C, 0x1A1414, 0x99422E, 0xD66142)),
        CritterKind.SnowMite         => (s_Mite,      Bug(0xD6E6F5, 0x8FA8CC, 0xFFFFFF, 0x99ADCC, 0x9EB2D1, 0xB2E6FF)
            with { AccentGlows = true }),
        CritterKind.VioletMite       => (s_Mite,      Bug(0x7A4CB2, 0x42246B, 0xB88AF5, 0x4C2E7A, 0x523380, 0xE699FF)
            with { AccentGlows = true, Halo = new(0.75f, 0.45f, 1f, 0.3f), HaloScale = 1.2f }),
        CritterKind.EmberBeetle      => (s_Beetle,    Bug(0x382B26, 0x1A1412, 0x665245, 0x1F1A17, 0x1A1412, 0xFF8C2E)
            with { AccentGlows = true, Halo = new(1f, 0.45f, 0.15f, 0.45f), HaloScale = 1.7f }),
        CritterKind.Moth             => (s_Moth,      Wings(0xA3947A, 0xCCBD9E, 0x6B5C4C, 0x806B57, 0x524233)),
        CritterKind.PaleMoth         => (s_Moth,      Wings(0xD6DBEB, 0xFFFFFF, 0x949EB8, 0xBDBFCC, 0x808594)),
        CritterKind.Butterfly        => (s_Butterfly, Wings(0xF58F2E, 0xFFC766, 0x382114, 0x33241A, 0x1F1A14, 0xFFFFEB)),
        CritterKind.BlueButterfly    => (s_Butterfly, Wings(0x4C8FFF, 0x9EDBFF, 0x1A2452, 0x1F1F33, 0x14141F, 0xEBF5FF)),
        CritterKind.RainbowButterfly => (s_Butterfly, Wings(0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0x4C3D5C, 0x33293D, 0xFFFFFF)
            with { AccentGlows = true, Rainbow = true }),
        CritterKind.Firefly          => (s_Firefly,   Wings(0x736B52, 0x9E9975, 0x4C4733, 0x423826, 0x261F1A, 0xDBFF73)
            with { AccentGlows = true, Halo = new(0.75f, 1f, 0.4f, 0.5f), HaloScale = 1.7f }),
        _ => throw new ArgumentOutOfRangeException(nameof(kind)),
    };

    /// <summary>
    /// Without an accent the A pixels take the body colour, so the one on a plain beetle's back
    /// gets 0x5C6645, while the scarab's is gold.
    /// </summary>
    private static CritterPaint Bug(uint body, uint dark, uint light, uint head, uint leg, uint? accent = null) => new(
        Color.FromRgb(body), Color.FromRgb(dark), Color.FromRgb(light),
        Color.FromRgb(head), Color.FromRgb(leg), Color.FromRgb(accent ?? body));

    /// <summary>
    /// Takes light before dark, the reverse of Bug, so numbers can't be copied from one call to the
    /// other unsorted. Legs share the head's colour, and a missing accent falls back to the light
    /// colour, not to the body.
    /// </summary>
    private static CritterPaint Wings(uint wing, uint light, uint dark, uint body, uint head, uint? accent = null) =>
        Bug(body, dark, light, head, leg: head, accent ?? light) with { Wing = Color.FromRgb(wing) };
}
