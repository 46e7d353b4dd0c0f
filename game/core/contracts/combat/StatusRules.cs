/*
 * Holds the fallback strength, length and colour of each status in one table, which the look-ups
 * read through Defaults. Which element brings which status, and which statuses help their bearer,
 * are decided by separate matches that a new status does not join by itself.
 */
namespace Veyldrift.Combat;

/// <summary>What each status is like when a hit says nothing more about it.</summary>
public static class StatusRules
{
    /// <summary>
    /// Indexed by the number of the StatusType, so the rows must keep the enum's order; the names
    /// beside them are only comments, and a misplaced row gives a status its neighbour's values.
    /// </summary>
    private static readonly (float Power, float Seconds, Color Color)[] s_Defaults =
    [
        /* None   */ (0f,    0f,   Color.White),
        /* Burn   */ (4f,    3f,   new(1f,    0.5f,  0.15f)),
        /* Poison */ (2f,    4f,   new(0.45f, 1f,    0.3f)),
        /* Bleed  */ (2.5f,  3f,   new(0.9f,  0.1f,  0.15f)),
        /* Chill  */ (0.3f,  2.5f, new(0.55f, 0.85f, 1f)),
        /* Freeze */ (0f,    1.5f, new(0.7f,  0.92f, 1f)),
        /* Shock  */ (3f,    3f,   new(1f,    0.95f, 0.4f)),
        /* Stun   */ (0f,    1f,   new(1f,    0.9f,  0.3f)),
        /* Weaken */ (0.25f, 4f,   new(0.55f, 0.5f,  0.6f)),
        /* Curse  */ (0.15f, 5f,   new(0.6f,  0.25f, 0.9f)),
        /* Haste  */ (0.3f,  4f,   new(1f,    0.95f, 0.6f)),
        /* Regen  */ (0f,    5f,   new(0.4f,  1f,    0.55f)),
    ];

    public static float DefaultPower(StatusType status) => Defaults(status).Power;

    public static float DefaultDuration(StatusType status) => Defaults(status).Seconds;

    public static Color ColorOf(StatusType status) => Defaults(status).Color;

    public static bool IsBeneficial(StatusType status) => status is StatusType.Haste or StatusType.Regen;

    /// <summary>
    /// Physical, Holy and Arcane bring no status.
    /// </summary>
    public static StatusType StatusOf(Element element) => element switch
    {
        Element.Fire => StatusType.Burn,
        Element.Ice => StatusType.Chill,
        Element.Lightning => StatusType.Shock,
        Element.Poison => StatusType.Poison,
        Element.Shadow => StatusType.Curse,
        _ => StatusType.None,
    };

    /// <summary>
    /// The cast to uint makes a negative value huge, so one comparison guards both ends: with 12
    /// rows, -1 and 12 both read row 0.
    /// </summary>
    private static (float Power, float Seconds, Color Color) Defaults(StatusType status) =>
        s_Defaults[(uint)status < s_Defaults.Length ? (int)status : 0];
}
