/*
 * Checks how a command line becomes start options: with everything set, with nothing set, and with
 * one mistake in it. A mistake has to end in a StartException that carries the code for bad
 * options and whose message opens with the option's name.
 */
using Veyldrift.Launcher;

namespace Veyldrift.Tests;

public sealed class StartOptionsTests
{
    [Fact]
    public void EveryOptionReachesItsPlace()
    {
        var options = StartOptions.Parse((
            "--data d --resources r --size 800x600 --seed -4 --form phone --handheld --touch --safe-area 1,2,3.5,4 " +
            "--seconds 1.5 --input i --picture p --online http://localhost:5000").Split(' '));

        // One option can set two values, as --size does with Size and KeepsSize. Comparing the
        // whole host also shows that no option strays into another's place.
        var host = new HostOptions
        {
            Title = "Veyldrift", DataFolder = "d", ResourceFolder = "r", Size = new(800, 600), KeepsSize = true, Seed = -4,
            IsPhoneForm = true, IsHandheld = true, MouseIsTouch = true, SafeArea = new Rect(1, 2, 3.5f, 4),
        };
        Assert.Equal((host, 1.5, "i", "p"), (options.Host, options.Seconds, options.InputFile, options.PictureFile));
        Assert.Equal(new Uri("http://localhost:5000"), options.Online?.Url);
        Assert.True(options.IsUnattended);
    }

    [Fact]
    public void PlayersGetTheirOwnDataFolderAndMessageBoxes()
    {
        var options = StartOptions.Parse([]);

        Assert.Equal("Veyldrift", Path.GetFileName(options.Host.DataFolder));
        Assert.True(Path.IsPathRooted(options.Host.DataFolder));
        Assert.False(options.IsUnattended);
    }

    /// <summary>
    /// The row with a trailing space splits into the option and an empty value, which is refused
    /// like a missing one. The long seed does not fit into 32 bits, and 1,5 fails because decimals
    /// need a point. Plain http is refused for these hosts, though localhost may use it above.
    /// </summary>
    [Theory]
    [InlineData("--fast")]
    [InlineData("--data")]
    [InlineData("--data ")]
    [InlineData("--size 0x600")]
    [InlineData("--size 99999x99999")]
    [InlineData("--seconds NaN")]
    [InlineData("--seconds 1,5")]
    [InlineData("--seed 99999999999")]
    [InlineData("--form tablet")]
    [InlineData("--safe-area 1,2,3")]
    [InlineData("--picture p --no-window")]
    [InlineData("--online example.org:47790")]
    [InlineData("--online http://example.org:47790")]
    [InlineData("--online https://example.org:47790/list")]
    [InlineData("--online https://example.org:47790#12AB")]
    public void ASlipNamesItsOption(string line)
    {
        var failure = Assert.Throws<StartException>(() => StartOptions.Parse(line.Split(' ')));

        Assert.Equal(ExitCode.BadOptions, failure.Code);
        Assert.StartsWith(line.Split(' ')[0], failure.Message);
    }
}
