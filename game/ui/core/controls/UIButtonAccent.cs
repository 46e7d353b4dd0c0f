namespace Veyldrift.UI;

/// <summary>The glowing face of a button, shown while its plate has the primary or the gold tint, whoever gave it that.</summary>
public sealed class UIButtonAccent : Component
{
    private const float TintSlack = 0.01f;

    // Turns the ember orange of the picture into gold.
    private static readonly Color s_Gilding = new(0.9f, 1.25f, 0.9f);

    private Image m_Plate = null!;
    private Image m_Accent = null!;
    private Selectable? m_Selectable;
    private bool m_IsGold;

    public static void Add(Image? plate, Selectable? selectable)
    {
        if (!plate.Exists())
            return;

        var image = UIKit.Image(plate.Rect, "ui.button_primary", sliced: true, name: "Accent");
        var accent = image.Rect.Add<UIButtonAccent>();
        accent.m_Plate = plate;
        accent.m_Accent = image;
        accent.m_Selectable = selectable;
        plate.LookChanged += accent.Sync;
        accent.Sync();
    }

    protected override void OnLateTick(float deltaTime)
    {
        bool isDimmed = m_Selectable.Exists() && !m_Selectable.Interactable;
        var color = isDimmed ? StateTints.Default.Disabled : Color.White;
        m_Accent.Color = color.WithAlpha(color.A * m_Plate.Color.A);

        // It covers most of the plate, and so has to brighten and darken with it under the pointer.
        m_Accent.Tint = (isDimmed ? Color.White : m_Plate.Tint) * (m_IsGold ? s_Gilding : Color.White);
    }

    private static bool HasTint(Color color, ButtonStyle style)
    {
        var off = color - UIKit.StyleTint(style);
        return MathF.Abs(off.R) < TintSlack && MathF.Abs(off.G) < TintSlack && MathF.Abs(off.B) < TintSlack;
    }

    private void Sync()
    {
        if (!this.Exists())
        {
            m_Plate.LookChanged -= Sync;
            return;
        }

        m_IsGold = HasTint(m_Plate.Color, ButtonStyle.Gold);
        Enabled = m_Accent.Enabled = m_IsGold || HasTint(m_Plate.Color, ButtonStyle.Primary);
    }
}
