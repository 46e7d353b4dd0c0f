namespace Veyldrift.UI;

/// <summary>The glowing face of a button, shown while its plate has the primary or the gold tint, whoever gave it that.</summary>
public sealed class UIButtonAccent : Component
{
    private const float TintSlack = 0.01f;

    private Image m_Plate = null!;
    private Image m_Accent = null!;
    private Selectable? m_Selectable;

    public static void Add(Image? plate, Selectable? selectable)
    {
        if (!plate.Exists())
            return;

        var image = UIKit.Image(plate.Rect, "ui.button_primary", sliced: true, name: "Accent");
        var accent = image.Rect.Add<UIButtonAccent>();
        (accent.m_Plate, accent.m_Accent, accent.m_Selectable) = (plate, image, selectable);
        plate.LookChanged += accent.Sync;
        accent.Sync();
    }

    protected override void OnLateTick(float deltaTime) =>
        m_Accent.Color = m_Selectable.Exists() && !m_Selectable.Interactable ? StateTints.Default.Disabled : Color.White;

    private static bool HasTint(Color color, ButtonStyle style)
    {
        var off = color - UIKit.StyleTint(style);
        return MathF.Abs(off.R) < TintSlack && MathF.Abs(off.G) < TintSlack && MathF.Abs(off.B) < TintSlack;
    }

    private void Sync()
    {
        if (this.Exists())
            Enabled = m_Accent.Enabled = HasTint(m_Plate.Color, ButtonStyle.Primary) || HasTint(m_Plate.Color, ButtonStyle.Gold);
        else
            m_Plate.LookChanged -= Sync;
    }
}
