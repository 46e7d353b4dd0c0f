namespace Veyldrift.Engine;

/// <summary>A value that reaches each new goal in four blocks of sound (5 ms), because a jump would click.</summary>
internal struct Glide
{
    public const int Blocks = 4;

    private float m_Goal;
    private int m_BlocksLeft;

    public Glide(float value) => Value = m_Goal = value;

    public float Value { get; private set; }

    /// <summary>Moves on by one block.</summary>
    public (float From, float To) Towards(float goal)
    {
        if (goal != m_Goal)
            (m_Goal, m_BlocksLeft) = (goal, Blocks);

        float from = Value;
        Value = m_BlocksLeft > 1 ? Value + (goal - Value) / m_BlocksLeft-- : goal;
        return (from, Value);
    }
}
