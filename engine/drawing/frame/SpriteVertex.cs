namespace Veyldrift.Engine;

/// <summary>A corner as "sprite.glsl" and "quad.glsl" read it.</summary>
internal struct SpriteVertex
{
    public Corner Place;
    public Color Color;
    public Look Style;

    /// <summary>The point in the world and in the pixels of the bound texture.</summary>
    public readonly record struct Corner(float X, float Y, float TexelX, float TexelY)
    {
        public Vector2 Position => new(X, Y);
    }

    /// <summary>The same at all four corners. The sprite's first and last texel have x in the low half and y in the high one.</summary>
    /// <param name="Features"><see cref="SpriteFeatures"/>, and above them the first row of its effects.</param>
    /// <param name="Intensity">The bits of a float.</param>
    public record struct Look(int FirstTexel, int LastTexel, int Features, int Intensity);
}
