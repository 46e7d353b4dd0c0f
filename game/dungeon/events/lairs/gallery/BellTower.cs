/*
 * Simulates a bell and its clapper as two coupled, damped pendulums and plays the sound and
 * effects of a strike. Create builds the scene objects through Raise, which has to run before
 * anything else because it fills the transforms, the voice and the clip. Ring and Toll add speed
 * through Kick and play the clip through Sound. OnTick then lets Swing carry that speed into
 * angles and write them to the two transforms, so a strike shows in the motion from the next tick
 * on.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A bell in a wooden frame. It swings by itself a little, and wildly when it is rung.</summary>
internal sealed class BellTower : Component
{
    private const float HangHeight = 2.375f;
    private const float ClapperDrop = 0.125f;
    private const float PostDistance = 1.1875f;
    /// <summary>
    /// In seconds. After a longer frame the swing falls behind real time instead of taking one big
    /// step that the springs could overshoot.
    /// </summary>
    private const float LongestStep = 0.05f;

    private const float Stiffness = 15f;
    private const float Damping = 0.85f;
    private const float Wind = 0.18f;
    private const float WidestSwing = 0.9f;

    private const float ClapperStiffness = 40f;
    private const float ClapperDamping = 2.2f;
    private const float ClapperDrag = 0.6f;
    private const float ClapperKick = 0.8f;
    private const float WidestClap = 0.5f;

    private const float RingKick = 2.4f;
    private const float TollKick = 1.1f;

    private static readonly Vector2 s_Mouth = new(0f, 1.875f);
    private static readonly Color s_RingWave = new(1f, 0.82f, 0.4f, 0.9f);
    private static readonly Color s_TollWave = new(1f, 0.85f, 0.5f, 0.55f);
    private static readonly Color s_Flash = new(1f, 0.8f, 0.45f);

    private Transform m_Bell = null!;
    private Transform m_Clapper = null!;
    private SoundVoice m_Voice = null!;
    private SoundClip m_Toll = null!;
    private float m_Seconds;
    private bool m_IsSilent;

    // In radians, the clapper's measured from the bell's.
    private float m_Angle;
    /// <summary>
    /// In radians per second, like the clapper's.
    /// </summary>
    private float m_Velocity;
    private float m_ClapAngle;
    private float m_ClapVelocity;

    public static BellTower Create(SceneObject parent, Vector2 feet)
    {
        var tower = new SceneObject(nameof(BellTower), parent, feet).Add<BellTower>();
        tower.Raise();
        return tower;
    }

    /// <param name="strength">1 for a full strike.</param>
    public void Ring(float strength)
    {
        Kick(RingKick * strength);
        Sound(0.75f * strength, pitch: 1f);
        // The reach grows with the strength: the closing strike of 0.8 gives 3.2 * 0.8 = 2.56.
        Cue.Shockwave(Transform.Position + s_Mouth, s_RingWave, radius: 3.2f * strength, seconds: 0.55f);
        Cue.LightFlash(Transform.Position + s_Mouth, s_Flash, intensity: 1.8f * strength, radius: 5f, seconds: 0.4f);
        Cue.Shake(0.18f * strength);
    }

    /// <summary>A light strike that tells the time.</summary>
    public void Toll()
    {
        Kick(TollKick);
        Sound(0.35f, pitch: 1.06f);
        Cue.Shockwave(Transform.Position + s_Mouth, s_TollWave, radius: 1.6f, seconds: 0.4f);
    }

    /// <summary>It is never heard again; what sounds now fades by itself.</summary>
    public void Silence() => m_IsSilent = true;

    protected override void OnTick(float deltaTime)
    {
        float step = MathF.Min(deltaTime, LongestStep);
        // A step of zero would change nothing, so it is skipped.
        if (step > 0f)
            Swing(step);
    }

    private void Raise()
    {
        SceneObject.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        PropFactory.Part(SceneObject, "Frame", BellArt.Frame, DrawLayers.Entities, order: 0);

        var hang = Hang("Hang", SceneObject, HangHeight);
        PropFactory.Part(hang, "Bell", BellArt.Bell, DrawLayers.Entities, order: 2);
        // The clapper hangs from the bell's pivot object and not from the frame. It therefore
        // turns with the bell, and its own angle comes on top.
        var clapperHang = Hang("ClapperHang", hang, -ClapperDrop);
        PropFactory.Part(clapperHang, "Clapper", BellArt.Clapper, DrawLayers.Entities, order: 1);
        (m_Bell, m_Clapper) = (hang.Transform, clapperHang.Transform);

        foreach (float side in (ReadOnlySpan<float>)[-PostDistance, PostDistance])
            PropFactory.Blocker(SceneObject, new Vector2(0.35f, 0.3f), new Vector2(side, 0.15f));

        m_Voice = SceneObject.Add<SoundVoice>();
        m_Toll = BellToll.Clip;
        // A small random tilt, so that the bell does not start exactly upright.
        m_Angle = SharedRandom.Range(-0.05f, 0.05f);
    }

    private static SceneObject Hang(string name, SceneObject parent, float height)
    {
        var hang = new SceneObject(name, parent);
        hang.Transform.LocalPosition = new Vector2(0f, height);
        return hang;
    }

    /// <summary>Pushes the bell the way it swings; the clapper stays behind.</summary>
    private void Kick(float speed)
    {
        // The push follows the present motion, so a strike adds to the swing and does not brake
        // it. At a velocity of -0.5, a kick of 2.4 gives -2.9; a bell at rest is pushed to the
        // positive side.
        m_Velocity += m_Velocity < 0f ? -speed : speed;
        // Uses the velocity after the push, so a bell that already swings fast throws its clapper
        // harder. With -2.9 the clapper gains 0.8 * 2.9 = 2.32 the other way.
        m_ClapVelocity -= ClapperKick * m_Velocity;
    }

    private void Sound(float volume, float pitch)
    {
        // Silence stops new sounds here, while the kick and the light effects of a strike still
        // happen.
        if (m_IsSilent)
            return;

        float effects = DRefs.Guard.Ask(DRefs.Audio, static audio => audio.SfxVolume, "bell.volume", neutral: 1f);
        m_Voice.Pitch = pitch * SharedRandom.Range(0.98f, 1.02f);
        // The player's effects volume scales the strike, and the product is held between 0 and 1.
        m_Voice.PlayOnce(m_Toll, Maths.Clamp01(effects * volume));
    }

    private void Swing(float step)
    {
        m_Seconds += step;
        // Two slow sines of different pace are multiplied, so the breeze swells and dies down
        // without a plain rhythm. It stays within 0.18 either way.
        float wind = Wind * MathF.Sin(0.9f * m_Seconds) * MathF.Sin(0.37f * m_Seconds + 1.3f);
        float pull = wind - Stiffness * m_Angle - Damping * m_Velocity;
        // Velocity comes first and the angle then uses the new value. This order keeps a spring
        // steadier than moving the angle with the old velocity.
        m_Velocity += step * pull;
        m_Angle = Maths.Clamp(m_Angle + step * m_Velocity, -WidestSwing, WidestSwing);

        // The clapper's angle is relative to the bell, so the bell's own acceleration acts on it
        // in reverse, through ClapperDrag. The other two terms draw it back to the middle and calm
        // it.
        m_ClapVelocity -= step * (ClapperStiffness * m_ClapAngle + ClapperDamping * m_ClapVelocity + ClapperDrag * pull);
        m_ClapAngle = Maths.Clamp(m_ClapAngle + step * m_ClapVelocity, -WidestClap, WidestClap);

        m_Bell.LocalRotation = m_Angle * Maths.RadiansToDegrees;
        m_Clapper.LocalRotation = m_ClapAngle * Maths.RadiansToDegrees;
    }
}
