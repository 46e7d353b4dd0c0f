namespace Veyldrift.Net;

/// <summary>What the host does with the guest's own hero.</summary>
/// <param name="Epoch">How often the host has placed the hero.</param>
/// <param name="Size">How large a hero looks that is led; less than 1 while it falls into a pit.</param>
internal readonly record struct HeroCommand(HeroOrder Order, uint Epoch, Vector2 At, float Size = 1f)
{
    public void Write(NetWriter body)
    {
        body.Byte((byte)Order);
        body.VarUInt(Epoch);
        body.Vec2(At);
        if (Order == HeroOrder.Drive)
            body.Fraction(Size);
    }

    public static HeroCommand Read(NetReader body) =>
        new(Order: (HeroOrder)body.Byte(), Epoch: body.VarUInt(), At: body.Vec2(), Size: body.AtEnd ? 1f : body.Fraction());
}
