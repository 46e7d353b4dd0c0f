namespace Veyldrift.Gallery;

/// <summary>Calls a function in every frame, with the game time.</summary>
internal sealed class Mover : Component
{
    private Action<float>? m_Move;

    public static void Play(Action<float> move) => new SceneObject("Mover").Add<Mover>().m_Move = move;

    protected override void OnTick(float deltaTime) => m_Move?.Invoke(Clock.Time);
}
