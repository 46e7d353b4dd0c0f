namespace Veyldrift.Contracts;

/// <summary>The colours by which a player knows the own hero: of its ring, of the line round it, and of a place where it is safe.</summary>
public static class HeroColors
{
    public static readonly Color Alone = new(0.62f, 1f, 0.9f);

    // Two heroes have the colours of their other marks.
    public static readonly Color Host = new(1f, 0.8f, 0.45f);
    public static readonly Color Friend = new(0.5f, 0.9f, 1f);

    public static Color Of(bool isFriend) => isFriend ? Friend : Party.IsPair ? Host : Alone;
}
