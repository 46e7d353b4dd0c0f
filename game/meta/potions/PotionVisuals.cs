/*
 * Chooses the picture and the colour that stand for a potion. Both come from one table by kind,
 * LookOf, so a fallback flask and its tint stay matched.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Meta;

public static class PotionVisuals
{
    /// <summary>The potion's own picture, else a plain flask in the colour of its kind.</summary>
    public static Sprite Icon(PotionDef? potion)
    {
        if (potion is null)
            return Art.Sprite(LookOf(PotionKind.Heal).Flask);
        // OrNone turns a missing sprite into null so that ?? can go on: first the potion's own
        // key, then one made from its id, last the flask of its kind.
        return Art.TrySprite(potion.IconKey).OrNone() ?? Art.TrySprite("icon.potion." + potion.Id).OrNone() ?? Art.Sprite(LookOf(potion.Kind).Flask);
    }

    public static Color Tint(PotionKind kind) => LookOf(kind).Tint;

    /// <summary>
    /// Heal has no row and takes the red default, as does any kind not listed here.
    /// </summary>
    private static (string Flask, Color Tint) LookOf(PotionKind kind) => kind switch
    {
        PotionKind.Energy    => ("item.flask_blue",       new Color(0.3f, 0.6f, 1f)),
        PotionKind.Rage      => ("item.flask_yellow",     new Color(1f, 0.55f, 0.15f)),
        PotionKind.Swiftness => ("item.flask_big_blue",   new Color(0.45f, 0.95f, 1f)),
        PotionKind.Ironskin  => ("item.flask_big_green",  new Color(0.75f, 0.8f, 0.9f)),
        PotionKind.Antidote  => ("item.flask_green",      new Color(0.45f, 1f, 0.4f)),
        PotionKind.Fortune   => ("item.flask_big_yellow", new Color(1f, 0.85f, 0.3f)),
        PotionKind.Elixir    => ("item.flask_big_red",    new Color(1f, 0.45f, 0.85f)),
        _                    => ("item.flask_red",        new Color(1f, 0.25f, 0.3f)),
    };
}
