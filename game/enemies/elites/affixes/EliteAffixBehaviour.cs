using Veyldrift.Combat;

namespace Veyldrift.Enemies;

/// <summary>What its affix makes of an elite, for one life. Each affix has a class of its own, which says only what is different.</summary>
public abstract class EliteAffixBehaviour
{
    private EliteVisuals m_Marks = null!;

    /// <summary>The text that hovers over the elite.</summary>
    public abstract string NameKey { get; }

    public abstract Color Color { get; }

    /// <summary>How large its shield is, beside its health.</summary>
    public virtual float ShieldShare => 0f;

    protected EnemyController E { get; private set; } = null!;

    private protected EliteVisuals Marks => m_Marks;

    /// <summary>So many orbs circle it.</summary>
    protected virtual int Orbs => 0;

    protected bool IsVisible { get; private set; } = true;

    public void Tick(float deltaTime)
    {
        OnTick(deltaTime);
        m_Marks.Tick(deltaTime, E.Health.MaxShield > 0f ? E.Health.Shield / E.Health.MaxShield : 0f);
    }

    public virtual void FixedTick(float step) { }

    public void OnDamaged(DamageResult result)
    {
        m_Marks.OnDamaged(result.ShieldDamage > 0f);
        OnHurt();
    }

    public virtual void OnShieldBroken() { }

    /// <summary>It has hurt a hero, who lost this much health and shield.</summary>
    public virtual void OnDealtDamage(float dealt) { }

    /// <summary>What it leaves behind as enemies, while it still counts as living.</summary>
    public virtual void OnDeathSpawns() { }

    public virtual void OnDeath() { }

    public void SetVisible(bool visible)
    {
        IsVisible = visible;
        m_Marks.SetVisible(visible);
    }

    public void HideVisuals()
    {
        IsVisible = false;
        m_Marks.HideAll();
    }

    /// <param name="marks">Its body keeps them for the next elite that it becomes.</param>
    internal void Begin(EnemyController body, EliteVisuals marks)
    {
        E = body;
        m_Marks = marks;
        OnBegin();
        marks.Show(Color, NameKey, bubble: ShieldShare > 0f, Orbs);
    }

    protected virtual void OnBegin() { }

    protected virtual void OnTick(float deltaTime) { }

    protected virtual void OnHurt() { }
}
