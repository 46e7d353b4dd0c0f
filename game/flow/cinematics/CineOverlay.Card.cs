using Veyldrift.UI;

namespace Veyldrift.Flow;

// The closing card: the game's name over rising embers.
internal sealed partial class CineOverlay
{
    private const int EmberCount = 40;

    /// <summary>The embers move on the pixels of the art, which are coarser than the screen's.</summary>
    private const float ArtPixel = 1f / 0.6f;

    private static readonly Vector2 s_LogoSize = new(445.3f, 64f);
    private static readonly Color[] s_EmberColors = [new(1f, 0.6f, 0.23f), new(1f, 0.81f, 0.42f), new(0.6f, 0.42f, 0.85f)];

    private readonly Ember[] m_Embers = new Ember[EmberCount];
    private FadeGroup m_Card = null!;
    private Image m_Logo = null!;
    private Image m_Rule = null!;
    private Image m_RuleGlow = null!;
    private CanvasText m_Tagline = null!;

    /// <param name="alpha">The alpha of the whole card.</param>
    /// <param name="logo">How far the name has faded in.</param>
    /// <param name="rule">How far the line below it has grown.</param>
    /// <param name="tagline">How far the words below that have faded in.</param>
    /// <param name="time">The time of the scene, by which the embers rise.</param>
    public void ShowCard(float alpha, float logo, float rule, float tagline, float time)
    {
        m_Card.Alpha = alpha;
        SetAlpha(m_Logo, logo);
        m_Rule.Rect.SizeDelta = new(220f * rule, 1.2f);
        m_RuleGlow.Rect.SizeDelta = new(253f * rule, 3.4f);
        SetAlpha(m_Rule, rule);
        SetAlpha(m_RuleGlow, 0.35f * rule);
        SetAlpha(m_Tagline, tagline);

        var room = m_Card.Rect.Size;
        foreach (ref readonly var ember in m_Embers.AsSpan())
        {
            float height = Maths.Repeat((room.Y * ember.Start.Y) + (ember.Speed * time), room.Y) - (room.Y / 2f);
            float aside = (room.X * (ember.Start.X - 0.5f)) + (3f * MathF.Sin((0.9f * time) + ember.Phase));
            ember.Image.Rect.AnchoredPosition = new Vector2(MathF.Round(aside / ArtPixel), MathF.Round(height / ArtPixel)) * ArtPixel;
            SetAlpha(ember.Image, 0.8f * (0.55f + (0.45f * MathF.Sin((4f * time) + (3f * ember.Phase)))));
        }
    }

    private void BuildCard(UIRect card)
    {
        m_Card = card.Add<FadeGroup>();
        m_Card.BlocksHits = false;
        for (int i = 0; i < EmberCount; i++)
        {
            var image = UIKit.Solid(card, s_EmberColors[i % s_EmberColors.Length], "Ember");
            image.Rect.Place(Vector2.Half, Vector2.One * ArtPixel);
            var start = new Vector2(SharedRandom.Range(0f, 1f), SharedRandom.Range(0f, 1f));
            m_Embers[i] = new Ember(image, start, SharedRandom.Range(6f, 16f), SharedRandom.Range(0f, MathF.Tau));
        }

        m_Logo = CoreWidgets.SpriteImage(card, Resources.Load<Sprite>("Cinematics/logo_wordmark"), Color.White, "Wordmark");
        m_Logo.Rect.Place(Vector2.Half, s_LogoSize, new(0f, 30f), Vector2.Half);
        m_RuleGlow = UIKit.Solid(card, new Color(1f, 0.55f, 0.2f), "RuleGlow");
        m_RuleGlow.Rect.Place(Vector2.Half, Vector2.Zero, new(0f, -10f), Vector2.Half);
        m_Rule = UIKit.Solid(card, new Color(1f, 0.72f, 0.36f), "Rule");
        m_Rule.Rect.Place(Vector2.Half, Vector2.Zero, new(0f, -10f), Vector2.Half);
        m_Tagline = UIKit.FitLine(UIKit.LocText(card, "ui.hub.credits.thanks", 11f, s_Paper, TextAlignment.Center, "Tagline"), min: 8f)!;
        m_Tagline.Rect.Place(Vector2.Half, new(400f, 16f), new(0f, -24f), Vector2.Half);
    }

    private readonly record struct Ember(Image Image, Vector2 Start, float Speed, float Phase);
}
