namespace Veyldrift.Net;

/// <summary>The host's view stays inside the rectangle; none frees it.</summary>
public readonly record struct CameraBoundsCue(Rect? Bounds) : ICue<CameraBoundsCue>
{
    public static PresentationKind Kind => PresentationKind.CameraBounds;

    public void Write(NetWriter body)
    {
        body.Bool(Bounds is not null);
        if (Bounds is not { } inside)
            return;

        body.Vec2(inside.Min);
        body.Vec2(inside.Size);
    }

    public static CameraBoundsCue Read(NetReader body) => new(body.Bool() ? new Rect(body.Vec2(), body.Vec2()) : null);
}

/// <summary>One of those who hold the host's view closer does so, or no longer does.</summary>
/// <param name="Token">Whoever holds it.</param>
public readonly record struct CameraZoomInCue(int Token, bool On) : ICue<CameraZoomInCue>
{
    public static PresentationKind Kind => PresentationKind.CameraZoomIn;

    public void Write(NetWriter body)
    {
        body.VarInt(Token);
        body.Bool(On);
    }

    public static CameraZoomInCue Read(NetReader body) => new(Token: body.VarInt(), On: body.Bool());
}

public readonly record struct CameraFocusCue(Vector2 Point, float Seconds, float Zoom) : ICue<CameraFocusCue>
{
    public static PresentationKind Kind => PresentationKind.CameraFocus;

    public void Write(NetWriter body)
    {
        body.Vec2(Point);
        body.Float(Seconds);
        body.Float(Zoom);
    }

    public static CameraFocusCue Read(NetReader body) =>
        new(Point: body.Vec2(), Seconds: body.Seconds(), Zoom: body.FiniteFloat());
}
