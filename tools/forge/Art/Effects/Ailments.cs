/*
 * Draws small signs from digit grids and one looping flame from code. In a grid a dot leaves the
 * pixel empty, and a digit picks the shade of that number from the ramp given with it. No state is
 * kept between pictures.
 */
namespace Forge.Art;

/// <summary>What rises from a body with a status: small signs that read at a glance, and flames. They cover what is behind them.</summary>
sealed class Ailments : IArtwork
{
    /// <summary>
    /// Each ramp holds eight shades from dark to light, so digits 0 to 7 are valid. A change to
    /// pest shows in both poison and regen.
    /// </summary>
    static readonly Ramp
        pest = new("0c1a08 1e4210 33701a 4c9c22 70c832 9cec4c ccff84 f4ffd0"),
        gore = new("1c0408 48080e 780e16 a81820 d42c30 f45048 ff9080 ffd8d0"),
        rime = new("101c34 264474 3c6cac 5c98d4 84c0f0 b0e0ff dcf4ff ffffff"),
        spark = new("2a1c04 6c4a08 a87810 dca81c ffd23c ffe878 fff6b4 ffffff"),
        gloom = new("14101c 2a2436 423a52 5e5470 80749a a498c0 ccc4e0 f0ecff"),
        hex = new("16061e 3a1052 621c8a 8c34bc b45ae4 d48cff ecbcff faecff");

    /// <summary>
    /// The flame's tongues run at t, t + 0.35 and t + 0.7 so that they do not flicker in step, and
    /// the tallest is added last, over the other two.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        Effect("fx.burning", 8, 10, 6, 12, Fire, (fx, t) => fx
            .Tongue(-2, 5, 5, 3, t + 0.35f, 5).Tongue(2, 5, 5, 3, t + 0.7f, 5).Tongue(0, 5, 10, 4.5f, t, 6), loops: true),
        Item("fx.sign_poison", """
            .....
            .66..
            6755.
            6554.
            .44..
            """, pest),
        Item("fx.sign_bleed", """
            ..6..
            ..6..
            .675.
            .655.
            .443.
            """, gore),
        Item("fx.sign_chill", """
            5.6.5
            .565.
            66766
            .565.
            5.6.5
            """, rime),
        Item("fx.sign_shock", """
            ..77.
            .76..
            77666
            ..65.
            .65..
            """, spark),
        Item("fx.sign_weaken", """
            6...6
            76.65
            .765.
            ..5..
            .....
            """, gloom),
        Item("fx.sign_curse", """
            .676.
            70605
            66665
            .656.
            .5.5.
            """, hex),
        Item("fx.sign_regen", """
            ..7..
            ..6..
            77665
            ..5..
            ..5..
            """, pest),
    ];
}
