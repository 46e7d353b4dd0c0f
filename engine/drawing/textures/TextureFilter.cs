namespace Veyldrift.Engine;

/// <summary>
/// How a texture is read between its pixels. Without mipmaps, trilinear is the same as bilinear. Art pixels are for shapes that sprites
/// show at any size: they are read once for each pixel of the world's art, so that their own pixels never show.
/// </summary>
public enum TextureFilter { Point, Bilinear, Trilinear, ArtPixels }
