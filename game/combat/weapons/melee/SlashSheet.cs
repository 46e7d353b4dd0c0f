namespace Veyldrift.CombatSystems;

/// <summary>How the drawing of a slash lies in its picture. Lengths are in art pixels, angles in degrees.</summary>
/// <param name="Facing">Turns the drawn strike to the right.</param>
/// <param name="Across">The drawing's extent across the strike.</param>
/// <param name="Along">The drawing's extent along the strike.</param>
/// <param name="LeastAhead">How far ahead of the hand it is shown at least, as a share of the reach.</param>
/// <param name="IsHanded">The cut runs one way, so a swing the other way mirrors it.</param>
/// <param name="SweepRadius">Above 0 for a drawing that sweeps round its middle, which lies in the hand.</param>
/// <param name="SweepMiddle">Where the middle of that sweep lies.</param>
internal readonly record struct SlashSheet(
    float Facing, float Across, float Along, float LeastAhead, bool IsHanded, float SweepRadius = 0f, float SweepMiddle = 0f)
{
    private static readonly Dictionary<string, SlashSheet> s_ByKey = new()
    {
        ["fx.qo.slash_curved"]         = new(  0, 32, 32, 0.5f,  IsHanded: true, SweepRadius: 13, SweepMiddle: -30),
        ["fx.qo.slash_arc"]            = new( 90, 38, 34, 0.55f, IsHanded: false),
        ["fx.qo.slash01"]              = new( 90, 26, 32, 0.55f, IsHanded: true),
        ["fx.qo.slash02"]              = new( 90, 66, 50, 0.55f, IsHanded: true),
        ["fx.qo.slash03"]              = new( 90, 57, 42, 0.55f, IsHanded: true),
        ["fx.qo.slash_rust"]           = new( 90, 57, 42, 0.55f, IsHanded: true),
        ["fx.qo.slash_white"]          = new( 90, 57, 42, 0.55f, IsHanded: true),
        ["fx.qo.slash_arc_white"]      = new( 90, 38, 34, 0.55f, IsHanded: false),
        ["fx.qo.slash_katana"]         = new( 90, 60, 26, 0.55f, IsHanded: true),
        ["fx.qo.slash_thin_white"]     = new( 90, 26, 32, 0.55f, IsHanded: true),
        ["fx.qo.slash_broad_white"]    = new( 90, 66, 50, 0.55f, IsHanded: true),
        ["fx.qo.slash_twin"]           = new( 90, 60, 36, 0.55f, IsHanded: true),
        ["fx.qo.slash_reap"]           = new( 90, 72, 40, 0.55f, IsHanded: true),
        ["fx.qo.whoosh"]               = new( 90, 56, 32, 0.55f, IsHanded: true),
        ["fx.qo.slash_circular"]       = new( 90, 54, 55, 0.5f,  IsHanded: true),
        ["fx.qo.slash_double_curved"]  = new(  0, 32, 32, 0.5f,  IsHanded: true, SweepRadius: 13, SweepMiddle: -30),
        ["fx.qo.cut"]                  = new( 45, 40, 10, 0.62f, IsHanded: true),
        ["fx.qo.cut_double"]           = new( 90, 32, 24, 0.6f,  IsHanded: true),
        ["fx.qo.cut_x"]                = new(  0, 34, 30, 0.6f,  IsHanded: false),
        ["fx.qo.claw"]                 = new(  0, 32, 26, 0.55f, IsHanded: true),
        ["fx.qo.claw_double"]          = new(-90, 32, 32, 0.55f, IsHanded: false),
        ["fx.qo.circular_slash"]       = new(  0, 32, 32, 0.55f, IsHanded: false),
    };

    public static bool TryGet(string key, out SlashSheet sheet) => s_ByKey.TryGetValue(key, out sheet);
}
