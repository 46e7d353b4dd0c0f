namespace Veyldrift.Enemies;

/// <summary>Fading copies of their sprites, which fast enemies leave behind.</summary>
public sealed class EnemyAfterimages(SceneObject root)
{
    public SceneObject Root => root;

    public void Spawn(SpriteRenderer? source, Vector2 position, Vector2 scale, Color color, float duration) =>
        throw new NotImplementedException();
}
