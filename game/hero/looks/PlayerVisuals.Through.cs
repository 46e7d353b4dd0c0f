using System.Runtime.CompilerServices;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// The pictures of the hero and the weapon once more, a little fainter, before all figures. Round the hero runs a clear line: nobody loses
// their hero in a crowd, nor within a lord of the same colours. A dark rim parts the two, or a knight of the line's colour would be a blot.
public sealed partial class PlayerVisuals
{
    private const float ThroughAlpha = 0.85f;
    private const float LineAlpha = 0.95f;

    // Of a hero who blinks: faint instead of gone.
    private const float BlinkAlpha = 0.55f;

    // In pixels, of which the rim covers the innermost.
    private const float LineWidth = 2f;
    private const float RimWidth = 1f;

    // Before all figures, and behind the shots. What a status adds to the hero lies between the two.
    private const int LineOrder = -1010;
    private const int ThroughOrder = -1000;
    private const int WeaponThroughOrder = -990;

    private static readonly Color s_RimColor = new(0.02f, 0.02f, 0.05f, 1f / ThroughAlpha);

    private static readonly ConditionalWeakTable<Sprite, Sprite> s_WithoutSoles = [];

    private readonly SpriteRenderer m_Line;
    private readonly SpriteRenderer m_WeaponThrough;
    private readonly PropertyBlock m_ThroughValues = new();

    public SpriteRenderer FrontRenderer { get; }

    private static SpriteRenderer NewThrough(SceneObject root, string name, Material material, int order)
    {
        var through = NewLitRenderer(name, root);
        through.Material = material;
        through.SortingLayer = DrawLayers.Projectiles;
        through.SortingOrder = order;
        return through;
    }

    private Material OutlinedBody(string name, float pixels, Color color = default)
    {
        var material = m_BodyMaterial.Copy(name);
        material.Set(SpriteProperties.OutlineSize, pixels);
        material.Set(SpriteProperties.OutlineColor, color);
        return material;
    }

    /// <summary>In the colour of the hero's ring.</summary>
    private void ShowThrough(bool isFriend)
    {
        bool isFaint = !BodyRenderer.Enabled && m_Blink.IsRunning;
        float alpha = isFaint ? BlinkAlpha : ThroughAlpha;
        bool isShown = Visual.Active && !m_Dead && (BodyRenderer.Enabled || isFaint);
        Repeat(BodyRenderer, m_Line, isShown, alpha);
        if (isShown)
            DrawLine(HeroColors.Of(isFriend));
        Repeat(BodyRenderer, FrontRenderer, isShown, alpha);

        bool isHeldInFront = isShown && WeaponRenderer.Enabled && WeaponRenderer.SortingOrder == InFrontOfBody;
        m_UnderWalls.Enabled = isHeldInFront && HangsOverWall();
        Repeat(WeaponRenderer, m_WeaponThrough, isHeldInFront && !m_UnderWalls.Enabled, alpha);
    }

    /// <summary>Not below the soles: there it would show on a south wall, whose top hides them.</summary>
    private void DrawLine(Color color)
    {
        m_Line.Material.Set(SpriteProperties.OutlineColor, color.WithAlpha(LineAlpha / ThroughAlpha));
        m_Line.Sprite = BodyRenderer.Sprite.OrNone() is { } whole ? s_WithoutSoles.GetValue(whole, CutSoles) : null;

        // The joints of a body that leans are counted from its lowest row.
        var lean = m_ThroughValues.GetVector(SpriteProperties.Lean);
        if (lean == default)
            return;

        m_ThroughValues.Set(SpriteProperties.Lean, new Vector4(lean.X, lean.Y, lean.Z - LineWidth, lean.W - LineWidth));
        m_Line.WriteBlock(m_ThroughValues);
    }

    private static Sprite CutSoles(Sprite whole)
    {
        var soles = new Vector2(0f, LineWidth);
        var rect = Rect.FromCorners(whole.Rect.Min + soles, whole.Rect.Max);
        return new Sprite(whole.Texture, rect, (whole.Pivot * whole.Rect.Size - soles) / rect.Size, whole.PixelsPerUnit) { Name = whole.Name };
    }

    /// <summary>With its flashes and all else that is laid over the original.</summary>
    private void Repeat(SpriteRenderer original, SpriteRenderer copy, bool isShown, float alpha)
    {
        copy.Enabled = isShown;
        if (!isShown)
            return;

        original.ReadBlock(m_ThroughValues);
        copy.WriteBlock(m_ThroughValues);
        copy.Sprite = original.Sprite;
        copy.FlipX = original.FlipX;
        copy.FlipY = original.FlipY;
        copy.Color = original.Color.WithAlpha(alpha * original.Color.A);
        copy.Transform.Position = original.Transform.Position;
        copy.Transform.Rotation = original.Transform.Rotation;
        copy.Transform.LocalScale = original.Transform.Scale;
    }
}
