namespace Veyldrift.Dungeon;

/// <summary>The two smallest of the distances met so far.</summary>
internal readonly record struct NearestTwo(float First, float Second)
{
    public static NearestTwo None => new(float.MaxValue, float.MaxValue);

    /// <summary>0 on the border between two cells.</summary>
    public float Gap => Second - First;

    public NearestTwo With(float distance) => distance < First ? new(distance, First) : distance < Second ? new(First, distance) : this;
}
