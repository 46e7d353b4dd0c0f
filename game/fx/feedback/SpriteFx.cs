namespace Veyldrift.FX;

/// <summary>
/// The flash and the dissolve of the sprite on its object. They are laid over what the sprite looks like by itself, and are taken off
/// again value by value, so that whatever others have changed in the meantime stays.
/// </summary>
internal sealed class SpriteFx : Component
{
    private const float UsualFlashSeconds = 0.06f;
    private const float UsualDissolveSeconds = 0.6f;
    private const float FlashHoldShare = 0.6f;
    private const double SecondsBetweenBlows = 0.3;

    // By their height in units.
    private const float SmallGiant = 2f;
    private const float Giant = 3f;
    private const float StrengthOnGiants = 0.55f;

    private static readonly PropertyBlock s_Block = new();

    private SpriteRenderer? m_Renderer;
    private Material? m_OwnMaterial;
    private double m_FlashStart;
    private double m_NextBlow;
    private float m_FlashSeconds;
    private float m_DissolveSeconds;
    private float m_Dissolved;
    private bool m_IsFlashing;

    /// <summary>Something is still going on; a body that has burnt away is not busy, though it stays invisible.</summary>
    public bool IsRunning => m_IsFlashing || (m_DissolveSeconds > 0f && m_Dissolved < 1f);

    private bool HasTraces => m_IsFlashing || m_DissolveSeconds > 0f;

    /// <summary>False while it is busy with another sprite of the same object.</summary>
    public bool TryServe(SpriteRenderer renderer)
    {
        if (m_Renderer != renderer && m_Renderer.Exists() && HasTraces)
            return false;

        m_Renderer = renderer;
        return true;
    }

    /// <summary>
    /// A flash that a blow causes. A beam or poison hurts many times a second, and would leave nothing of the figure but its outline.
    /// </summary>
    public void FlashFromBlow(Color color, float seconds)
    {
        if (Clock.PreciseRealTime < m_NextBlow)
            return;

        m_NextBlow = Clock.PreciseRealTime + SecondsBetweenBlows;
        Flash(color, seconds);
    }

    /// <summary>On real time, since it tells of a blow while the blow holds the clock.</summary>
    public void Flash(Color color, float seconds)
    {
        m_IsFlashing = true;
        m_FlashStart = Clock.PreciseRealTime;
        m_FlashSeconds = Maths.Clamp(seconds > 0f ? seconds : UsualFlashSeconds, 0.02f, 1f);
        WearCapableMaterial();
        Lay(SpriteProperties.FlashColor, color.WithAlpha((color.A > 0f ? color.A : 1f) * StrengthOnSize()), SpriteProperties.FlashAmount, 1f);
    }

    /// <summary>On game time. The sprite stays invisible until its object is switched off.</summary>
    public void Dissolve(float seconds, Color edge)
    {
        m_Dissolved = 0f;
        m_DissolveSeconds = Maths.Clamp(seconds > 0f ? seconds : UsualDissolveSeconds, 0.05f, 10f);
        WearCapableMaterial();
        edge = edge.Brightest > 0f ? edge : FeelTable.DissolveEdgeDefault;
        Lay(SpriteProperties.DissolveEdgeColor, edge, SpriteProperties.Dissolve, 0f);
    }

    public void Tick(float deltaTime)
    {
        if (!m_Renderer.Exists())
            return;

        if (m_IsFlashing)
            TickFlash();
        if (m_DissolveSeconds <= 0f || m_Dissolved >= 1f)
            return;

        m_Dissolved = MathF.Min(1f, m_Dissolved + deltaTime / m_DissolveSeconds);
        Lay(SpriteProperties.Dissolve, m_Dissolved);
    }

    public void EndFlash()
    {
        if (!m_IsFlashing)
            return;

        m_IsFlashing = false;
        TakeOff(SpriteProperties.FlashColor, SpriteProperties.FlashAmount);
    }

    /// <summary>A pooled body must not come back invisible or white.</summary>
    protected override void OnDisabled()
    {
        EndFlash();
        if (m_DissolveSeconds <= 0f)
            return;

        m_DissolveSeconds = 0f;
        TakeOff(SpriteProperties.DissolveEdgeColor, SpriteProperties.Dissolve);
    }

    /// <summary>A lord who turned wholly white would be the brightest thing on the screen, and nobody would see what he does.</summary>
    private float StrengthOnSize()
    {
        float height = m_Renderer!.Bounds.Size.Y;
        return Maths.Lerp(1f, StrengthOnGiants, Maths.InverseLerp(SmallGiant, Giant, height));
    }

    private void TickFlash()
    {
        float share = (float)(Clock.PreciseRealTime - m_FlashStart) / m_FlashSeconds;
        if (share >= 1f)
            EndFlash();
        else if (share > FlashHoldShare)
            Lay(SpriteProperties.FlashAmount, (1f - share) / (1f - FlashHoldShare));
    }

    private void Lay(PropertyId colorId, Color color, PropertyId amountId, float amount)
    {
        m_Renderer!.ReadBlock(s_Block);
        s_Block.Set(colorId, color);
        s_Block.Set(amountId, amount);
        m_Renderer.WriteBlock(s_Block);
    }

    private void Lay(PropertyId amountId, float amount)
    {
        m_Renderer!.ReadBlock(s_Block);
        s_Block.Set(amountId, amount);
        m_Renderer.WriteBlock(s_Block);
    }

    private void TakeOff(PropertyId first, PropertyId second)
    {
        if (!m_Renderer.Exists())
            return;

        m_Renderer.ReadBlock(s_Block);
        s_Block.Remove(first);
        s_Block.Remove(second);
        m_Renderer.WriteBlock(s_Block);
        if (HasTraces || !m_OwnMaterial.Exists())
            return;

        m_Renderer.Material = m_OwnMaterial;
        m_OwnMaterial = null;
    }

    /// <summary>Every sprite material can do both; the programs of mist and light shafts cannot.</summary>
    private void WearCapableMaterial()
    {
        var own = m_Renderer!.Material;
        if (FxMaterials.CanFlash(own))
            return;

        m_OwnMaterial = own;
        m_Renderer.Material = FxMaterials.IsUnlit(own) ? FxMaterials.Unlit : FxMaterials.Lit;
    }
}
