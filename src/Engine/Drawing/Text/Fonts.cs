using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using SkiaSharp;

namespace Diya;

/// <summary>The typefaces of the game: Inter comes with it, the display face is the first of a few that is installed.</summary>
public static class Fonts
{
    /// <summary>For running text, numbers and buttons.</summary>
    public const string Body = "Inter";

    /// <summary>For names of places, windows and people.</summary>
    public const string Display = "display";

    static readonly string[] displayFamilies = ["Palatino Linotype", "Palatino", "P052", "Georgia", "DejaVu Serif"];

    static readonly Lock gate = new();
    static readonly Dictionary<(string Family, int Weight, bool Italic), Typeface> faces = [];
    static readonly Lazy<Typeface[]> inter = new(LoadInter);
    static readonly List<(bool Bold, Typeface Face)> fallbacks = [];
    static readonly Dictionary<(int Character, bool Bold), Typeface?> fallbackOf = [];

    /// <summary>The language whose forms of Chinese characters are preferred: "zh-Hans", "ja".</summary>
    public static string Language
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            lock (gate)
            {
                fallbacks.Clear();
                fallbackOf.Clear();
            }
        }
    } = "zh-Hans";

    /// <summary>The shape of a short text in the body typeface, standing on the origin: for pictures that are made of letters.</summary>
    public static SKPath Outline(string text, float size, int weight)
    {
        using var outline = new SKPathBuilder();
        var wanted = Face(Body, weight, italic: false);
        var right = 0f;
        foreach (var letter in text.EnumerateRunes())
        {
            var face = wanted.Has(letter.Value) ? wanted : FallbackFor(letter.Value, wanted.IsBold) ?? wanted;
            var font = face.At(size);
            using var shape = font.GetTextPath($"{letter}");
            outline.AddPath(shape, right, 0);
            right += font.MeasureText($"{letter}");
        }
        return outline.Detach();
    }

    /// <summary>Whether the body typeface, or any that is installed, has the character.</summary>
    public static bool CanDraw(char character) => Face(Body, 400, italic: false).Has(character) || FallbackFor(character, bold: false) is not null;

    internal static Typeface Face(string? family, int weight, bool italic)
    {
        if (string.IsNullOrEmpty(family)) family = Body;
        lock (gate)
        {
            if (faces.TryGetValue((family, weight, italic), out var face)) return face;
            return faces[(family, weight, italic)] = Find(family, weight, italic);
        }
    }

    /// <summary>The installed typeface that has a character which the wanted one lacks; null when none has it.</summary>
    internal static Typeface? FallbackFor(int character, bool bold)
    {
        lock (gate)
        {
            if (fallbackOf.TryGetValue((character, bold), out var face)) return face;
            face = fallbacks.Find(known => known.Bold == bold && known.Face.Has(character)).Face;
            var style = new SKFontStyle(bold ? 700 : 400, 5, SKFontStyleSlant.Upright);
            // Chinese and Japanese letters often come in one weight alone, and thin ones are lost on a gold button.
            if (face is null && SKFontManager.Default.MatchCharacter(null, style, [Language], character) is { } found)
                fallbacks.Add((bold, face = new(found, slanted: false, thickened: bold && found.FontWeight < 600)));
            return fallbackOf[(character, bold)] = face;
        }
    }

    /// <summary>The first words on the screen need both typefaces, and to find them takes a while.</summary>
    [OnLoad(StartStep.Groundwork)]
    static void FindAhead()
    {
        if (Clock.SteppedBy is null && Engine.Options.Screen != ScreenKind.None)
            Task.Run(static () => (Face(Body, 400, italic: false), Face(Display, 400, italic: false)));
    }

    static Typeface Find(string family, int weight, bool italic)
    {
        if (family.Equals(Body, StringComparison.OrdinalIgnoreCase)) return Inter(weight, italic);
        var families = family.Equals(Display, StringComparison.OrdinalIgnoreCase) ? displayFamilies : [family];
        // These come as regular and bold. Asked for something between, the system may hand out an old kind of file that draws nothing.
        var style = new SKFontStyle(weight < 600 ? 400 : 700, 5, italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
        foreach (var name in families)
            // The system answers with something similar when it does not know the name.
            if (SKFontManager.Default.MatchFamily(name, style) is { } match && match.FamilyName.Equals(name, StringComparison.OrdinalIgnoreCase))
                return new(match, italic && match.FontSlant == SKFontStyleSlant.Upright);
        return Inter(weight, italic);
    }

    static Typeface Inter(int weight, bool italic)
    {
        var face = inter.Value.MinBy(face => Math.Abs(face.Skia.FontWeight - weight))!;
        return italic ? new(face.Skia, true) : face;
    }

    /// <summary>The typeface's files lie in a table of resources inside an assembly, which is read and never loaded.</summary>
    static Typeface[] LoadInter()
    {
        using var assembly = new PEReader(typeof(Fonts).Assembly.GetManifestResourceStream("Inter")!);
        var names = assembly.GetMetadataReader();
        var table = names.ManifestResources.Select(names.GetManifestResource)
            .Single(resource => names.GetString(resource.Name) == "!AvaloniaResources");
        var resources = assembly.GetSectionData(assembly.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress).GetReader();
        resources.Offset = (int)table.Offset;
        using var files = new BinaryReader(new MemoryStream(resources.ReadBytes(resources.ReadInt32())));
        var start = 4 + files.ReadInt32();
        files.ReadInt32(); // version
        var entries = new (string Path, int Offset, int Size)[files.ReadInt32()];
        for (var i = 0; i < entries.Length; i++) entries[i] = (files.ReadString(), files.ReadInt32(), files.ReadInt32());
        return [.. entries.Where(entry => entry.Path.EndsWith(".ttf")).Select(entry =>
        {
            files.BaseStream.Position = start + entry.Offset;
            return new Typeface(SKTypeface.FromData(SKData.CreateCopy(files.ReadBytes(entry.Size))), false);
        })];
    }
}
