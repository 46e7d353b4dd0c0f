/*
 * Gives each hero two force fields that travel along: one pushes motes aside, the other slows them
 * nearby. Subscribe records a particle system, creates the one component at first need and lets
 * Wire fill the system's list of fields. OnLateTick then moves the fields after the heroes. The
 * friend's fields are made when a friend first appears, and the recorded systems are wired again.
 * The subscribers and the instance are static, and ResetStatics drops both.
 */
using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>Lets the motes in the air make way for the heroes, and settle around those who stand still.</summary>
public sealed class MotePush : Component
{
    private static readonly List<(ParticleSystem System, bool Settles)> s_Subscribers = new(16);
    private static MotePush? s_Instance;

    private HeroWind m_First = null!;
    private HeroWind? m_Second;

    /// <param name="system">Its particles are pushed from now on.</param>
    /// <param name="strength">1 for what floats; fast particles are hardly touched.</param>
    /// <param name="settle">Whether they also come to rest near a hero.</param>
    public static void Subscribe(ParticleSystem system, float strength, bool settle)
    {
        // Also removes an earlier entry of the same system, so subscribing again replaces its
        // settle flag.
        s_Subscribers.RemoveAll(entry => !entry.System.Exists() || entry.System == system);
        s_Subscribers.Add((system, settle));
        system.FeelsFields = true;
        system.FieldStrength = MathF.Max(0f, strength);
        if (!s_Instance.Exists())
            s_Instance = new SceneObject("[MotePush]").Add<MotePush>();
        // Needs m_First, so OnCreated must have run by the time Add returns.
        s_Instance.Wire(system, settle);
    }

    internal static void ResetStatics()
    {
        s_Subscribers.Clear();
        s_Instance = null;
    }

    protected override void OnCreated() => m_First = new HeroWind("Hero 1", SceneObject);

    protected override void OnLateTick(float deltaTime)
    {
        if (QualityTier.Current == 0)
        {
            // The fields are switched off but stay wired, so a higher quality brings them back at
            // the next tick.
            m_First.Follow(null);
            m_Second?.Follow(null);
            return;
        }

        m_First.Follow(Party.Own.Hero);
        var friend = Party.Friend.Hero;
        if (friend.Exists() && m_Second is null)
        {
            m_Second = new HeroWind("Hero 2", SceneObject);
            foreach (var (system, settles) in s_Subscribers)
            {
                // Destroyed systems stay in the list until the next Subscribe removes them.
                if (system.Exists())
                    Wire(system, settles);
            }
        }

        m_Second?.Follow(friend);
    }

    private void Wire(ParticleSystem system, bool settles)
    {
        // Wiring happens again when the second hero comes, and without clearing the first hero's
        // fields would be added twice.
        system.Fields.Clear();
        m_First.AddTo(system, settles);
        m_Second?.AddTo(system, settles);
    }

    /// <summary>The two fields that go with a hero.</summary>
    private sealed class HeroWind
    {
        private const float Lift = 0.6f;
        private const float LeadSeconds = 0.06f;
        private const float LongestLead = 0.3f;
        private const float Reach = 1.1f;
        private const float DashReach = 1.35f;
        private const float SettleReach = 5f;
        private const float SettleDrag = 3.5f;
        private const float Shove = 7f;
        private const float DashShove = 2.5f;
        private const float IdleShove = 0.35f;
        private const float FullShoveSpeed = 4.5f;

        private readonly ForceField m_Push;
        private readonly ForceField m_Settle;

        public HeroWind(string name, SceneObject parent)
        {
            m_Push = new SceneObject($"{name} Push", parent).Add<ForceField>();
            m_Settle = new SceneObject($"{name} Settle", parent).Add<ForceField>();
            m_Settle.Range = SettleReach;
            m_Settle.Drag = SettleDrag;
            // Off until the first Follow, so that they do not work at the place where they were
            // made.
            m_Push.Enabled = m_Settle.Enabled = false;
        }

        public void AddTo(ParticleSystem system, bool settles)
        {
            system.Fields.Add(m_Push);
            if (settles)
                system.Fields.Add(m_Settle);
        }

        public void Follow(IPlayer? hero)
        {
            bool isThere = hero.Exists() && hero.IsAlive;
            // Both fields are switched together, so the state of one stands for both.
            if (m_Push.Enabled != isThere)
                m_Push.Enabled = m_Settle.Enabled = isThere;
            if (!isThere)
                return;

            var middle = hero!.Position + new Vector2(0f, Lift);
            m_Settle.Transform.Position = middle;
            // The push runs ahead of the hero: 0.27 units at a speed of 4.5, and never more than
            // 0.3, even in a dash.
            m_Push.Transform.Position = middle + (LeadSeconds * hero.Velocity).Limited(LongestLead);

            float pace = MathF.Min(hero.Velocity.Length / FullShoveSpeed, 1f);
            // Standing gives 0.35, a speed of 2.25 gives 0.675, and 4.5 or more gives 1; a dash
            // multiplies that by 2.5.
            float shove = (IdleShove + (1f - IdleShove) * pace) * (hero.IsDashing ? DashShove : 1f);
            // Negative gravity drives particles away from the field's middle instead of drawing
            // them in.
            m_Push.Gravity = -shove * Shove / ForceField.GravityUnit;
            m_Push.Range = hero.IsDashing ? DashReach : Reach;
        }
    }
}
