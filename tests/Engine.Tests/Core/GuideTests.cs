using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests.Core;

public partial class GuideTests
{
    static string Beside(string path, [CallerFilePath] string here = "") => Path.Combine(here, "../../../..", path);

    [GeneratedRegex(@"`([A-Z]\w+)\.(\w+)`")]
    private static partial Regex Names();

    /// <summary>To a file or folder; code may hold brackets of its own.</summary>
    [GeneratedRegex(@"```.*?```|\]\((?!https?:|#)([^)#\s]+)", RegexOptions.Singleline)]
    private static partial Regex Links();

    [Fact]
    public void The_engines_guide_names_only_what_there_is()
    {
        var types = typeof(Engine).Assembly.GetExportedTypes().ToLookup(type => type.Name.Split('`')[0]);
        Assert.Empty(Names().Matches(File.ReadAllText(Beside("src/Engine/README.md")))
            .Where(name => !types[name.Groups[1].Value].SelectMany(type => type.GetMembers((System.Reflection.BindingFlags)(-1)))
                .Any(member => member.Name == name.Groups[2].Value))
            .Select(name => name.Value));
    }

    [Theory]
    [InlineData("README.md")]
    [InlineData("content/README.md")]
    [InlineData("src/README.md")]
    [InlineData("src/Client/README.md")]
    [InlineData("src/Client/Templates/README.md")]
    [InlineData("src/Engine/README.md")]
    [InlineData("src/Realm/README.md")]
    [InlineData("src/Realm/Data/README.md")]
    [InlineData("tests/README.md")]
    public void Every_link_of_a_guide_leads_to_something(string guide)
    {
        var targets = Links().Matches(File.ReadAllText(Beside(guide))).Select(link => link.Groups[1].Value).Where(target => target.Length > 0);
        Assert.DoesNotContain(targets, target => !Path.Exists(Path.Combine(Path.GetDirectoryName(Beside(guide))!, target)));
    }
}
