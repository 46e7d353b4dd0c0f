using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// The pictures of the hero and the weapon once more, a little fainter, before all figures. Round the hero runs a clear line, and round that
// a dark rim that parts the two from whatever shines behind: nobody loses their hero in a crowd, nor within a lord of the same colours.
public sealed partial class PlayerVisuals
{
    private const float ThroughAlpha = 0.85f;
    private const float LineAlpha = 0.95f;

    // Of a hero who blinks: faint instead of gone.
    private const float BlinkAlpha = 0.55f;

    // In pixels, of which the line covers the innermost.
    private const float RimWidth = 2f;

    // Before all figures, and behind the shots. What a status adds to the hero lies between the two.
    private const int RimOrder = -1010;
    private const int ThroughOrder = -1000;
    private const int WeaponThroughOrder = -990;

    private static readonly Color s_RimColor = new(0.02f, 0.02f, 0.05f, 1f / ThroughAlpha);

    private readonly SpriteRenderer m_Rim;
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
        Repeat(BodyRenderer, m_Rim, isShown, alpha);
        Repeat(BodyRenderer, FrontRenderer, isShown, alpha);
        Repeat(WeaponRenderer, m_WeaponThrough, isShown && WeaponRenderer.Enabled && WeaponRenderer.SortingOrder == InFrontOfBody, alpha);
        if (FrontRenderer.Enabled)
            FrontRenderer.Material.Set(SpriteProperties.OutlineColor, HeroColors.Of(isFriend).WithAlpha(LineAlpha / ThroughAlpha));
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
