/*
 * Starts a windowless host once per form and checks that exactly one of the two platform flags is
 * set.
 */
namespace Veyldrift.Tests;

public sealed class GamePlatformTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFormIsTheOneChosenAtStart(bool phone)
    {
        using var host = new Host(new HostOptions { HasWindow = false, IsPhoneForm = phone });

        Assert.Equal((phone, !phone), (GamePlatform.IsMobile, GamePlatform.IsDesktop));
    }
}
