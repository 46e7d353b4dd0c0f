namespace Veyldrift.FX;

internal sealed class SpriteFxSystem
{
    public void Flash(SpriteRenderer? renderer, Color color, float seconds) { }

    public void Dissolve(SpriteRenderer? renderer, float seconds, Color edge) { }

    public void Tick(float deltaTime) { }

    public void ClearFlashes() { }
}
