namespace Veyldrift.FX;

/// <summary>The colours by which a player reads a fight. One event keeps one colour in number, flash and light.</summary>
public static class FeelTable
{
    public static readonly Color PlayerHurtNumber    = new(1f,    0.27f, 0.25f);
    public static readonly Color PlayerShieldNumber  = new(0.68f, 0.76f, 0.9f);
    public static readonly Color PlayerHurtFlash     = new(1f,    0.3f,  0.26f);
    public static readonly Color PlayerHurtLight     = new(1f,    0.22f, 0.16f);
    public static readonly Color CritNumber          = new(1f,    0.86f, 0.18f);
    public static readonly Color HealNumber          = new(0.42f, 1f,    0.45f);
    public static readonly Color ShieldSpark         = new(0.65f, 0.8f,  1f);
    public static readonly Color DodgeText           = new(0.72f, 0.95f, 1f);
    public static readonly Color DamageRed           = new(0.62f, 0.02f, 0.03f);
    public static readonly Color WarmLight           = new(1f,    0.78f, 0.5f);

    /// <summary>Above 1, so that it blooms.</summary>
    public static readonly Color DissolveEdgeDefault = new(4f,    1.6f,  0.4f);
}
