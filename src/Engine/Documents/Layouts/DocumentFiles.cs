using System.Collections.Concurrent;

namespace Diya;

/// <summary>
/// The layouts and style sheets of the game's content, by their path below the folders "layouts" and "styles" and without an ending.
/// A folder of sheets is one sheet too: its files in the order of their names. A name is only ever looked up here, never joined to a folder.
/// </summary>
static class DocumentFiles
{
    static Dictionary<string, string> layouts = [], sheets = [];
    static readonly ConcurrentDictionary<string, string> used = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>Layouts that were read ahead and have not been asked for yet.</summary>
    static readonly ConcurrentDictionary<string, Layout> ahead = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> LayoutNames => layouts.Keys;

    /// <summary>
    /// The text of a layout that others use: a window takes some fifty times from the kit. One may also have been made by code and put
    /// among the resources.
    /// </summary>
    public static string? TextOfLayout(string name)
    {
        if (!layouts.TryGetValue(name, out var file)) return Resources.Load<Layout>(name)?.Text;
        return used.GetOrAdd(name, static (_, file) => File.ReadAllText(file), file);
    }

    /// <summary>For any thread.</summary>
    public static void ReadAhead(string name)
    {
        if (layouts.TryGetValue(name, out var file)) ahead[name] = ReadLayout(name, file, Fault.Log);
    }

    public static bool HasSheet(string name) => FilesOfSheet(name).Any() || Resources.Has(name);

    /// <summary>Reads every file and tells what is wrong in it: for a test that guards all of them.</summary>
    public static List<Fault> Check()
    {
        var faults = new List<Fault>();
        var read = sheets.Select(sheet => ReadSheet(sheet.Key, sheet.Value, faults.Add)).ToArray();
        // Which elements a rule will meet is open, so a variable may come from any sheet.
        var variables = new Dictionary<string, string>();
        foreach (var sheet in read)
            foreach (var (name, value) in sheet.Rules.SelectMany(rule => rule.Variables ?? []).Concat(sheet.Variables)) variables[name] = value;
        foreach (var declaration in read.SelectMany(sheet => sheet.Rules).SelectMany(rule => rule.Declarations).Distinct())
            declaration.Read(new(variables, null), faults.Add);
        foreach (var (name, file) in layouts) ReadLayout(name, file, faults.Add);
        return [.. faults, .. CanvasLayouts.Check()];
    }

    static IEnumerable<string> FilesOfSheet(string name) => sheets.ContainsKey(name)
        ? [name]
        : sheets.Keys.Where(file => file.StartsWith(name + "/", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal);

    static StyleSheet? LoadSheet(string name) =>
        FilesOfSheet(name).Select(file => ReadSheet(file, sheets[file], Fault.Log)).ToArray() is { Length: > 0 } read
            ? StyleSheet.Join(name, read)
            : null;

    static Layout ReadLayout(string name, string file, Action<Fault> report) =>
        LayoutReader.Read(File.ReadAllText(file), $"layouts/{name}.xml", report);
    static StyleSheet ReadSheet(string name, string file, Action<Fault> report) =>
        new SheetReader(File.ReadAllText(file), $"styles/{name}.css", report).Read();

    static Dictionary<string, string> Find(string folder, string ending)
    {
        folder = Path.Combine(Engine.Options.ContentFolder, folder);
        return !Directory.Exists(folder) ? [] : Directory.EnumerateFiles(folder, "*" + ending, SearchOption.AllDirectories)
            .ToDictionary(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'),
                StringComparer.OrdinalIgnoreCase);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        layouts = Find("layouts", ".xml");
        sheets = Find("styles", ".css");
        used.Clear();
        ahead.Clear();
        Resources.AddMaker("", name => ahead.TryRemove(name, out var ready) ? ready
            : layouts.TryGetValue(name, out var file) ? ReadLayout(name, file, Fault.Log)
            : null);
        Resources.AddMaker("", LoadSheet);
    }
}
