using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>All heroes in small beside the title. Those whose cards lie out of view are faint, and a press brings their card.</summary>
internal sealed class HeroRow
{
    private const float Place = 20f;
    private const float OutOfView = 0.35f;

    private static readonly Vector2 s_FigureSize = new(18f, 20f);
    private static readonly Color s_Asleep = new(0.28f, 0.26f, 0.3f);

    private readonly UIRect m_Root;
    private readonly Action<ClassDef> m_LookAt;
    private readonly List<(Image Figure, Color Color)> m_Heroes = [];

    public HeroRow(UIRect parent, Vector2 at, Action<ClassDef> lookAt)
    {
        m_Root = parent.AddChild("Heroes").Place(Anchor.TopLeft, new(0f, s_FigureSize.Y), at);
        m_LookAt = lookAt;
    }

    /// <summary>Adds one hero each time, in the order of the cards.</summary>
    public void Show(int number, ClassDef hero, bool isUnlocked)
    {
        if (number == m_Heroes.Count)
        {
            var figure = CoreWidgets.SpriteImage(m_Root, null, Color.White, hero.Id);
            figure.Rect.Place(Anchor.TopLeft, s_FigureSize, new(number * Place, 0f));
            UIKit.PlainButton(UIKit.Swallow(figure))!.Clicked += () => m_LookAt(hero);
            m_Heroes.Add((figure, Color.White));
        }

        var (shown, _) = m_Heroes[number];
        shown.Sprite = Art.FirstSprite(PlayerLoadout.ResolveSpriteSet(hero.Id, hero) + ".idle");
        m_Heroes[number] = (shown, isUnlocked ? Color.White : s_Asleep);
    }

    /// <param name="step">From one card to the next.</param>
    public void Light(ScrollView cards, float step, float cardWidth)
    {
        foreach (var (number, (figure, color)) in m_Heroes.Index())
        {
            float left = number * step - cards.Offset;
            bool isInView = left > -0.2f * cardWidth && left + 0.8f * cardWidth < cards.Viewport.Width;
            figure.Color = color.WithAlpha(isInView ? 1f : OutOfView);
        }
    }
}
