/*
 * Checks the credits data without any panel: library names carry no list dash, the licences keep
 * their order, and their paragraphs are already split, with no line breaks or empty ones.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HubCreditsTests
{
    [Fact]
    public void EveryLibraryIsNamedAndTheLicencesCanBeRead()
    {
        Assert.Contains(new HubCredits.Library("SDL 3", "Sam Lantinga", "zlib"), HubCredits.Libraries);
        Assert.DoesNotContain(HubCredits.Libraries, library => library.Name.StartsWith('-'));

        Assert.Equal(["MIT licence", "zlib licence"], HubCredits.Licences.Select(licence => licence.Title));
        Assert.All(HubCredits.Licences, licence => Assert.DoesNotContain(licence.Paragraphs, text => text.Contains('\n') || text.Length == 0));
    }
}
