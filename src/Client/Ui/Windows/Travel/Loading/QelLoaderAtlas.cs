using System.Text.RegularExpressions;

namespace Qel;

/// <summary>The names of the world's places and their looks on the loading screen, by the names of their scenes.</summary>
public sealed partial class QelLoaderAtlas
{
    public const string ResourcePath = "QelLoading/Qel_LoaderAtlas", ArtFolder = "QelLoading/Art/";
    const string Prefix = "Qel_";

    public sealed class Entry
    {
        public string[] scenes = [];
        public string title = "", blurb = "", art = "";

        /// <summary>The line above the title: "ENTERING   ·   TOWN".</summary>
        public string verb = "ENTERING", kind = "";

        /// <summary>Places among the atlas's tips: these are shown first.</summary>
        public int[] tips = [];

        /// <summary>False for the login and the hall, where no player is waited for.</summary>
        public bool world = true;
    }

    public Entry[] entries = [];
    public string[] tips = [];

    /// <summary>For players without a keyboard: each stands in for the tip in the same place.</summary>
    public string[] touchTips = [];

    public string fallbackArt = "zurorud";

    Dictionary<string, Entry>? index;

    public string[] TipsToShow => QelDesktopMode.On ? tips : [.. touchTips, .. tips.Skip(touchTips.Length)];

    /// <summary>A name such as "Qel_Vedid" is also looked for without its prefix.</summary>
    public Entry? Resolve(string? scene)
    {
        if (string.IsNullOrEmpty(scene)) return null;
        index ??= BuildIndex();
        return index.GetValueOrDefault(scene) ?? index.GetValueOrDefault(WithoutPrefix(scene));
    }

    /// <summary>For a scene without an entry: "Qel_DarkForest2" is "Dark Forest 2".</summary>
    public static string Pretty(string? scene) => WithoutPrefix(scene ?? "") is { Length: > 0 } name
        ? WordBorder.Replace(name.Replace('_', ' '), " ").Trim()
        : "Vesper Hollow";

    /// <summary>Before a capital after a small letter, before a number, and before the last capital of several when a word begins with it.</summary>
    [GeneratedRegex(@"(?<=[^\p{Lu} ])(?=\p{Lu})|(?<=[^\d ])(?=\d)|(?<=\p{Lu})(?=\p{Lu}\p{Ll})")]
    static partial Regex WordBorder { get; }

    static string WithoutPrefix(string scene) => scene.StartsWith(Prefix, StringComparison.OrdinalIgnoreCase) ? scene[Prefix.Length..] : scene;

    /// <summary>The first entry that names a scene has it.</summary>
    Dictionary<string, Entry> BuildIndex()
    {
        var byScene = new Dictionary<string, Entry>(StringComparer.OrdinalIgnoreCase);
        foreach (var entry in entries)
            foreach (var scene in entry.scenes.Where(scene => scene.Length > 0)) byScene.TryAdd(scene, entry);
        return byScene;
    }
}
