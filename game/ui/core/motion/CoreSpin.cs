namespace Veyldrift.UI;

/// <summary>Turns an element evenly.</summary>
public sealed class CoreSpin : UIComponent
{
    /// <summary>Below 0 it turns clockwise.</summary>
    public float DegreesPerSecond { get; set; } = -180f;

    protected override void OnTick(float deltaTime) => Rect.Rotation += DegreesPerSecond * Clock.RealDeltaTime;
}
