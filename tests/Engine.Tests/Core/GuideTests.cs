using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests.Core;

public partial class GuideTests
{
    static string Beside(string path, [CallerFilePath] string here = "") => Path.Combine(here, "../../../..", path);

    [GeneratedRegex(@"`([A-Z]\w+)\.(\w+)`")]
    private static partial Regex Names();

    [Fact]
    public void The_engines_guide_names_only_what_there_is()
    {
        var types = typeof(Engine).Assembly.GetExportedTypes().ToLookup(type => type.Name.Split('`')[0]);
        Assert.Empty(Names().Matches(File.ReadAllText(Beside("src/Engine/README.md")))
            .Where(name => !types[name.Groups[1].Value].SelectMany(type => type.GetMembers((System.Reflection.BindingFlags)(-1))).Any(member => member.Name == name.Groups[2].Value))
            .Select(name => name.Value));
    }
}
