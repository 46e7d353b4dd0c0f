/*
 * Draws the marks around an elite: a pulsing glow and ring on the floor, an outline, motes, a name
 * tag, a bar, a bubble and up to four orbs. The constructor builds them once for the body; Show
 * then sets colour, name, bubble and orb count, and Tick animates them from one shared pulse.
 * SetVisible hides and brings back the marks during one showing, while HideAll ends it until the
 * next Show. The orbs get their colour here, but their place comes from the affix through
 * PlaceOrb.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>Marks an elite so that it reads at a glance, all in its affix's colour. Made once for a body and shown again for later elites.</summary>
internal sealed class EliteVisuals
{
    private const int MaxOrbs = 4;

    private const float FloorSquash = 0.6f;

    // Over the guard bar, which has its place right on the head.
    private const float BarOverHead = 0.42f;
    private const float TagOverHead = 0.6f;

    private readonly EnemyController m_Body;
    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Glow;
    private readonly SpriteRenderer m_Ring;
    private readonly EliteOutline m_Outline;
    private readonly EliteMotes m_Motes;
    private readonly EliteTag m_Tag;
    private readonly EliteBar m_Bar;
    private readonly EliteBubble m_Bubble;
    private readonly SpriteRenderer[] m_Orbs = new SpriteRenderer[MaxOrbs];

    private Color m_Color;
    private string m_NameKey = "";
    /// <summary>
    /// The language in which the tag was last written. Tick compares it with the current one, so
    /// the name follows a change of language.
    /// </summary>
    private Language m_Language;
    private bool m_HasBubble;
    /// <summary>
    /// True from Show to HideAll; m_Visible is the passing switch within that span, and Tick needs
    /// both.
    /// </summary>
    private bool m_Shown;
    private bool m_Visible;
    private float m_Time;
    private float m_Intensity;
    private int m_OrbCount;

    public EliteVisuals(EnemyController body)
    {
        m_Body = body;
        m_Root = new SceneObject("Elite", body.OverlayRoot);
        m_Glow = Add("EliteGlow", body.GroundRoot, EnemySprites.Glow, DrawLayers.Shadows, order: 1);
        m_Ring = Add("EliteRing", body.GroundRoot, EnemySprites.Ring, DrawLayers.Shadows, order: 2);
        m_Outline = new EliteOutline(body.BodyRenderer);
        m_Motes = new EliteMotes(m_Root);
        m_Tag = new EliteTag(m_Root);
        m_Bar = new EliteBar(m_Root);
        m_Bubble = new EliteBubble(body);
        for (int index = 0; index < MaxOrbs; index++)
            m_Orbs[index] = Add("Orb", m_Root, Art.TrySprite("proj.orb").OrNone() ?? EnemySprites.Glow, DrawLayers.Projectiles, order: 5);
    }

    /// <summary>A factor on the brightness.</summary>
    public float Intensity { set => m_Intensity = MathF.Max(0.2f, value); }

    /// <summary>
    /// Five body radii, but at least 1.2: a radius of 0.2 would give 1 and is raised, one of 0.4
    /// gives 2.
    /// </summary>
    private float GroundSize => MathF.Max(1.2f, 5f * m_Body.Radius);

    public void Show(Color color, string nameKey, bool bubble, int orbs)
    {
        m_Color = color;
        m_NameKey = nameKey;
        m_Shown = m_Visible = true;
        // A random start keeps elites that appear together from pulsing in step.
        m_Time = SharedRandom.Range(0f, 10f);
        // Drops what an earlier life left behind. A value set before Show, as in an affix's
        // OnBegin, is lost here too.
        m_Intensity = 1f;

        ShowName();
        m_Bar.Reset(m_Body.HeadHeight + BarOverHead, withShield: bubble);
        m_Motes.Restart(m_Body);
        m_HasBubble = bubble;
        m_Bubble.Reset();
        // The clamp keeps the orb loop in Tick inside the array.
        m_OrbCount = Maths.Clamp(orbs, 0, MaxOrbs);
        for (int index = 0; index < MaxOrbs; index++)
            m_Orbs[index].Enabled = index < m_OrbCount;
        // Must follow the setting of m_HasBubble, which Switch reads.
        Switch(true);
        // A tick of no length, with a full shield, gives the marks their colours and sizes at
        // once.
        Tick(0f, 1f);
    }

    public void Tick(float deltaTime, float shield)
    {
        if (!m_Shown || !m_Visible)
            return;

        if (m_Language != Loc.Current)
            ShowName();
        m_Time += deltaTime;
        // Swings between 0 and 1, one beat in about 1.6 seconds (2π / 4).
        float pulse = 0.5f + 0.5f * MathF.Sin(4f * m_Time);
        Lay(m_Glow, 0.5f, 0.35f + 0.25f * pulse);
        Lay(m_Ring, 0.42f * (1f + 0.06f * pulse), 0.45f + 0.35f * pulse);
        // The colour is scaled by 1.5 to 2 over a beat, and its alpha is then set to 1.
        m_Outline.Set(m_Color.Scaled(2f * (0.75f + 0.25f * pulse)).WithAlpha(1f));
        m_Motes.Tick(deltaTime, m_Color, m_Intensity);
        m_Tag.KeepClear(deltaTime);
        m_Bar.Tick(deltaTime, m_Color, m_Body.Health.Normalized, shield);
        if (m_HasBubble)
            m_Bubble.Tick(deltaTime, shield, pulse);
        for (int index = 0; index < m_OrbCount; index++)
            m_Orbs[index].Color = Color.Lerp(m_Color, Color.White, 0.25f + 0.25f * pulse);
    }

    /// <summary>
    /// Ignored unless shown, so it cannot bring marks back after HideAll.
    /// </summary>
    public void SetVisible(bool visible)
    {
        if (!m_Shown || visible == m_Visible)
            return;

        m_Visible = visible;
        Switch(visible);
    }

    public void HideAll()
    {
        if (m_Shown)
            Switch(false);
        m_Shown = false;
    }

    public void OnDamaged(bool shieldHit)
    {
        m_Bar.Wake();
        if (shieldHit)
            m_Bubble.Flash();
    }

    private void ShowName()
    {
        m_Language = Loc.Current;
        m_Tag.Show(Loc.T(m_NameKey), m_Color, m_Body.HeadHeight + TagOverHead);
    }

    public void PopBubble() => m_Bubble.Pop();

    /// <summary>
    /// The index must be below MaxOrbs. A pulse from -1 to 1 gives a scale from 0.75 to 1.05.
    /// </summary>
    public void PlaceOrb(int index, Vector2 localOffset, float pulse)
    {
        m_Orbs[index].Transform.LocalPosition = localOffset;
        m_Orbs[index].Transform.LocalScale = Vector2.One * (0.9f + 0.15f * pulse);
    }

    internal static SpriteRenderer Add(string name, SceneObject parent, Sprite sprite, SortingLayer layer, int order)
    {
        var renderer = CombatMaterials.NewRenderer(parent, name, sprite, CombatMaterials.Additive, layer, order);
        renderer.Enabled = true;
        return renderer;
    }

    private void Switch(bool on)
    {
        m_Root.Active = on;
        // These two hang under the body's ground root, so switching m_Root does not reach them.
        m_Glow.Enabled = m_Ring.Enabled = on;
        m_Bubble.Enabled = on && m_HasBubble;
        if (!on)
            m_Outline.Remove();
    }

    /// <summary>Lays a mark flat on the floor.</summary>
    private void Lay(SpriteRenderer mark, float size, float alpha)
    {
        // A high intensity can pass 1: the ring at its brightest gives 1.7 * 0.8 = 1.36, which is
        // cut to 1.
        mark.Color = m_Color.WithAlpha(Maths.Clamp01(m_Intensity * alpha));
        mark.Transform.LocalPosition = new Vector2(0f, 0.02f);
        mark.Transform.LocalScale = GroundSize * size * new Vector2(1f, FloorSquash);
    }
}
