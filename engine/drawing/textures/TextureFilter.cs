namespace Veyldrift.Engine;

/// <summary>How a texture is read between its pixels. Without mipmaps, trilinear is the same as bilinear.</summary>
public enum TextureFilter { Point, Bilinear, Trilinear }
