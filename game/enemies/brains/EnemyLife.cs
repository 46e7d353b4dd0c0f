namespace Veyldrift.Enemies;

/// <summary>One life of a pooled body. The same body may come back as another enemy, and that is none of this one's business.</summary>
public readonly struct EnemyLife(EnemyController body)
{
    private readonly int m_Generation = body.Generation;

    public EnemyController Body => body;

    public bool GoesOn => body.Exists() && body.Generation == m_Generation && body.IsLiving;
}
