namespace Veyldrift.FX;

/// <summary>Holds an effect at its distance from a moving body. Keep it in a field that is not readonly.</summary>
internal struct Leash(Transform? body, Vector2 from)
{
    private readonly Vector2 m_Offset = body.Exists() ? from - body.Position : default;
    private bool m_Holds = IsThere(body);

    /// <summary>True in the one frame in which the body is found gone; the effect then stays where it is.</summary>
    public bool Pull(Transform effect)
    {
        if (!m_Holds)
            return false;

        m_Holds = IsThere(body);
        if (m_Holds)
            effect.Position = body!.Position + m_Offset;
        return !m_Holds;
    }

    private static bool IsThere(Transform? body) => body.Exists() && body.SceneObject.IsActiveInScene;
}
