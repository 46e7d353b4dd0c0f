using Veyldrift.Combat;
using Veyldrift.Net;

namespace Veyldrift.FX;

/// <summary>Damage numbers, heals and short words over the fight. Blows that follow each other on one body make one growing number.</summary>
internal sealed class FloatingTextSystem(SceneObject root)
{
    public const int MostLive = 48;

    private const float ViewMargin = 1.5f;
    private const float MergeSeconds = 0.22f;
    private const float SlowMergeSeconds = 0.6f;
    private const float MergeReach = 0.6f;
    private const float SameWordsSeconds = 0.4f;
    private const float LineHeight = 0.45f;
    private const float WordWidth = 1.4f;
    private const int MostLines = 8;
    private const float SmallestScale = 0.3f;
    private const float LargestScale = 4f;
    private const float LongestTick = 0.05f;
    private const int SortingOrders = 200;

    private readonly OneShots<FloatingText> m_Texts = new(root, "FxText", MostLive);
    private int m_Order;

    /// <param name="kind">Decides its colour and its flight.</param>
    /// <param name="at">Just over the body's head.</param>
    /// <param name="amount">What was lost or won.</param>
    /// <param name="element">Colours a blow.</param>
    /// <param name="key">The body; without one, numbers merge by their place.</param>
    public void Number(FloatingKind kind, Vector2 at, float amount, Element element = Element.Physical, object? key = null)
    {
        // An online guest may want to see them when the host does not.
        bool isWanted = FxSettings.DamageNumbers || NetHooks.Active;
        if (!(amount > 0f && float.IsFinite(amount)) || !isWanted || !FxView.IsVisible(at, ViewMargin))
            return;

        if (FindMergeable(kind, at, key).OrNone() is { } running)
            running.Grow(amount);
        else
            Take().ShowNumber(kind, key, at, amount, ColorOf(kind, element), NextOrder());
    }

    public void Popup(Vector2 at, string? words, Color color, float scale, object? key = null)
    {
        if (string.IsNullOrEmpty(words) || !FxView.IsVisible(at, ViewMargin))
            return;

        if (key is not null && FindSameWords(words, key).OrNone() is { } running)
        {
            running.Restart();
            return;
        }

        scale = scale > 0f ? Maths.Clamp(scale, SmallestScale, LargestScale) : 1f;
        at = OverOthers(at);
        Take().ShowWords(words, key, at, color, scale, NextOrder());
    }

    public void Tick(float realDeltaTime)
    {
        foreach (var text in m_Texts.Live)
            text.Tick(MathF.Min(realDeltaTime, LongestTick));
    }

    public void Clear() => m_Texts.EndAll();

    private static Color ColorOf(FloatingKind kind, Element element) => kind switch
    {
        FloatingKind.Crit       => FeelTable.CritNumber,
        FloatingKind.HeroHurt   => FeelTable.PlayerHurtNumber,
        FloatingKind.HeroShield => FeelTable.PlayerShieldNumber,
        FloatingKind.Heal       => FeelTable.HealNumber,
        FloatingKind.OverTime   => Color.Lerp(ElementColors.Of(element), Color.White, 0.15f),
        _                       => ElementColors.Of(element),
    };

    private FloatingText? FindMergeable(FloatingKind kind, Vector2 at, object? key)
    {
        float window = kind is FloatingKind.Heal or FloatingKind.OverTime ? SlowMergeSeconds : MergeSeconds;
        var live = m_Texts.Live;
        for (int index = live.Length - 1; index >= 0; index--)
        {
            var text = live[index];
            if (text.Kind == kind && text.Key == key && Clock.PreciseRealTime - text.LastMerge <= window &&
                (key is not null || Vector2.Distance(text.Origin, at) < MergeReach))
                return text;
        }

        return null;
    }

    private FloatingText? FindSameWords(string words, object key)
    {
        var live = m_Texts.Live;
        for (int index = live.Length - 1; index >= 0; index--)
        {
            var text = live[index];
            if (text.Kind == FloatingKind.Popup && text.Key == key && Clock.PreciseRealTime - text.LastMerge < SameWordsSeconds &&
                text.Shown.SequenceEqual(words))
                return text;
        }

        return null;
    }

    /// <summary>Words that spring up together at one place stand one over the other, and can all be read.</summary>
    private Vector2 OverOthers(Vector2 at)
    {
        for (int line = 0; line < MostLines && IsTaken(at); line++)
            at.Y += LineHeight;
        return at;
    }

    private bool IsTaken(Vector2 at)
    {
        foreach (var text in m_Texts.Live)
        {
            var gap = Vector2.Abs(text.Position - at);
            if (text.Kind == FloatingKind.Popup && gap.X < WordWidth && gap.Y < LineHeight)
                return true;
        }
        return false;
    }

    private FloatingText Take()
    {
        if (m_Texts.Live.Length >= MostLive)
            m_Texts.EndOldest();
        return m_Texts.Take();
    }

    /// <summary>Newer texts draw over older ones.</summary>
    private int NextOrder() => m_Order = (m_Order + 1) % SortingOrders;
}
