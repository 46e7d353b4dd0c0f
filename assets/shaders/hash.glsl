// A fixed number in [0, 1) for a lattice point, the same on every machine.
float hash(ivec2 point, int seed)
{
    uint mixed = uint(point.x) * 0x9E3779B1u + uint(point.y) * 0x85EBCA77u + uint(seed) * 0xC2B2AE3Du;
    mixed = (mixed ^ (mixed >> 15)) * 0x2C1B3C6Du;
    mixed = (mixed ^ (mixed >> 12)) * 0x297A2D39u;
    return float(int(mixed >> 8)) / 16777216.0;
}
