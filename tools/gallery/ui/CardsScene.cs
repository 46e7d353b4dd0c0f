/*
 * Deals four cards in a row and repeats the deal every RoundSeconds. AddCard builds each card once
 * as nested rects, and its Animate action then sets just two things per frame: the width of the
 * flip and the position of the streak. Both are computed afresh from the clock, so no state is
 * carried between frames.
 */
namespace Veyldrift.Gallery;

internal static class CardsScene
{
    private const float DealSeconds = 0.25f;
    private const float FlipSeconds = 0.5f;
    private const float StreakSeconds = 1.1f;
    /// <summary>
    /// Must outlast the last card: it starts at 0.75 seconds and its streak ends at 1.85.
    /// </summary>
    private const float RoundSeconds = 4f;
    private const float StreakDegrees = -22f;
    private const float StreakTravel = 255f;
    /// <summary>
    /// Keeps the horizontal scale above 0, where the sine starts.
    /// </summary>
    private const float Thinnest = 0.001f;

    private static readonly Vector2 s_CardSize = new(138f, 196f);

    private static readonly (string Name, string Icon, Color Accent, string Description)[] s_Boons =
    [
        ("KINDLING", "icon.496.s_fire03", Sketch.Ember, "Your hits set foes alight for <color=#FF9438>12 damage</color> over time."),
        ("HOARFROST", "icon.496.s_ice01", Sketch.Frost, "Dashing leaves a trail of ice that slows by <color=#4AA3FF>40%</color>."),
        ("VEYL'S DUE", "icon.496.s_shadow05", Sketch.Violet, "Every tenth kill tears a rift that pulls in all who stand near it."),
        ("LAST RITES", "icon.496.s_holy03", Sketch.Gold, "Once a floor, a deadly blow leaves you with <color=#FFCE54>1 health</color>."),
    ];

    [Scene("ui-cards", "four cards flip from width 0, with a turned streak of light that stays inside each", Time = 0.9f)]
    private static void Build()
    {
        var row = Sketch.NewPage().Add<HorizontalGroup>();
        (row.Spacing, row.Alignment) = (14f, TextAnchor.MiddleCenter);
        var glow = Sketch.Glow();
        for (int i = 0; i < s_Boons.Length; i++)
            AddCard(row.Rect.AddChild("Card").Place(Vector2.Half, s_CardSize), i, glow);
    }

    private static void AddCard(UIRect card, int index, Sprite glow)
    {
        var (name, icon, accent, description) = s_Boons[index];
        // The row lays out the card itself, so the scaling is done on this child and the
        // neighbours do not move.
        var flip = card.AddChild("Flip").Stretch();
        // The negative stretch lets the glow reach 44 units beyond the card; it is a child of the
        // flip, outside the clip that holds the rest.
        flip.Picture(glow, accent.WithAlpha(0.35f)).Rect.Stretch(-44f);
        var face = flip.Picture("ui.panel_dark").Rect;
        var inside = face.AddChild<RectClip>("Inside").Rect.Stretch(2f);
        inside.Picture(glow, accent.WithAlpha(0.4f)).Rect.Place(new(0.5f, 1f), new(150f, 150f), new(0f, 30f));
        inside.Picture(icon).Rect.Place(new(0.5f, 1f), new(48f, 48f), new(0f, -20f));

        var title = inside.Words(name, accent, TextAlignment.Midline);
        (title.Font, title.Size) = (FontLibrary.Title, 12f);
        title.Rect.At(0f, 82f, 134f, 16f);
        var text = inside.Words(description, alignment: TextAlignment.Top);
        (text.AutoSizes, text.MinSize, text.MaxSize) = (true, 6f, 10f);
        text.Rect.At(10f, 110f, 114f, 70f);

        // At 1.6 card heights, about 314 units, the streak still spans the card when turned.
        var streak = inside.Picture(glow, new Color(1f, 0.95f, 0.85f, 0.4f)).Rect.Place(Vector2.Half, new(34f, 1.6f * s_CardSize.Y));
        streak.Rotation = StreakDegrees;
        // Added last and to the face, not the clipped inside, so the border lies over the
        // contents.
        face.Picture("ui.border", accent);

        card.Animate(now =>
        {
            // The age is negative until the card's turn, and the clamps hold it at the start. At
            // 0.9 seconds the fourth card has age 0.15 and a width of about 0.45.
            float age = now % RoundSeconds - DealSeconds * index;
            flip.Scale = new Vector2(MathF.Max(Thinnest, MathF.Sin(Maths.Clamp01(age / FlipSeconds) * MathF.PI / 2f)), 1f);
            // Runs from 127.5 units left of the centre to 127.5 right, then rests there until the
            // round restarts.
            streak.AnchoredPosition = Vector2.Right * StreakTravel * (Maths.Clamp01(age / StreakSeconds) - 0.5f);
        });
    }
}
