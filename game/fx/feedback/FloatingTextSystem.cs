using Veyldrift.Combat;
using Veyldrift.Contracts;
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
    private const int SettlingRounds = 4;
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
        {
            var number = Take();
            number.ShowNumber(kind, key, at, amount, ColorOf(kind, element), NextOrder());
            Settle(number);
        }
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
        var popup = Take();
        popup.ShowWords(words, key, at, color, scale, NextOrder());
        Settle(popup);
    }

    public void Tick(float realDeltaTime)
    {
        foreach (var text in m_Texts.Live)
        {
            KeepClearOfHeroes(text);
            text.Tick(MathF.Min(realDeltaTime, LongestTick));
        }

        var live = m_Texts.Live;
        for (int later = 1; later < live.Length; later++)
        {
            for (int earlier = 0; earlier < later; earlier++)
                KeepApart(live[earlier], live[later]);
        }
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

    /// <summary>Words make way for numbers, and otherwise the later text for the earlier.</summary>
    private static void KeepApart(FloatingText earlier, FloatingText later)
    {
        if (earlier.Kind == FloatingKind.Popup && later.Kind != FloatingKind.Popup)
            earlier.KeepClearOf(later);
        else
            later.KeepClearOf(earlier);
    }

    private void Settle(FloatingText text)
    {
        // Out of the way of one text it may have come into that of another.
        for (int round = 0; round < SettlingRounds; round++)
        {
            KeepClearOfHeroes(text);
            foreach (var other in m_Texts.Live)
            {
                if (other != text && (text.Kind == FloatingKind.Popup || other.Kind != FloatingKind.Popup))
                    text.KeepClearOf(other);
            }
        }

        text.Settle();
    }

    /// <summary>What is dealt to a foe at arm's length does not cover who deals it.</summary>
    private static void KeepClearOfHeroes(FloatingText text)
    {
        foreach (var hero in Party.Standing)
            text.KeepClearOf(hero.Position + HeroBody.Chest, HeroBody.HalfSize);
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
