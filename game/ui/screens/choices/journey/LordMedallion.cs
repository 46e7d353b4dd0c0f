using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The lord of an act above the road: one that has fallen is crossed out, one that lies ahead is only a shape.</summary>
internal sealed class LordMedallion
{
    private static readonly Color s_Shape     = new(0.07f, 0.05f, 0.1f);
    private static readonly Color s_AheadName = new(0.62f, 0.3f, 0.32f);
    private static readonly Color s_Fallen    = new(0.34f, 0.32f, 0.34f);

    private readonly Image m_Icon;
    private readonly UIRect[] m_Cross = new UIRect[2];

    public LordMedallion(UIRect road, float x, BossDef? lord, bool isAhead)
    {
        var slot = UIKit.Image(road, "ui.slot", Color.White.WithAlpha(isAhead ? 0.7f : 0.95f), sliced: true, "Lord").Rect;
        m_Icon = CoreWidgets.SpriteImage(slot, CoreSprites.Character(lord?.SpriteSet), Color.White, "Icon");
        m_Icon.Color = isAhead ? s_Shape : lord is { Tint.A: > 0.01f } ? lord.Tint : Color.White;
        string name = lord is null ? Loc.T("ui.core.journey.unknown") : CoreText.Name(lord);
        var label = CoreWidgets.Label(road, name, 8f, isAhead ? s_AheadName : UITheme.Bad, name: "LordName");

        slot.Place(Anchor.Middle, new(34f, 34f), new(x, -38f));
        m_Icon.Rect.Stretch(4f);
        label.Rect.Place(Anchor.Middle, new(120f, 10f), new(x, -62f));
        UIKit.FitLine(label, min: 6f);
        if (isAhead)
            StayOnScreen(label, x);
        for (int i = 0; i < m_Cross.Length; i++)
        {
            m_Cross[i] = CoreWidgets.Solid(slot, UITheme.Bad, $"Cross{i}").Rect.Place(Anchor.Middle, new(40f, 3f));
            m_Cross[i].Rotation = i == 0 ? 45f : -45f;
            Draw(i, 0f);
        }
    }

    public void Fall() => m_Icon.Color = s_Fallen;

    public IEnumerator<Wait> CrossOut(int stroke, float seconds) => CoreTween.Run(seconds, progress => Draw(stroke, progress));

    /// <summary>At the end of a long act the lord stands near the edge of the screen, where only a narrow name has room.</summary>
    private static void StayOnScreen(CanvasText name, float x)
    {
        name.Alignment = TextAlignment.Top;
        name.Rect.Place(Anchor.Middle, new(70f, 20f), new(x, -57f), Anchor.Top);
        UIKit.FitBlock(name, min: 6f);
    }

    private void Draw(int stroke, float progress) => m_Cross[stroke].Scale = new(progress, 1f);
}
