/*
 * Builds a plate with a star and a line that names a broken record. Show writes the line and
 * leaves the badge active at scale 0, so nothing is seen until the tween from Pop drives Grow.
 */
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A record of the profile that the run has broken.</summary>
internal sealed class RecordBadge
{
    public const float Height = 12f;

    private const float PopSeconds = 0.3f;

    private readonly CanvasText m_Text;

    public RecordBadge(UIRect column, int index)
    {
        var plate = UIKit.Image(column, "ui.button", new Color(1f, 0.85f, 0.55f, 0.35f), sliced: true, $"Record{index}");
        var star = CoreWidgets.SpriteImage(plate.Rect, CoreSprites.Or("ui.icon_star", CoreSprites.Diamond), UITheme.Gold, "Star");
        m_Text = CoreWidgets.Label(plate.Rect, null, 8f, UITheme.Text, TextAlignment.Left);
        Root = plate.Rect;

        UIKit.FitSlice(plate, new(100f, Height));
        UIKit.Layout(plate, prefH: Height);
        star.Rect.Place(Anchor.Left, new(9f, 9f), new(4f, 0f));
        m_Text.Rect.Stretch(new Padding(Left: 15f, Right: 4f));
        UIKit.FitLine(m_Text, min: 6f);
    }

    public UIRect Root { get; }

    public void Show(string record)
    {
        m_Text.Text = $"{CoreText.Colorize(Loc.T("ui.core.results.record"), UITheme.Gold)}  {CoreText.RecordName(record)}";
        Grow(0f);
        Root.Active = true;
    }

    public IEnumerator<Wait> Pop(Func<bool> skip)
    {
        // Pop is no iterator, so the sound plays when it is called, not when the returned tween
        // first runs.
        if (!skip())
            Cue.UiSound("sfx.ui_upgrade");
        return CoreTween.Run(PopSeconds, Grow, CoreEase.OutBack, skip);
    }

    /// <summary>
    /// OutBack overshoots, so the scale goes a little past 1 before it settles there.
    /// </summary>
    private void Grow(float scale) => Root.Scale = new(scale, scale);
}
