using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.UI;

public static partial class CoreWidgets
{
    private const float WeaponAngle = 45f;

    /// <summary>Shows a weapon with its tip to the upper right, however it lies in its picture.</summary>
    /// <param name="emptyKey">Stands for no weapon, and for one without a picture.</param>
    public static void SetWeaponIcon(Image icon, WeaponDef? weapon, string? emptyKey = null)
    {
        var sprite = CoreSprites.Or(weapon?.SpriteKey, CoreSprites.Try("weapon." + weapon?.Id));
        SetIcon(icon, sprite.OrNone() ?? CoreSprites.Try(emptyKey));
        icon.Rect.Rotation = sprite.Exists() ? WeaponAngle - WeaponSizing.DrawnAngle(weapon?.SpriteKey) : 0f;
    }
}
