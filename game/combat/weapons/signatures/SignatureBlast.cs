/*
 * Runs the life of a delayed blast that is used again. Begin stores the shot's data, starts the
 * fuse, wakes the object and calls Show; OnTick then calls Play each running frame and GoOff once
 * when the fuse is due. Afterwards the object is inactive, and that is how SignatureBlasts
 * recognises one it can begin again.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>One blast with a fuse. When it has gone off it waits, switched off, to be begun anew.</summary>
internal abstract class SignatureBlast : Component
{
    private Countdown m_Fuse;

    protected DamageInfo Hit { get; private set; }

    protected Color Color { get; private set; }

    protected Vector2 At { get; private set; }

    protected float Age => m_Fuse.Length - m_Fuse.Left;

    /// <summary>From 0 to 1.</summary>
    protected float Progress => m_Fuse.Progress;

    public void Begin(Vector2 at, in DamageInfo hit, Color color, float delay)
    {
        Hit = hit;
        Color = color;
        At = Transform.Position = at;
        m_Fuse.Start(delay);
        SceneObject.Active = true;
        Show();
    }

    protected sealed override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        bool isDue = m_Fuse.Tick(deltaTime);
        Play();
        if (!isDue)
            return;

        // The finally block switches the blast off even if GoOff throws. Otherwise it would stay
        // active and SignatureBlasts could not pick it for another shot.
        try
        {
            GoOff();
        }
        finally
        {
            SceneObject.Active = false;
        }
    }

    protected virtual void Show() { }

    /// <summary>Every frame until it goes off, the last one included.</summary>
    protected virtual void Play() { }

    protected abstract void GoOff();

    protected void Explode(float radius, string fxKey) => GameServices.Get<IAreaDamage>()?.Explode(At, radius, Hit, fxKey);

    /// <summary>
    /// Color may be left out by parts that get theirs from the shot, since Color is not known until
    /// Begin.
    /// </summary>
    protected SpriteRenderer AddPart(Sprite sprite, Material material, int order, Color color = default)
    {
        var part = CombatMaterials.NewRenderer(SceneObject, "Part", sprite, material, DrawLayers.FX, order);
        part.Color = color;
        part.Enabled = true;
        return part;
    }
}
