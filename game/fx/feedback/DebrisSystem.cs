namespace Veyldrift.FX;

internal sealed class DebrisSystem(SceneObject root)
{
    private SceneObject Root { get; } = root;

    public int Budget { get; set; } = 360;

    public int SplatBudget { get; set; } = 28;

    public void Burst(
        Vector2 ground, float height, Vector2 direction, int count, Color a, Color b, bool glow, float power, float spreadDeg) { }

    public void Ring(Vector2 position, Color color, float radius, float seconds) { }

    public void Tick(float deltaTime) { }

    public void Clear() { }
}
