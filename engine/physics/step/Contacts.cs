namespace Veyldrift.Engine;

/// <summary>The surfaces that a body touches at the end of a step; a wall made of many pieces is one.</summary>
internal sealed class Contacts
{
    // Rounding leaves a motion this far inside the surface that has just restrained it.
    private const float RoundingSpeed = 0.0001f;

    private readonly List<Contact> m_Surfaces = new(capacity: 4);

    public void Clear() => m_Surfaces.Clear();

    public void Add(Contact contact)
    {
        for (int i = 0; i < m_Surfaces.Count; i++)
        {
            var known = m_Surfaces[i];
            if (!known.IsSameSurface(contact))
                continue;

            m_Surfaces[i] = (contact.Distance < known.Distance ? contact : known) with { Layers = known.Layers | contact.Layers };
            return;
        }

        m_Surfaces.Add(contact);
    }

    /// <summary>Those layers of the contact that no surface here has on the same side.</summary>
    public int LayersNewIn(Contact contact)
    {
        int layers = contact.Layers;
        foreach (var known in m_Surfaces)
        {
            if (known.IsSameSurface(contact))
                layers &= ~known.Layers;
        }

        return layers;
    }

    public int LayersNewSince(Contacts former)
    {
        int layers = 0;
        foreach (var contact in m_Surfaces)
            layers |= former.LayersNewIn(contact);
        return layers;
    }

    /// <summary>What is left of a velocity that may lead into none of the surfaces.</summary>
    public Vector2 Restrain(Vector2 velocity)
    {
        foreach (var contact in m_Surfaces)
        {
            var along = contact.Restrain(velocity);
            if (Allow(along))
                return along;
        }

        return m_Surfaces.Count == 0 ? velocity : Vector2.Zero;
    }

    private bool Allow(Vector2 velocity)
    {
        foreach (var contact in m_Surfaces)
        {
            if (Vector2.Dot(velocity, contact.Normal) < -RoundingSpeed)
                return false;
        }

        return true;
    }
}
