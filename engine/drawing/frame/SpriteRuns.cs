namespace Veyldrift.Engine;

/// <summary>
/// A driver without a graphics card runs every branch of a program for every pixel, so a floor must not be drawn by the pass that a
/// flashing foe on it needs. Quads get a cheaper pass, and with it a draw of their own, only where they cover enough to repay that.
/// </summary>
internal static class SpriteRuns
{
    /// <summary>How many of the first quads are best drawn together, and by which pass.</summary>
    /// <param name="worthwhileArea">In square units.</param>
    public static (int QuadCount, SpritePass Pass) First(ReadOnlySpan<SpriteVertex> vertices, float worthwhileArea)
    {
        var pass = SpritePass.Plain;
        int quadCount = vertices.Length / 4, cheaperFrom = 0;
        float area = 0f, cheaperArea = 0f;
        for (int i = 0; i < quadCount; i++)
        {
            var quad = vertices.Slice(4 * i, 4);
            var needed = NeededBy((SpriteFeatures)quad[0].Style.Features);
            if (needed > pass && area >= worthwhileArea)
                return (i, pass);

            float covered = AreaOf(quad);
            area += covered;
            if (needed >= pass)
                (pass, cheaperFrom, cheaperArea) = (needed, i + 1, 0f);
            else if ((cheaperArea += covered) >= worthwhileArea)
                return (cheaperFrom, pass);
        }

        return (quadCount, pass);
    }

    private static SpritePass NeededBy(SpriteFeatures features) =>
        (features & SpriteFeatures.Effects) != 0 ? SpritePass.Effects
        : (features & SpriteFeatures.Smooth) != 0 ? SpritePass.Smooth
        : SpritePass.Plain;

    private static float AreaOf(ReadOnlySpan<SpriteVertex> quad) =>
        MathF.Abs(Vector2.Cross(quad[2].Place.Position - quad[0].Place.Position, quad[3].Place.Position - quad[1].Place.Position)) / 2f;
}
