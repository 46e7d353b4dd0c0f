namespace Veyldrift.UI;

/// <summary>One action on the screen: a round button under the thumb, or a socket of the desktop's panel.</summary>
/// <param name="root">What is hidden while there is no such action.</param>
/// <param name="visual">What the player sees of it, and what all its parts lie on.</param>
internal sealed class ActionButton(UIRect root, UIRect visual, Image icon, CorePunch punch)
{
    /// <summary>Of a rim at rest.</summary>
    public const float RimAlpha = 0.75f;

    public UIRect Root => root;

    public UIRect Visual => visual;

    public Image Icon => icon;

    public CorePunch Punch => punch;

    /// <summary>Has the colour of what is in it.</summary>
    public Image? Rim { get; set; }

    /// <summary>Covers the part of the cooldown that is left.</summary>
    public Image? Shade { get; set; }

    /// <summary>The seconds to wait, in large type.</summary>
    public CanvasText? Center { get; set; }

    /// <summary>A cost, a level or a number of charges, in small type.</summary>
    public CanvasText? Corner { get; set; }

    /// <summary>The shine of a rare thing.</summary>
    public Image? Aura { get; set; }

    /// <summary>Stands in the socket while it is empty.</summary>
    public Image? Ghost { get; set; }

    public CoreGlyph? Glyph { get; set; }

    public void SetAura(Color color)
    {
        if (Aura.Exists())
            Aura.Color = color;
    }
}
