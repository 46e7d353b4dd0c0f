using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <summary>
/// One pooled shot. It does not tick by itself: <see cref="ProjectileService"/> steps all of them in one loop, oldest first.
/// </summary>
public sealed partial class Projectile : Component, IProjectile
{
    private const float UsualBoomerangRange = 6f;

    /// <summary>The request, with its missing values filled in. Ricochets and deflection change the damage in it.</summary>
    internal ProjectileSpec Spec;

    /// <summary>Whether it is in use: in flight or fading out.</summary>
    public bool Alive { get => field && !IsDestroyed; private set; }

    /// <summary>Fired for the online guest's hero. The guest draws its own shots, so the scene mirror leaves this one out.</summary>
    public bool GuestDrawn { get; private set; }

    public Team Team { get; private set; }

    public bool Active => Alive && !m_IsFading;

    /// <summary>Whoever fired it: a boomerang returns there, and an orbiting shot circles it.</summary>
    public SceneObject? Source => Spec.Damage.Source;

    /// <summary>The number of this flight; the pooled object gets another one each time it is launched.</summary>
    internal int Serial { get; private set; }

    internal ProjectileService Service { get; set; } = null!;

    internal Vector2 Position { get; private set; }

    /// <summary>Of length 1.</summary>
    internal Vector2 Direction { get; private set; }

    public bool IsSameShot(int serial) => Active && Serial == serial;

    public void Despawn() => Kill();

    internal void Launch(in ProjectileSpec spec, int serial)
    {
        Spec = Completed(spec);
        Serial = serial;
        Alive = true;
        GuestDrawn = NetHooks.GuestTurn;
        Team = Spec.Damage.SourceTeam;
        IsDeflectable = Spec.Deflectable && Team != Team.Player;

        Speed = Spec.Speed;
        PierceLeft = Math.Max(0, Spec.Pierce);
        BouncesLeft = Math.Max(0, Spec.Bounce);
        Homing = Maths.Clamp01(Spec.Homing);
        BeginFlight(CombatUtil.SafeDir(Spec.Direction, Vector2.Right));
        Position = Spec.Lob ? Spec.Origin : Muzzles.BesideWalls(Spec.Origin, Direction, WallRadius, Team);

        // The shots of one volley must not all look for a target in the same frame.
        m_Retarget.DueIn(FirstLookWithinSeconds * SharedRandom.Value);
        if (Spec.Lob)
            m_Lob = new LobPath(Spec.Origin, Spec.LobTarget, Speed);
        Dress();
    }

    /// <summary>Gone at once: no fade, and the one who fired it is not told.</summary>
    internal void Kill()
    {
        if (!Alive)
            return;

        Alive = m_IsFading = false;
        Undress();
        ForgetExtras();
        HitList.Clear();
        GuestHits.Clear();
        HomingTarget = null;
        Spec = default;
        Service.NoteEnded();
    }

    internal void StartDying(bool fast = false)
    {
        if (!Active)
            return;

        m_IsFading = true;
        m_Faded = 0f;
        m_FadeSeconds = fast ? FastFadeSeconds : FadeSeconds;
        ReleaseLight();
        m_Shadow.Enabled = false;
    }

    private static ProjectileSpec Completed(ProjectileSpec spec)
    {
        if (spec.Scale <= 0f)
            spec.Scale = 1f;
        if (spec.Lifetime <= 0f)
            spec.Lifetime = ProjectileSpec.DefaultLifetime;
        if (spec.Radius <= 0f)
            spec.Radius = ProjectileSpec.DefaultRadius * spec.Scale;
        if (spec.Boomerang && spec.MaxDistance <= 0f)
            spec.MaxDistance = UsualBoomerangRange;
        spec.Speed = MathF.Max(0f, spec.Speed);
        spec.Color = spec.Color.OrDefault(Color.White);
        spec.Damage.Flags |= DamageFlags.Projectile;
        return spec;
    }

    /// <summary>The shot has flown for its whole time or distance.</summary>
    private void Expire()
    {
        if (!Spec.Boomerang)
            Split(exclude: null);

        if (Spec.AoeRadius > 0f)
        {
            Explode(Position);
            End(Position);
        }
        else
        {
            TellEnd(Position);
            StartDying();
        }
    }

    /// <summary>Tells the one who fired it and is gone without a fade.</summary>
    private void End(Vector2 at)
    {
        TellEnd(at);
        Kill();
    }
}
