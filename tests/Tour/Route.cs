using System.Text.RegularExpressions;
using Qel;

/// <summary>A size in which pictures are taken, with what their names end in.</summary>
sealed record Size(string Suffix, int Width, int Height);

/// <summary>What the command line asks of the tour.</summary>
/// <param name="Level">The quality level to play at, drawn as with a graphics processor; null for what the game chooses on this machine.</param>
/// <param name="Language">The number of the language that the player has chosen before; 0 is English.</param>
/// <param name="Renewed">The folder of the README's pictures, when they are to be made anew.</param>
sealed record Route(string Folder, Station[] Stations, Size[] Sizes, int Jobs, int? Level, int Language, string? Renewed)
{
    public const string Usage =
        "dotnet run --project tests/Tour -- FOLDER [feature or part of a station's name …] [WIDTHxHEIGHT …] [--jobs N] [--quality LEVEL] "
        + "[--language CODE] [--renew FOLDER]";

    /// <summary>The smallest window that we support, and a wide screen.</summary>
    static readonly Size[] usual = [new("", 1280, 720), new("-wide", 2400, 1080)];

    public string PathOf(string picture) => Path.Combine(Folder, picture + ".png");

    /// <exception cref="FormatException">Says what is wrong with the words.</exception>
    public static Route Read(string[] args)
    {
        if (args is not [var folder, ..] || folder.StartsWith('-')) throw new FormatException("Name the folder for the pictures.");
        var names = new List<string>();
        var sizes = new List<Size>();
        var jobs = 1;
        int? level = null;
        var language = 0;
        string? renewed = null;
        for (var words = new Queue<string>(args[1..]); words.TryDequeue(out var word);)
        {
            if (word == "--jobs")
                jobs = words.TryDequeue(out var next) && int.TryParse(next, out var count) && count > 0
                    ? count
                    : throw new FormatException("How many jobs?");
            else if (word == "--quality")
                level = words.TryDequeue(out var wanted) && PlaceOf(wanted, Quality.Levels) is >= 0 and var found
                    ? found
                    : throw new FormatException($"Which quality? One of {string.Join(", ", Quality.Levels.Select(name => $"\"{name}\""))}.");
            else if (word == "--language")
                language = words.TryDequeue(out var code) && PlaceOf(code, Codes) is >= 0 and var spoken
                    ? spoken
                    : throw new FormatException($"Which language? One of {string.Join(", ", Codes)}.");
            else if (word == "--renew")
                renewed = words.TryDequeue(out var old) && Directory.Exists(old) ? old : throw new FormatException("Renew which folder?");
            else if (Regex.Match(word, @"^(\d{2,4})x(\d{2,4})$") is { Success: true, Groups: var size })
                sizes.Add(new(sizes.Count == 0 ? "" : "-" + word, int.Parse(size[1].Value), int.Parse(size[2].Value)));
            else
                names.Add(Station.All.Any(station => station.IsMeantBy(word)) ? word : throw new FormatException($"There is no station \"{word}\"."));
        }
        Station[] stations = [.. Station.All.Where(station => names.Count == 0 || names.Exists(station.IsMeantBy))];
        return new(Path.GetFullPath(folder), stations, sizes.Count > 0 ? [.. sizes] : usual, Math.Min(jobs, stations.Length),
            level, language, renewed);
    }

    static IEnumerable<string> Codes => QelLocalize.Languages.Select(static language => language.Code);

    static int PlaceOf(string name, IEnumerable<string> names) =>
        names.Index().Where(entry => entry.Item.Equals(name, StringComparison.OrdinalIgnoreCase))
            .Select(static entry => entry.Index).DefaultIfEmpty(-1).First();
}
