/*
 * Pins down NetIdentity.Clean: outer blanks and angle brackets go, 20 UTF-16 units is the cap, an
 * emoji crossing it is dropped whole, and nothing left gives null.
 */
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

public sealed class PlayerTextTests
{
    [Theory]
    [InlineData("  a<b>c\n ", "abc")]
    [InlineData("0123456789012345678x9", "0123456789012345678x")]
    [InlineData("0123456789012345678😀", "0123456789012345678")]
    [InlineData("012345678901234567👩‍🚀", "012345678901234567")]
    [InlineData("\t<>", null)]
    public void ANameIsShortAndEndsWithAWholeLetter(string typed, string? name) => Assert.Equal(name, NetIdentity.Clean(typed));
}
