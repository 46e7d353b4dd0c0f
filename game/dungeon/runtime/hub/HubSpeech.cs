using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A line that somebody says, over the speaker's head. What covers the world is waited for, or nobody would read it.</summary>
public sealed class HubSpeech : Component
{
    /// <summary>From the top of a head to where the name and role over it end.</summary>
    public const float OverName = 1.4f;

    private const float FadeInSeconds = 0.25f;
    private const float FadeOutSeconds = 0.6f;
    private const float ShortestSeconds = 1.5f;

    private static readonly Color s_Dark = new Color32(10, 6, 12);

    private WorldText m_Text = null!;
    private Color m_Color;
    private float m_Age;
    private float m_Seconds;

    /// <summary>Above the speaker.</summary>
    public float Top => Transform.LocalPosition.Y + m_Text.HeightAt(m_Text.BoxSize.X);

    public static HubSpeech? Say(SceneObject? speaker, string? line, float height, float seconds, Color color)
    {
        if (!speaker.Exists() || string.IsNullOrEmpty(line))
            return null;

        var speech = speaker.GetInChildren<HubSpeech>(includeInactive: true);
        if (!speech.Exists())
            speech = Create(speaker);
        speech.Transform.LocalPosition = new(0f, height);
        speech.m_Text.Text = line;
        speech.m_Text.Color = color.WithAlpha(0f);
        speech.m_Color = color;
        speech.m_Age = 0f;
        speech.m_Seconds = MathF.Max(ShortestSeconds, seconds);
        speech.SceneObject.Active = true;
        return speech;
    }

    protected override void OnTick(float deltaTime)
    {
        if (InputFocus.IsInWorld)
            m_Age += Clock.RealDeltaTime;
        float alpha = MathF.Min(m_Age / FadeInSeconds, 1f - (m_Age - m_Seconds) / FadeOutSeconds);

        // No line stands in the picture of a film.
        m_Text.Color = m_Color.WithAlpha(InputFocus.Cover == Cover.Scene ? 0f : Maths.Clamp01(alpha));
        if (m_Age >= m_Seconds + FadeOutSeconds)
            SceneObject.Active = false;
    }

    /// <summary>Puts something dark behind the words, which may stand before a striped awning.</summary>
    private static void KeepClear(Material ink)
    {
        ink.SetKeyword(TextEffects.UnderlaySwitch, true);
        ink.Set(TextEffects.UnderlayColor, s_Dark.WithAlpha(0.8f));
        ink.Set(TextEffects.UnderlayDilate, 0.75f);
    }

    private static HubSpeech Create(SceneObject speaker)
    {
        var holder = new SceneObject("Speech", speaker);
        var text = holder.Add<WorldText>();
        text.Size = 3.3f;
        text.Alignment = TextAlignment.Bottom;
        text.BoxSize = new(7f, 1.6f);
        text.Pivot = new(0.5f, 0f);
        text.OutlineWidth = 0.24f;
        text.OutlineColor = s_Dark;
        KeepClear(text.OwnMaterial());
        WorldLayering.LiftToWorldUI(holder, order: 6);

        var speech = holder.Add<HubSpeech>();
        speech.m_Text = text;
        return speech;
    }
}
