/*
 * Turns the words of the command line into engine options, led by one table. Read takes the words
 * in pairs of name and value and hands the options through the matching entry's Apply, each
 * building on the last. Help lists the same table, so a new entry is both understood and
 * explained.
 */
using System.Globalization;
using Qel;
using Selvane;

/// <summary>The options of the command line.</summary>
static class StartOptions
{
    /// <param name="Apply">Gives null for a value that makes no sense.</param>
    sealed record Option(string Name, string Value, string Help, Func<EngineOptions, string, EngineOptions?> Apply);

    const int LeastWidth = 320, LeastHeight = 240, MostPixels = 16384;

    /// <summary>
    /// The names that --view takes; its help in the table spells them out by hand, so a new one
    /// must be added there too.
    /// </summary>
    static readonly Dictionary<string, string> views = new() { ["skills"] = SkillViewerScene.Name, ["kit"] = UiLabScene.Name };

    /// <summary>
    /// The screenshot entry changes no option: it lets Read accept the switch and its folder, which
    /// stay in Arguments.
    /// </summary>
    static readonly Option[] all =
    [
        new("--data", "FOLDER", "keeps the player's files there", (options, folder) => options with { DataFolder = folder }),
        new("--size", "WIDTHxHEIGHT", $"opens a window of so many pixels, {LeastWidth}x{LeastHeight} at least", WithSize),
        new("--ui", string.Join('|', Setup.Names), "plays with the game's own windows, or with one of the two older sets",
            (options, name) => Setup.Names.Contains(name) ? options with { Variant = name } : null),
        new("--view", "skills|kit", "plays nothing, but shows every skill on one body, or what moves in the older windows",
            (options, what) => views.TryGetValue(what, out var scene) ? options with { FirstScene = scene } : null),
        new(QelDesktopMode.ShotSwitch, "FOLDER", "keeps a screenshot of every click there", (options, _) => options),
    ];

    public static string Help => string.Join(Environment.NewLine,
    [
        $"{Client.Title} {Client.Version}",
        "",
        .. all.Select(option => Line($"{option.Name} {option.Value}", option.Help)),
        Line(FingerPlay.Switch, "plays with fingers: a stick on the screen, and skills in arcs"),
        Line(QelLogConfig.Switch, "writes everything into the log, not only errors"),
        Line("--help", "shows this"),
        Line("pack FROM INTO", "plays nothing, but makes bundles to download out of a folder, for any web server"),
    ]);

    /// <exception cref="FormatException">Names the word that is unknown or malformed.</exception>
    public static EngineOptions Read(string[] args, EngineOptions options)
    {
        options = options with { Arguments = args };
        // These two switches have no value, so they are taken out before the pairing, wherever
        // they stand; Arguments still holds them.
        var words = new Queue<string>(args.Where(word => word is not (QelLogConfig.Switch or FingerPlay.Switch)));
        while (words.TryDequeue(out var name))
        {
            var option = Array.Find(all, option => option.Name == name) ?? throw new FormatException($"There is no option \"{name}\".");
            // A value that starts with "--" counts as the next option: "--data --size 800x600"
            // complains about --data.
            if (!words.TryDequeue(out var value) || value.Length == 0 || value.StartsWith("--", StringComparison.Ordinal))
                throw new FormatException($"{name} needs {option.Value} behind it.");
            options = option.Apply(options, value) ?? throw new FormatException($"{name} cannot be \"{value}\": {option.Value} {option.Help}.");
        }
        return options;
    }

    static string Line(string words, string help) => $"  {words,-28} {help}";

    /// <summary>
    /// "1280x720" gives two numbers within range; "800", "800x600x2" and "300x600" match nothing
    /// and give null, which Read reports.
    /// </summary>
    static EngineOptions? WithSize(EngineOptions options, string size) =>
        size.Split('x').Select(Pixels).ToArray() is [>= LeastWidth and <= MostPixels and var width, >= LeastHeight and <= MostPixels and var height]
            ? options with { Width = width, Height = height, FitsDisplay = false }
            : null;

    /// <summary>
    /// Signs, blanks and separators are refused too; the 0 then falls below both minimums.
    /// </summary>
    static int Pixels(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var pixels) ? pixels : 0;
}
