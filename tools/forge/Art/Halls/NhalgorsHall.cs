/*
 * Paints an eaten sun between claws of stone on the wall, and a torn golden star on the floor.
 * Wall draws the rays first, then the disc that hides their bases, then the crack and the stones.
 * Ground chooses a colour for each point of the oval, leaving holes, and then cuts four sets of
 * claw marks across it.
 */
namespace Forge.Art;

/// <summary>The sun that Nhal'gor has eaten, and the marks of his claws.</summary>
sealed class NhalgorsHall() : Hall(new HollowCrown())
{
    protected override void Wall(Canvas wall)
    {
        for (int i = 0; i < 18; i++)                                             // what is left of its rays
        {
            double turn = Math.Tau * i / 18 + 0.1, length = i % 2 == 0 ? 32 : 24;
            var (s, c) = Math.SinCos(turn);
            // Each ray is a triangle whose base corners lie about 15.5 from the centre, inside the
            // disc of 17 that is drawn over them.
            wall.Part(Night, part => part.Plate(i % 2 == 0 ? Gold : Violet, 0, i % 2 == 0 ? -1 : 0,
                (Middle + 15 * c - 4 * s, 29 + 15 * s + 4 * c), (Middle + 15 * c + 4 * s, 29 + 15 * s - 4 * c), (Middle + length * c, 29 + length * s)));
        }
        wall.Part(Gold[7], part => part.Ball(Violet, Middle, 29, 17, 17, -4)).Ball(Soot, Middle, 29, 15.4, 15.4, -4);
        wall.Tube(Violet, 2, (Middle - 11, 22, 0.8), (Middle - 4, 27, 1.2), (Middle + 2, 24, 0.8), (Middle + 7, 35, 1.2), (Middle + 11, 38, 0.6));
        foreach (int side in Sides)
            foreach (var (away, high, lean) in new[] { (44, 30, 3), (54, 42, 6), (64, 24, 9) })
            {
                int x = Middle + side * away;
                wall.Part(Night, part => part.Plate(Kit.Wall, 2.5, 1, (x - 5, 48), (x - 4 + side * lean, 48 - high * 0.7), (x + side * lean, 48 - high), (x + 4 + side * lean, 48 - high * 0.7), (x + 5, 48)));
            }
    }

    /// <summary>A star of gold that once stood for the sun, torn by claws.</summary>
    protected override void Ground(Canvas ground)
    {
        Round(ground, 76, 48, at =>
        {
            double point = at.Piece(12).Aside;
            // Adding 1 keeps the remainder from going negative for a Turn just below zero, since %
            // keeps the sign in C#.
            bool isLeft = (at.Turn * 12 + 1) % 1 < 0.5, isGone = Noise.Smooth(at.X, at.Y, 13, 21) > 0.63f;
            if (isGone) return Rgba.Clear;
            // Arms are tried in order, so the rings and the inner disc are settled before the
            // star. Its points narrow outwards: at 0.41 the limit for point is 0.55, at 0.81 only
            // about 0.06.
            return at.Far switch
            {
                > 0.95 => Kit.Floor[1],
                > 0.84 => Faded(Gold[at.Piece(24).Aside > 0.86 ? 1 : 4], 0.55f, 3),
                > 0.81 => Kit.Floor[1],
                < 0.3 => Kit.Floor[at.Far > 0.26 ? 5 : 3],
                _ when point < 1.05 - at.Far / 0.82 => Faded(Gold[isLeft ? 5 : 3], 0.5f, 4),
                _ => Kit.Floor[2],
            };
        });
        foreach (var (x, y, side) in new[] { (46, 30, 1), (150, 26, -1), (58, 104, 1), (140, 108, -1) })
            for (int claw = 0; claw < 4; claw++)
                for (int i = 0; i < 34; i++)
                {
                    // A claw moves one pixel sideways for every two rows and is thinner at both
                    // ends. Each next one starts 7 further right and a row lower or higher, by
                    // side.
                    int wide = i is < 5 or > 28 ? 1 : 2, left = x + side * (i / 2) + claw * 7, top = y + i - 12 + claw * side;
                    ground.Rect(left, top, wide, 1, Kit.Floor[0]).Rect(left + wide, top, 1, 1, Kit.Floor[6]);
                }
    }
}
