/*
 * Pops up short texts from a ring of labels that Create makes in advance. ShowAt fills the entry
 * at m_Next and starts its countdown, and OnTick places it anew from its progress until time is
 * up. Start, rise and colour are kept per entry, so texts in flight do not affect each other.
 */
namespace Veyldrift.UI;

/// <summary>Short texts that pop up over a control and rise. When they run out, the oldest is written anew.</summary>
public sealed class HubFloatText : UIComponent
{
    private const int FewestTexts = 2;
    private const float Seconds = 1.1f;
    private const float PopShare = 0.15f;
    private const float FadeFrom = 0.65f;

    private Entry[] m_Entries = [];
    private int m_Next;

    public static HubFloatText Create(UIRect parent, int capacity)
    {
        var layer = UIKit.Rect(parent, "FloatText").Add<HubFloatText>();
        layer.m_Entries = new Entry[Math.Max(FewestTexts, capacity)];
        for (int i = 0; i < layer.m_Entries.Length; i++)
        {
            var text = UIKit.Title(layer.Rect, "", size: 16f);
            text.Wraps = false;
            text.OutlineWidth = 0.2f;
            text.OutlineColor = new Color32(10, 6, 8);
            text.Rect.Place(Vector2.Half, new(220f, 24f), Vector2.Zero);
            text.Rect.Active = false;
            layer.m_Entries[i].Text = text;
        }

        return layer;
    }

    public void ShowAt(UIRect? target, string text, Color color, float size, float rise)
    {
        if (!target.Exists())
            return;

        Rect.SceneObject.MoveToLast();
        ref var entry = ref m_Entries[m_Next];
        m_Next = (m_Next + 1) % m_Entries.Length;
        // The start is fixed at this moment; a target that moves later does not take its text
        // along.
        entry.Start = target.PointIn(Rect, target.Area.Center) - Rect.Area.Center;
        entry.Rise = rise;
        entry.Color = color;
        entry.Left.Start(Seconds);
        entry.Text.Text = text;
        TextScaler.SetSize(entry.Text, size);
        entry.Text.Rect.SceneObject.MoveToLast();
        entry.Text.Rect.Active = true;
        // Placed at once, so the first frame does not show the scale, position and colour of the
        // entry's previous text.
        Place(entry);
    }

    protected override void OnTick(float deltaTime)
    {
        for (int i = 0; i < m_Entries.Length; i++)
        {
            ref var entry = ref m_Entries[i];
            if (entry.Left.IsOver)
                continue;

            if (entry.Left.Tick(Clock.RealDeltaTime))
                entry.Text.Rect.Active = false;
            else
                Place(entry);
        }
    }

    protected override void OnDisabled()
    {
        for (int i = 0; i < m_Entries.Length; i++)
        {
            // Stopping the countdown makes OnTick pass over the entry when the layer is enabled
            // again. The label may be gone already, hence the check before hiding it.
            m_Entries[i].Left.Stop();
            if (m_Entries[i].Text.Exists())
                m_Entries[i].Text.Rect.Active = false;
        }
    }

    private static void Place(in Entry entry)
    {
        float age = entry.Left.Progress;
        // Scale grows from 0.6 to 1.2 in the first 15% of the time, settles to 1 by 30% and stays
        // there.
        float scale = age < PopShare ? 0.6f + 0.6f * age / PopShare : 1.2f - 0.2f * MathF.Min(1f, (age - PopShare) / PopShare);
        entry.Text.Rect.Scale = Vector2.One * scale;
        // The rise slows towards its end: at half time the text has covered 75% of the way.
        entry.Text.Rect.AnchoredPosition = entry.Start + new Vector2(0f, MathF.Round((1f - (1f - age) * (1f - age)) * entry.Rise));
        // Fully opaque until 65% of the time, half faded at 82.5% and gone at the end.
        entry.Text.Color = entry.Color.WithAlpha(1f - Maths.Clamp01((age - FadeFrom) / (1f - FadeFrom)));
    }

    private struct Entry
    {
        public CanvasText Text;
        public Vector2 Start;
        public float Rise;
        public Color Color;
        public Countdown Left;
    }
}
