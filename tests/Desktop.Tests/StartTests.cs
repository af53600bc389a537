/*
 * Takes the client through its command line: one test plays three frames with no screen, and the
 * others compare the exit codes, messages and parsed options of Desktop.Run and Desktop.Options.
 */
namespace Tests;

public class StartTests
{
    [Fact]
    public void The_client_starts_and_stops() =>
        Play(async game => await game.Frames(3), new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    [Theory]
    [InlineData("--fast", "\"--fast\"")]
    [InlineData("--size 800x600 now", "\"now\"")]
    [InlineData("--size", "--size needs")]
    [InlineData("--data --size 800x600", "--data needs")]
    [InlineData("--size 800", "--size cannot be \"800\"")]
    [InlineData("--size 80x60", "--size cannot be \"80x60\"")]
    [InlineData("--ui paper", "--ui cannot be \"paper\"")]
    [InlineData("pack here", "pack needs")]
    public void A_word_that_is_unknown_or_malformed_is_named_and_nothing_starts(string words, string said)
    {
        var errors = new StringWriter();
        // Refused words give 2, where --help gives 0. In "--data --size 800x600" the word after
        // --data is itself an option, so it does not count as the folder and the error names
        // --data.
        Assert.Equal(2, Desktop.Run(words.Split(' '), TextWriter.Null, errors));
        Assert.Contains(said, errors.ToString());
    }

    [Fact]
    public void The_options_that_the_help_lists_are_taken()
    {
        var help = new StringWriter();
        Assert.Equal(0, Desktop.Run(["--help"], help, TextWriter.Null));
        string[] words = ["--size", "800x600", "--ui", "canvas", "--data", "here"];
        Assert.All(words.Where(word => word.StartsWith("--")), option => Assert.Contains(option, help.ToString()));
        var options = Desktop.Options(words);
        // With a size given, FitsDisplay has to come out false.
        Assert.Equal((800, 600, false, "canvas", "here"), (options.Width, options.Height, options.FitsDisplay, options.Variant, options.DataFolder));
    }
}
