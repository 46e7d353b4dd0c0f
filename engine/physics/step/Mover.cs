namespace Veyldrift.Engine;

/// <summary>A body's circle on its way through one step, and what it remembers of the steps before.</summary>
internal sealed class Mover(PhysicsBody body)
{
    // How fast a body comes out of a solid that it should not be in.
    private const float MaxEscapePerStep = 0.25f;

    // Enough for a corner, and for the second wall that a slide may lead into.
    private const int MaxSlides = 4;

    private static readonly Surroundings s_Solids = new();

    private Contacts m_Contacts = new();
    private Contacts m_FormerContacts = new();
    private int m_NewContacts;
    private Vector2? m_LastFree;
    private int m_LayerBit;
    private int m_MindedLayers;
    private Vector2 m_Start;
    private Vector2 m_Center;
    private bool m_IsBuried;

    public PhysicsBody Body { get; } = body;

    public float Radius { get; private set; }

    /// <summary>Its left edge before any other body has pushed it.</summary>
    public float Left { get; private set; }

    /// <summary>Where the other bodies have pushed it so far, if no solid were in the way.</summary>
    public Vector2 Goal { get; private set; }

    public Vector2 Velocity { get; private set; }

    /// <summary>1 / mass, and 0 for a body that nothing pushes.</summary>
    public float Lightness { get; private set; }

    public int TakeNewContacts()
    {
        int layers = m_NewContacts;
        m_NewContacts = 0;
        return layers;
    }

    public void ForgetThePast()
    {
        m_Contacts.Clear();
        m_NewContacts = 0;
        m_LastFree = null;
    }

    public bool Minds(Mover other) => (m_MindedLayers & other.m_LayerBit) != 0;

    /// <summary>Follows the body's own velocity, and tells whether it has a circle that other bodies can meet.</summary>
    public bool Advance(float step)
    {
        (m_Contacts, m_FormerContacts) = (m_FormerContacts, m_Contacts);
        m_Contacts.Clear();
        m_Start = m_Center = Vector2.Zero;
        Velocity = Body.Velocity;
        if (!Body.IsSimulated)
            return false;

        Velocity = Body.IsFrozen ? Vector2.Zero : Velocity / (1f + Body.Damping * step);
        if (Body.Circles.Find(static circle => !circle.IsTrigger) is not { } circle)
        {
            m_Center = Velocity * step;
            return false;
        }

        TakeShape(circle);
        if (!Body.IsFrozen)
            Travel(Velocity * step);
        Goal = m_Center;
        Left = m_Center.X - Radius;
        return true;
    }

    public void Push(Vector2 direction, float distance, float speed)
    {
        Goal += direction * distance;
        Velocity += direction * speed;
    }

    /// <summary>Gives way to the other bodies as far as the solids allow, and notes what it touches there.</summary>
    public void Settle()
    {
        if (Lightness == 0f || m_IsBuried)
            return;

        var way = Goal - m_Center;
        if (!LookAround(way))
        {
            m_LastFree = m_Center = Goal;
            return;
        }

        Slide(way);
        m_LastFree = m_Center;
        s_Solids.FindContacts(m_Center, Radius, m_Contacts);
        m_NewContacts |= m_Contacts.LayersNewSince(m_FormerContacts);
        Velocity = m_Contacts.Restrain(Velocity);
    }

    public void Finish()
    {
        Body.Velocity = Velocity;
        Body.FinishStep(m_Center - m_Start);
    }

    private void TakeShape(CircleCollider circle)
    {
        m_Start = m_Center = circle.Shape.Min;
        m_LayerBit = circle.LayerBit;
        m_MindedLayers = Physics.LayersCollidingWith(circle.Owner.Layer) & ~Body.ExcludedLayers;
        Radius = circle.Shape.Radius;
        Lightness = Body.IsFrozen ? 0f : 1f / Body.Mass;
    }

    private bool LookAround(Vector2 way) =>
        s_Solids.Gather(Area.Around(m_Center, Radius + way.Length + MaxEscapePerStep), m_MindedLayers, m_LayerBit);

    private void Travel(Vector2 way)
    {
        m_IsBuried = false;
        if (!LookAround(way))
        {
            m_Center += way;
            return;
        }

        m_IsBuried = s_Solids.Contain(m_Center);
        if (m_IsBuried)
        {
            m_Center += Escape.WayOut(m_Center, m_LastFree ??= m_Center, m_MindedLayers, m_LayerBit).Limited(MaxEscapePerStep);
            return;
        }

        m_Center += s_Solids.WayClear(m_Center, Radius, MaxEscapePerStep);
        if (!Slide(way))
            Velocity = Vector2.Zero;
    }

    /// <summary>False if it ends up wedged, with no direction left that leads on.</summary>
    private bool Slide(Vector2 way)
    {
        if (way.Length == 0f)
            return true;

        var intent = way;
        float radius = s_Solids.FittingRadius(m_Center, Radius);
        for (int slide = 0; slide < MaxSlides && Vector2.Dot(way, intent) > 0f; slide++)
        {
            if (s_Solids.Move(ref m_Center, radius, ref way, out var contact))
                return true;

            m_NewContacts |= m_FormerContacts.LayersNewIn(contact);
            way = contact.Restrain(way);
            Velocity = contact.Restrain(Velocity);
        }

        return false;
    }
}
