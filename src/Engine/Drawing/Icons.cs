using System.Collections.Concurrent;
using Material.Icons;
using SkiaSharp;

namespace Diya;

/// <summary>
/// One-coloured glyphs on a grid of 24 by name: those of the icon package, such as "SwordCross", and the game's own, such as "own/helm".
/// </summary>
public static class Icons
{
    /// <summary>Icons are drawn on a square of this size.</summary>
    public const float Grid = 24;

    /// <summary>The package's 7,500 names. The runtime would read them all again whenever it has cleared its memory of them.</summary>
    static readonly Lazy<Dictionary<string, MaterialIconKind>> kinds = new(static () =>
        Enum.GetNames<MaterialIconKind>().Zip(Enum.GetValues<MaterialIconKind>()).ToDictionary(StringComparer.OrdinalIgnoreCase));

    static readonly ConcurrentDictionary<string, SKPath?> paths = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The outline of an icon; null when no icon has that name.</summary>
    public static SKPath? Path(string name) => paths.GetOrAdd(name, static name => Outline(name) is { } outline ? Parse(name, outline) : null);

    public static bool Has(string name) => Path(name) is not null;

    /// <summary>The names take a while to read, and the first window asks for one of them.</summary>
    [OnLoad(StartStep.Groundwork)]
    static void ReadAhead()
    {
        if (Clock.SteppedBy is null) Task.Run(static () => kinds.Value);
    }

    static string? Outline(string name) =>
        name.StartsWith("own/", StringComparison.OrdinalIgnoreCase) ? OwnIcons.Outline(name[4..])
        : kinds.Value.TryGetValue(name, out var kind) ? MaterialIconDataProvider.GetData(kind)
        : null;

    static SKPath? Parse(string name, string outline)
    {
        if (SKPath.ParseSvgPathData(outline) is not { } path) return null;
        if (name.StartsWith("own/", StringComparison.OrdinalIgnoreCase)) path.FillType = SKPathFillType.EvenOdd;
        return path;
    }
}
