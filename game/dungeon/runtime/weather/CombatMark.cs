/*
 * Draws and animates the ring, glow and two circling motes under a single hero. Its owner calls
 * Follow every frame, which turns the fighting flag into an on or off state, moves the opacity
 * towards it, places the parts at the hero's feet and hands over to Draw. Begin runs when the
 * state turns on and picks the look and restarts the swelling. Hide drops everything at once for a
 * hero who is gone or dead. The ring is drawn twice, on the floor and again in front of the
 * figures, and both copies share sprite and colour.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The ring on the floor under one hero: it pops in when a fight begins, breathes, and lingers for a moment after it.</summary>
internal sealed class CombatMark
{
    private const float FadeInSeconds = 0.45f;
    private const float FadeOutSeconds = 0.6f;
    private const float LingerSeconds = 0.35f;

    /// <summary>A hero whose picture is smaller than this falls or goes through a portal, and takes the ring along.</summary>
    private const float WholeScale = 0.9f;

    private const float VanishSeconds = 0.1f;
    private const int LowestOrder = 21;

    /// <summary>Once more before all figures, so that no lord hides it, and behind the hero, who is drawn there once more, too.</summary>
    private const int FrontOrder = -1020;

    private const float MoteRadiansPerSecond = 3.4f;

    // In art pixels, from the middle.
    private static readonly Vector2 s_Axes = new(14f, 7f);

    // The half that may lie on the top of a south wall.
    private static readonly Vector2 s_LowerHalf = new(2f, 0.6f);

    private static readonly Vector2 s_GlowSize = new(2.6f, 1.4f);

    private static readonly Look s_Alone = new("hero_mark_ring", HeroColors.Alone, new(0.3f, 0.95f, 0.85f));
    private static readonly Look s_Host = new("host_mark_ring", HeroColors.Host, Party.Own.Color);
    private static readonly Look s_Friend = new("friend_mark_ring", HeroColors.Friend, Party.Friend.Color);

    private static readonly Drawn<Sprite> s_Mote = new(() => new PixelCanvas(2, 2).FillWhite(_ => 1f).ToSprite("hero_mark_mote"));

    private readonly SceneObject m_Root;
    private readonly SeatOwned m_Seat;
    private readonly SpriteRenderer m_Glow;
    private readonly SpriteRenderer m_Ring;
    private readonly SpriteRenderer m_Front;
    /// <summary>
    /// Room for one hit is enough, since Follow asks merely whether there is a wall.
    /// </summary>
    private readonly Collider[] m_Walls = new Collider[1];
    private readonly SpriteRenderer[] m_Motes;
    private readonly bool m_IsFriend;
    private Look m_Look;
    private float m_Alpha;
    /// <summary>
    /// Starts as if the last fight were long over, so no ring shows until a fight resets it to 0.
    /// </summary>
    private float m_CalmSeconds = LingerSeconds;
    private float m_Swell;
    private bool m_IsOn;

    public CombatMark(SceneObject parent, bool isFriend)
    {
        m_IsFriend = isFriend;
        m_Look = isFriend ? s_Friend : s_Alone;
        m_Root = new SceneObject(isFriend ? "FriendMark" : "HeroMark", parent);
        m_Seat = m_Root.Add<SeatOwned>();

        m_Glow = PropFactory.Part(m_Root, "Glow", FxTextures.SoftGlow, DrawLayers.Shadows, LowestOrder, PropFactory.Additive);
        // Dividing by the sprite's own size makes the glow span s_GlowSize whatever the texture
        // measures.
        m_Glow.Transform.LocalScale = s_GlowSize / FxTextures.SoftGlow.Bounds.Size;
        m_Ring = PropFactory.Part(m_Root, "Ring", m_Look.Ring.Value, DrawLayers.Shadows, LowestOrder + 2, PropFactory.Unlit);
        m_Front = PropFactory.Part(m_Root, "Front", m_Look.Ring.Value, DrawLayers.Projectiles, FrontOrder, PropFactory.Unlit);
        m_Motes = [AddMote("MoteA"), AddMote("MoteB")];
    }

    public bool IsHostOnly { set => m_Seat.HostOnly = value; }

    public void Hide()
    {
        // Puts back the starting state, so that the next fight fades in from nothing and runs
        // Begin again.
        m_Alpha = 0f;
        m_CalmSeconds = LingerSeconds;
        m_IsOn = false;
        m_Root.Active = false;
    }

    public void Follow(IPlayer hero, bool isFighting, float deltaTime)
    {
        m_CalmSeconds = isFighting ? 0f : m_CalmSeconds + deltaTime;
        bool isWhole = hero.VisualRoot.Transform.LocalScale.X >= WholeScale;
        // A break in combat shorter than LingerSeconds keeps the ring on, so it does not flicker
        // or pop in anew.
        bool isOn = isWhole && m_CalmSeconds < LingerSeconds;
        if (isOn && !m_IsOn)
            Begin();
        m_IsOn = isOn;

        // Three speeds: in over 0.45 seconds, out over 0.6 after a fight, and out over 0.1 when
        // the hero shrinks. Those are times for the whole way; a half-faded ring needs half as
        // long.
        float seconds = isOn ? FadeInSeconds : isWhole ? FadeOutSeconds : VanishSeconds;
        m_Alpha = Maths.MoveTowards(m_Alpha, isOn ? 1f : 0f, deltaTime / seconds);
        m_Swell = MathF.Min(1f, m_Swell + deltaTime / FadeInSeconds);
        m_Root.Active = m_Alpha > 0.001f;
        if (!m_Root.Active)
            return;

        m_Root.Transform.Position = hero.Position + new Vector2(0f, 0.02f);

        // A wall covers what lies on the floor, but not what is drawn before all figures.
        var lower = hero.Position - s_LowerHalf.Y / 2f * Vector2.Up;
        // The box reaches from the hero's feet to 0.6 below them. A wall inside it switches the
        // front copy off, as that one would be painted over the wall.
        m_Front.Enabled = Physics.FindInBox(lower, s_LowerHalf, angle: 0f, Layers.Mask(Layers.Walls), m_Walls) == 0;
        Draw(Clock.Time);
    }

    private void Begin()
    {
        m_Swell = 0f;
        // The look is chosen here and then kept, so a change between alone and paired shows when
        // the ring next turns on.
        m_Look = m_IsFriend ? s_Friend : Party.IsPair ? s_Host : s_Alone;
        m_Ring.Sprite = m_Front.Sprite = m_Look.Ring.Value;
    }

    private static Sprite DrawRing(string name, Color core)
    {
        var light = Color.Lerp(core, Color.White, 0.5f);
        Color32 rim = new(8, 10, 14, 200);
        return new PixelCanvas(34, 20).Fill((x, y) =>
        {
            // The distance from an ellipse, in pixels and near enough; negative inside.
            var offset = PixelCanvas.Offset(x, y, new Vector2(17f, 10f));
            var round = offset / s_Axes;
            // An offset of (14, 0) gives round length 1 and depth 0, right on the ellipse; (16, 0)
            // gives depth 2, two pixels outside.
            float depth = (round.Length - 1f) * round.Length / MathF.Max(0.0001f, (round / s_Axes).Length);
            // Cuts four gaps, 16 degrees wide, around the diagonals. The angle is taken after
            // dividing by the axes, so the gaps follow the flattened shape.
            bool isGap = MathF.Abs(Maths.Repeat(round.Angle, 90f) - 45f) < 8f;
            // The order of the arms matters, as the later ones rely on the earlier. From outside
            // to inside come a dark rim down to 0, a light band to -1, the core colour to -2 and a
            // dark rim again to -3.1.
            return depth switch
            {
                _ when isGap => Color.Clear,
                > 1.1f or <= -3.1f => Color.Clear,
                > 0f or <= -2f => rim,
                > -1f => light,
                _ => core,
            };
        }).ToSprite(name);
    }

    private SpriteRenderer AddMote(string name) =>
        PropFactory.Part(m_Root, name, s_Mote.Value, DrawLayers.Shadows, LowestOrder + 3, PropFactory.Additive);

    private void Draw(float time)
    {
        // It swells a little beyond its size and settles.
        float left = m_Swell - 1f;
        // At m_Swell 0 this is 0 and the scale 0.6; it peaks near m_Swell 0.64 at a scale of about
        // 1.02, and ends at exactly 1.
        float swell = 1f + 2.2f * left * left * left + 1.2f * left * left;
        m_Root.Transform.LocalScale = Vector2.One * (0.6f + 0.4f * swell);

        float alpha = Maths.SmoothStep(m_Alpha);
        float pulse = 0.5f + 0.5f * MathF.Sin(2.4f * time);
        m_Glow.Color = m_Look.Glow.WithAlpha(alpha * (0.14f + 0.06f * pulse));
        m_Ring.Color = m_Front.Color = Color.White.WithAlpha(alpha * (0.85f + 0.15f * pulse));
        for (int i = 0; i < m_Motes.Length; i++)
        {
            // Half a turn lies between the two motes, and a full round takes about 1.85 seconds.
            var (up, right) = MathF.SinCos(MoteRadiansPerSecond * time + i * MathF.PI);
            var pixel = s_Axes * new Vector2(right, up);
            // Rounded to whole art pixels, so that the motes step along the same pixel grid as the
            // ring.
            m_Motes[i].Transform.LocalPosition = new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) / Sprite.ArtPixelsPerUnit;
            m_Motes[i].Color = m_Look.Mote.WithAlpha(alpha);
        }
    }

    private sealed class Look(string name, Color core, Color glow)
    {
        public Drawn<Sprite> Ring { get; } = new(() => DrawRing(name, core));

        public Color Glow { get; } = glow;

        public Color Mote { get; } = Color.Lerp(core, Color.White, 0.55f);
    }
}
