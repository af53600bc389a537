/*
 * Checks the Markdown guides against the source tree and the built engine. One test looks up each
 * quoted Type.Member by reflection, the other follows relative links on disk. Both find the
 * repository from the path of this source file, so they need the sources in place when they run.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests.Core;

public partial class GuideTests
{
    /// <summary>
    /// The compiler fills in the path of this file; the four steps up drop the file name, Core,
    /// Engine.Tests and tests.
    /// </summary>
    static string Beside(string path, [CallerFilePath] string here = "") => Path.Combine(here, "../../../..", path);

    [GeneratedRegex(@"`([A-Z]\w+)\.(\w+)`")]
    private static partial Regex Names();

    /// <summary>To a file or folder; code may hold brackets of its own.</summary>
    [GeneratedRegex(@"```.*?```|\]\((?!https?:|#)([^)#\s]+)", RegexOptions.Singleline)]
    private static partial Regex Links();

    [Fact]
    public void The_engines_guide_names_only_what_there_is()
    {
        // Generic types are named like "List`1", so the name is cut at the backtick. A lookup
        // gives an empty group for an unknown type, which then counts as a wrong name.
        var types = typeof(Engine).Assembly.GetExportedTypes().ToLookup(type => type.Name.Split('`')[0]);
        Assert.Empty(Names().Matches(File.ReadAllText(Beside("src/Engine/README.md")))
            .Where(name => !types[name.Groups[1].Value].SelectMany(type => type.GetMembers((System.Reflection.BindingFlags)(-1)))
                .Any(member => member.Name == name.Groups[2].Value))
            .Select(name => name.Value));
    }

    [Fact]
    public void Every_link_of_a_guide_leads_to_something()
    {
        string[] folders = ["content", "docs", "src", "tests"];
        var guides = folders.SelectMany(folder => Directory.EnumerateFiles(Beside(folder), "*.md", SearchOption.AllDirectories))
            .Where(file => !file.Contains("/bin/")).Append(Beside("README.md"));
        // A code block matches without filling the group, so its target is empty and is passed
        // over.
        var dead = from guide in guides
                   from link in Links().Matches(File.ReadAllText(guide))
                   let target = link.Groups[1].Value
                   where target.Length > 0 && !Path.Exists(Path.Combine(Path.GetDirectoryName(guide)!, target))
                   select $"{guide}: {target}";
        Assert.Empty(dead);
    }
}
