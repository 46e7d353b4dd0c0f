using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>
/// Shows the statuses of one body: a tinted copy of its picture over it, flames, signs that drift off it, stars over the head of the
/// stunned, and a pip for each stack. It is built on the first status that finds a picture to cover.
/// </summary>
internal sealed class StatusVisuals(SceneObject root)
{
    private const int StarCount = 3;
    private const int MostPips = 5;
    private const float HeadGap = 0.12f;
    private const float StarTurnSpeed = 6f;
    private const float PipGap = 3f / Sprite.ArtPixelsPerUnit;
    private const float FaintWithoutGlow = 0.6f;

    // How far the copy gives up the body's own colours for the status's, or a dark body would hardly show it.
    private const float Cover = 0.6f;

    // A lord fills much of the screen, and keeps his own colours. Motes, flames and pips tell of it, too.
    private const float ShareOnLord = 0.4f;

    // A body has as many flames as find room side by side.
    private const float FlameSpacing = 0.45f;

    private static readonly Color s_WeakenShade = new(0.12f, 0.1f, 0.16f);

    // Where it burns, from -1 to 1 across and up the body. A small one has room for the first two.
    private static readonly Vector2[] s_FlamePlaces =
    [
        new(-0.7f, -0.45f), new(0.62f, 0f), new(-0.2f, 0.75f), new(0.25f, -0.6f), new(-0.4f, 0.1f), new(0.7f, -0.7f), new(0.2f, 0.35f),
    ];

    private readonly SpriteRenderer[] m_Stars = new SpriteRenderer[StarCount];
    private readonly SpriteRenderer[] m_Flames = new SpriteRenderer[s_FlamePlaces.Length];
    private readonly SpriteRenderer[] m_Pips = new SpriteRenderer[MostPips];
    private readonly PropertyBlock m_Dye = new();
    private SpriteRenderer? m_Body;
    private SpriteRenderer m_Overlay = null!;
    private float m_OverlayShare;
    private ParticleSystem m_Motes = null!;
    private SceneObject m_Head = null!;
    private StatusType m_OverlayKind;
    private StatusType m_MoteKind;

    private bool IsBuilt => m_Head.Exists();

    /// <param name="overlay">The status that tints the body; none leaves it as it is.</param>
    /// <param name="motes">The status whose motes rise around it.</param>
    /// <param name="pips">The status whose stacks are counted over the head.</param>
    public void Refresh(StatusType overlay, StatusType motes, bool isStunned, StatusType pips, int pipCount)
    {
        if (!IsBuilt)
            Build();
        if (!m_Body.Exists())
        {
            Hide();
            return;
        }

        var bounds = BodyBox.Of(m_Body);
        float halfWidth = MathF.Max(0.2f, bounds.Extents.X);
        m_Head.Transform.Position = new Vector2(bounds.Center.X, bounds.Max.Y + HeadGap);
        m_Motes.Transform.Position = bounds.Center;

        CoverBody(m_Body, overlay);
        Burn(m_Body, bounds, motes == StatusType.Burn);
        TurnStars(isStunned, halfWidth);
        PlacePips(pips, pips == StatusType.None ? 0 : pipCount, height: isStunned ? 0.3f : 0.06f);
        Emit(motes, halfWidth);
    }

    /// <summary>The motes in the air finish.</summary>
    public void Hide()
    {
        if (!IsBuilt)
            return;

        if (m_Overlay.Exists())
            m_Overlay.Enabled = false;
        foreach (var star in m_Stars)
            star.Enabled = false;
        foreach (var flame in m_Flames)
            flame.Enabled = false;
        foreach (var pip in m_Pips)
            pip.Enabled = false;
        Emit(StatusType.None, halfWidth: 0f);
    }

    /// <summary>For a body that leaves the scene: it may come back elsewhere, and old motes with it.</summary>
    public void ClearMotes()
    {
        if (IsBuilt)
            m_Motes.Clear();
    }

    private static Color OverlayColor(StatusType type) => type switch
    {
        StatusType.Freeze => ElementColors.Of(Element.Ice),
        StatusType.Weaken => s_WeakenShade,
        _                 => StatusRules.ColorOf(type),
    };

    private static float OverlayAlpha(StatusType type)
    {
        float alpha = type switch
        {
            StatusType.Burn   => Pulse(0.42f, 0.2f,  speed: 14f),
            StatusType.Poison => Pulse(0.42f, 0.12f, speed: 6f),
            StatusType.Bleed  => Pulse(0.36f, 0.15f, speed: 10f),
            StatusType.Chill  => Pulse(0.32f, 0.05f, speed: 4f),
            StatusType.Freeze => Pulse(0.62f, 0.06f, speed: 3f),
            StatusType.Shock  => SharedRandom.Range(0.1f, 0.65f),
            StatusType.Weaken => 0.45f,
            StatusType.Curse  => Pulse(0.45f, 0.1f,  speed: 4f),
            StatusType.Haste  => Pulse(0.12f, 0.06f, speed: 12f),
            StatusType.Regen  => Pulse(0.14f, 0.1f,  speed: 5f),
            _                 => 0f,
        };
        return Glows(type) && !CombatMaterials.HasAdditive ? FaintWithoutGlow * alpha : alpha;
    }

    private static float Pulse(float middle, float swing, float speed) =>
        Maths.Clamp01(middle + swing * (float)Math.Sin(Clock.PreciseTime * speed));

    /// <summary>Ice and weakness cover the body; the others add light to it.</summary>
    private static bool Glows(StatusType type) => type is not (StatusType.Freeze or StatusType.Weaken);

    private void Build()
    {
        m_Body = FindBody();
        if (!m_Body.Exists())
            return;

        m_Overlay = CombatMaterials.NewRenderer(
            m_Body.SceneObject, "StatusFx_Overlay", sprite: null, CombatMaterials.Additive, m_Body.SortingLayer);
        m_OverlayShare = root.Get<IBoss>().Exists() ? ShareOnLord : 1f;
        m_Motes = NewMotes();
        m_Head = new SceneObject("StatusFx_Head", root);
        for (int star = 0; star < StarCount; star++)
        {
            m_Stars[star] = CombatMaterials.NewRenderer(
                m_Head, "StatusFx_Star", ProceduralSprites.Star, CombatMaterials.Unlit, DrawLayers.Overhead);
            m_Stars[star].Color = StatusRules.ColorOf(StatusType.Stun);
        }
        for (int flame = 0; flame < m_Flames.Length; flame++)
            m_Flames[flame] = CombatMaterials.NewRenderer(m_Body.SceneObject, "StatusFx_Flame", null, CombatMaterials.Unlit, m_Body.SortingLayer);
        for (int pip = 0; pip < MostPips; pip++)
        {
            m_Pips[pip] = CombatMaterials.NewRenderer(
                m_Head, "StatusFx_Pip", ProceduralSprites.Pip, CombatMaterials.Unlit, DrawLayers.Overhead, order: 4);
        }
    }

    private SpriteRenderer? FindBody() => root.Get<IPlayer>().OrNone()?.FrontRenderer.OrNone() ?? BodyBox.FindPicture(root);

    private ParticleSystem NewMotes()
    {
        var motes = CombatMaterials.NewMotes(root, "StatusFx_Particles", DrawLayers.FX, order: 2, most: 40);
        motes.Enabled = CombatMaterials.HasAdditive;
        motes.AlphaOverLife.AddRange([new(0f, 1f), new(0.6f, 0.8f), new(1f, 0f)]);
        return motes;
    }

    private void CoverBody(SpriteRenderer body, StatusType type)
    {
        m_Overlay.Enabled = type != StatusType.None && body.Enabled && body.Sprite.Exists();
        if (!m_Overlay.Enabled)
            return;

        Dye(type);
        m_Overlay.Sprite = body.Sprite;
        m_Overlay.FlipX = body.FlipX;
        m_Overlay.FlipY = body.FlipY;
        m_Overlay.SortingLayer = body.SortingLayer;
        m_Overlay.SortingOrder = body.SortingOrder + 1;
        m_Overlay.Color = m_Overlay.Color.WithAlpha(m_OverlayShare * OverlayAlpha(type) * body.Color.A);
    }

    private void Dye(StatusType type)
    {
        if (type == m_OverlayKind)
            return;

        m_OverlayKind = type;
        m_Overlay.Color = OverlayColor(type);
        m_Overlay.Material = Glows(type) ? CombatMaterials.Additive : CombatMaterials.Unlit;
        m_Dye.Set(SpriteProperties.FlashColor, OverlayColor(type));
        m_Dye.Set(SpriteProperties.FlashAmount, Cover);
        m_Overlay.WriteBlock(m_Dye);
    }

    private void Burn(SpriteRenderer body, in Bounds bounds, bool burns)
    {
        var clip = burns && body.Enabled && body.Sprite.Exists() ? Art.Anim("fx.burning") : null;
        for (int index = 0; index < m_Flames.Length; index++)
        {
            var flame = m_Flames[index];
            flame.Enabled = clip is not null && (index < 2 || bounds.Size.X > index * FlameSpacing);
            if (clip is null || !flame.Enabled)
                continue;

            // They must not all flicker in step.
            int frame = (int)(Clock.PreciseTime * clip.Fps) + 2 * index;
            flame.Sprite = clip.Frames[frame % clip.Frames.Length];
            flame.Transform.Position = BodyBox.PointOn(body, bounds.Center, s_FlamePlaces[index] * bounds.Extents);

            // A large lord is drawn in finer pixels, and so is his fire.
            flame.Transform.LocalScale = Vector2.One * (flame.Sprite.PixelsPerUnit / body.Sprite!.PixelsPerUnit);
            flame.SortingLayer = body.SortingLayer;
            flame.SortingOrder = body.SortingOrder + 2;
            flame.Color = Color.White.WithAlpha(body.Color.A);
        }
    }

    private void TurnStars(bool isStunned, float halfWidth)
    {
        for (int index = 0; index < StarCount; index++)
        {
            var star = m_Stars[index];
            star.Enabled = isStunned;
            if (!isStunned)
                continue;

            var (sin, cos) = Math.SinCos(Clock.PreciseTime * StarTurnSpeed + index * Math.Tau / StarCount);
            star.Transform.LocalPosition = new Vector2(0.8f * halfWidth * (float)cos, 0.07f * (float)sin + 0.08f);

            // The far half of the circle lies behind the pips.
            star.SortingOrder = sin > 0 ? 3 : 6;
        }
    }

    private void PlacePips(StatusType type, int count, float height)
    {
        for (int index = 0; index < MostPips; index++)
        {
            var pip = m_Pips[index];
            pip.Enabled = index < count;
            if (!pip.Enabled)
                continue;

            pip.Color = StatusRules.ColorOf(type);
            pip.Transform.LocalPosition = new Vector2(PipGap * (index - (count - 1) / 2f), height);
        }
    }

    private void Emit(StatusType type, float halfWidth)
    {
        if (type == m_MoteKind)
            return;

        m_MoteKind = type;
        if (type == StatusType.None)
        {
            m_Motes.Stop();
            return;
        }

        m_Motes.Clear();
        StatusMotes.Of(type).Configure(m_Motes, StatusRules.ColorOf(type));
        m_Motes.Shape = EmitterShape.Disc(Maths.Clamp(0.8f * halfWidth, 0.15f, 1.2f));
        m_Motes.Play();
    }
}
