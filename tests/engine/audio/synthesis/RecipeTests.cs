/*
 * Feeds RecipeBook one faulty recipe at a time, next to a good one, and checks that the fault is
 * reported once with its source and line, that nothing of the faulty recipe is kept, and that the
 * good one survives.
 */
namespace Veyldrift.Engine.Synthesis.Tests;

public sealed class RecipeTests
{
    [Theory]
    [InlineData("sound a 1\nsine 440 wobble 3", "f:2: unknown property \"wobble\"")]
    [InlineData("sound a 1\nsin 440", "f:2: unknown wave \"sin\"")]
    [InlineData("sound a 1\nsine 440 env 0.1", "f:2: decay is missing")]
    [InlineData("music a\ntrack t none", "f:2: there is no instrument \"none\"")]
    [InlineData("music a\npattern p 1/2\n| c4 . . . | d4 . . |", "f:3: bar 1 ends after 2 of 4 beats")]
    [InlineData("music a\npattern p | c4 h4 . . |", "f:2: \"h4\" is no note")]
    [InlineData("instrument i\nsine\nmusic a\ntrack t i\npattern p | 1 . . . |\ntake loop\nt p", "f:7: the take names no chords")]
    [InlineData("instrument i", "f:1: an instrument has at least one layer")]
    [InlineData("sound a 1\nvolume 0.5 press 2\nsine 440", "f:2: \"press\" is one word too many")]
    [InlineData("sound a 1\nsine 440 low >200", "f:2: value should be a number")]
    [InlineData("sound a 1\nsine 440 low 200 0", "f:2: resonance should be above 0")]
    [InlineData("sound a 1\nsine 440 level Infinity", "f:2: level should be a number")]
    [InlineData("music a\npattern p 0 | x |", "f:2: a step should be longer")]
    [InlineData("instrument i\nsine\nmusic a\ntrack t i\ntake loop\nt -*999", "f:5: a take lasts")]
    public void AFaultNamesItsLineAndSparesTheOtherRecipes(string recipe, string message)
    {
        var book = RecipeBook.Read([("f", recipe), ("g", "sound good 1\nsine 440")]);
        // Only the start is compared, so a row may leave out the end of a long message.
        Assert.StartsWith(message, Assert.Single(book.Errors));
        Assert.Equal(["good"], book.Sounds.Keys);
        Assert.Empty(book.Music);
    }
}
