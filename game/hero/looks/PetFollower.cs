/*
 * Makes a hero's pet and moves it about. Create gives null unless the hero exists and a picture is
 * found; it then fills in the body, animator and light, so OnCreated must have built them by the
 * time Add returns. After that OnLateTick eases the pet towards a place behind the hero, and the
 * velocity left by that easing decides between trotting and breathing. Snap skips the easing. A
 * pet whose hero no longer exists destroys its own scene object.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>A hero's pet: it trots along behind the hero with a little light of its own. Lengths are in units.</summary>
public sealed class PetFollower : Component
{
    private const float BehindHero = 0.95f;
    private const float AboveHero = 0.22f;
    private const float LongestLag = 8f;
    private const float SmoothSeconds = 0.28f;
    private const float MaxSpeed = 14f;
    private const float TrotsAbove = 0.45f;
    private const float LooksBeyond = 0.15f;
    private const float TrotHeight = 0.09f;
    private const float BreathHeight = 0.03f;
    private const float ShadowSize = 0.65f;
    private const float ShadowAlpha = 0.4f;
    private const float LightHeight = 0.4f;
    private const float LightIntensity = 0.5f;

    // Keeps the lights of two pets out of step.
    private readonly float m_Seed = 50f * SharedRandom.Value;

    private PlayerController m_Owner = null!;
    private SpriteRenderer m_Body = null!;
    private SpriteAnimator m_Animator = null!;
    private Light m_Light = null!;
    private AnimClip? m_Idle;
    private AnimClip? m_Run;
    private Vector2 m_Velocity;
    private float m_Phase;

    /// <summary>
    /// With a FacingSign of 1 this lies 0.95 units to the hero's left and 0.22 up. When the hero
    /// turns, the goal changes sides and the pet trots across.
    /// </summary>
    private Vector2 PlaceBehindHero => m_Owner.Position + new Vector2(-BehindHero * m_Owner.FacingSign, AboveHero);

    /// <summary>None for a pet without pictures.</summary>
    public static PetFollower? Create(PetDef? pet, PlayerController? owner, SceneObject? parent)
    {
        if (pet is null || !owner.Exists())
            return null;

        // The set's idle picture comes first, then one under the set's bare name. With neither,
        // Create stops before any scene object is made.
        string stillKey = Art.HasSprite(pet.SpriteSet + ".idle") ? pet.SpriteSet + ".idle" : pet.SpriteSet;
        if (!Art.HasSprite(stillKey))
            return null;

        var follower = new SceneObject("Pet_" + pet.Id, parent).Add<PetFollower>();
        follower.m_Owner = owner;
        follower.m_Light.Color = pet.LightColor;
        follower.m_Idle = Art.Anim(pet.SpriteSet + ".idle");
        follower.m_Run = Art.Anim(pet.SpriteSet + ".run") ?? follower.m_Idle;
        follower.m_Body.Sprite = Art.Sprite(stillKey);
        follower.m_Animator.Play(follower.m_Idle);
        // Reads the owner, so it must follow the assignment above.
        follower.Snap(follower.PlaceBehindHero, puff: false);
        return follower;
    }

    public void Snap(Vector2 position, bool puff)
    {
        Transform.Position = position;
        // Speed kept from before the jump would carry the pet past its new place.
        m_Velocity = Vector2.Zero;
        if (puff)
            Cue.Fx("fx.smoke", position, scale: 0.6f);
    }

    protected override void OnCreated()
    {
        SceneObject.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        m_Body = new SceneObject("Body", SceneObject).Add<SpriteRenderer>();
        m_Body.Material = Art.Registry?.SpriteLitMaterial;
        m_Animator = m_Body.SceneObject.Add<SpriteAnimator>();

        var shadow = new SceneObject("Shadow", SceneObject).Add<SpriteRenderer>();
        shadow.Sprite = ProcSprites.Shadow;
        shadow.SortingLayer = DrawLayers.Shadows;
        shadow.Color = Color.Black.WithAlpha(ShadowAlpha);
        shadow.Transform.LocalScale = ShadowSize * Vector2.One;

        m_Light = new SceneObject("PetLight", SceneObject).Add<Light>();
        m_Light.Transform.LocalPosition = LightHeight * Vector2.Up;
        m_Light.InnerRadius = 0.1f;
        m_Light.OuterRadius = 1.8f;
        m_Light.Falloff = 0.7f;
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Owner.Exists())
        {
            SceneObject.Destroy();
            return;
        }

        var goal = PlaceBehindHero;
        // Beyond 8 units, as after a teleport, the pet jumps instead of running the whole way at
        // 14 units a second or less.
        if (Vector2.Distance(Transform.Position, goal) > LongestLag)
        {
            Snap(goal, puff: true);
            return;
        }

        // SmoothDamp divides by the time step, so a frame of zero length leaves place and velocity
        // as they were.
        if (deltaTime > 0f)
            Transform.Position = Vector2.SmoothDamp(Transform.Position, goal, ref m_Velocity, SmoothSeconds, deltaTime, MaxSpeed);

        bool trots = m_Velocity.Length > TrotsAbove;
        m_Animator.Play(trots ? m_Run : m_Idle);
        m_Body.Transform.LocalPosition = (trots ? Trot(deltaTime) : Breathe(deltaTime)) * Vector2.Up;
        m_Light.Intensity = LightIntensity * (1f + 0.25f * (Noise.At(2.5 * Clock.PreciseTime, m_Seed) - 0.5f));
    }

    private float Trot(float deltaTime)
    {
        m_Body.FlipX = m_Velocity.X < 0f;
        // The height is the absolute value of a sine, so 11 radians a second give about 3.5 hops a
        // second.
        m_Phase += 11f * deltaTime;
        return TrotHeight * MathF.Abs(MathF.Sin(m_Phase));
    }

    private float Breathe(float deltaTime)
    {
        float toHero = m_Owner.Position.X - Transform.Position.X;
        // Within 0.15 units the pet keeps the side it faces, or it would flip to and fro when
        // level with the hero.
        if (MathF.Abs(toHero) > LooksBeyond)
            m_Body.FlipX = toHero < 0f;
        m_Phase += 3f * deltaTime;
        return BreathHeight * (0.5f * MathF.Sin(m_Phase) + 0.5f);
    }
}
