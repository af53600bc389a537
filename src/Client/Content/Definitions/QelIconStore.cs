using System.Text;
using Selvane;

namespace Qel;

/// <summary>
/// Keeps the files of all icons in one file of its own. At the start only their names and places are read; a picture's bytes follow when it
/// is first shown. The file: a magic number and the number of icons, then for each its name, the length of its picture, and the picture.
/// </summary>
public static class QelIconStore
{
    const string FileName = "game_icon.bin", OldFileName = "game_icon.data";
    const int Magic = 0x54434931;

    static FileStream? reader;
    /// <summary>How many pictures the store holds, as far as it has been read.</summary>
    static int? pictures;

    /// <summary>When off, the definition cache keeps its icons in a file of its own.</summary>
    public static bool On { get; set; } = true;

    public static string Folder() => Path.GetDirectoryName(BinPath())!;
    public static string BinPath() => Files.DataPath(Engine.Options.Title, FileName);

    /// <summary>Whether there is a picture, here or as text.</summary>
    public static bool Has(SelvaneIconData? icon) => icon is { iconData.Length: > 0 } or { storeLen: > 0 };

    /// <summary>Reads which icons there are; false, and no change, when there is no store that can be read.</summary>
    public static bool TryLoad(ref Dictionary<string, SelvaneIconData> into)
    {
        if (!On || !File.Exists(BinPath())) return false;
        CloseReader();
        try
        {
            into = ReadIndex();
            Log.Info($"[QEL-PERF] icon store: {into.Count} icons indexed, read on first use");
            return true;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException or FormatException)
        {
            Log.Warning("[QEL-PERF] icon store unreadable, the icons come from the server again", exception);
            TryDelete(BinPath());
            return false;
        }
    }

    static Dictionary<string, SelvaneIconData> ReadIndex()
    {
        using var file = new FileStream(BinPath(), FileMode.Open, FileAccess.Read, FileShare.Read, 65536);
        using var from = new BinaryReader(file, Encoding.UTF8);
        if (from.ReadInt32() != Magic) throw new InvalidDataException("not an icon store");
        var icons = new Dictionary<string, SelvaneIconData>();
        var end = file.Length;
        for (var left = from.ReadInt32(); left > 0; left--)
        {
            var name = from.ReadString();
            var length = from.ReadInt32();
            // A damaged length would have the client take memory for a picture that is not there.
            if (length < 0 || length > end - file.Position) throw new InvalidDataException($"\"{name}\" is cut off");
            icons[name] = length == 0 ? new() : new() { storeAt = file.Position, storeLen = length };
            file.Seek(length, SeekOrigin.Current);
        }
        pictures = icons.Values.Count(Has);
        return icons;
    }

    /// <summary>Writes all icons into a new store that takes the place of the old one.</summary>
    public static bool Save(Dictionary<string, SelvaneIconData>? icons)
    {
        if (!On || icons is null) return false;
        // Nothing came and nothing went: a large store is not copied for that.
        if (icons.Values.All(static icon => icon.iconData.Length == 0) && icons.Values.Count(Has) == pictures) return true;
        try
        {
            Files.Replace(BinPath(), file =>
            {
                using (var to = new BinaryWriter(new BufferedStream(file, 65536), Encoding.UTF8, leaveOpen: true))
                {
                    to.Write(Magic);
                    to.Write(icons.Count);
                    foreach (var (name, icon) in icons)
                    {
                        var picture = Bytes(icon) ?? [];
                        to.Write(name);
                        to.Write(picture.Length);
                        to.Write(picture);
                    }
                }
                // Some systems replace no file that is open.
                CloseReader();
            });
            pictures = null;
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning("[QEL-PERF] icon store write failed", exception);
            CloseReader();
            return false;
        }
    }

    /// <summary>Moves icons that are held as text into the store, and gives them as they lie there; the same ones when that fails.</summary>
    public static Dictionary<string, SelvaneIconData> Adopt(Dictionary<string, SelvaneIconData> icons)
    {
        if (icons.Count == 0 || !Save(icons)) return icons;
        TryDelete(Path.Combine(Folder(), OldFileName));
        TryLoad(ref icons);
        return icons;
    }

    /// <summary>The file of a picture; null when there is none.</summary>
    public static byte[]? Bytes(SelvaneIconData? icon)
    {
        if (icon is null) return null;
        try
        {
            if (icon.iconData.Length > 0) return Convert.FromBase64String(icon.iconData);
            if (icon.storeLen <= 0) return null;
            reader ??= new(BinPath(), FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, 4096);
            var picture = new byte[icon.storeLen];
            reader.Seek(icon.storeAt, SeekOrigin.Begin);
            return reader.ReadAtLeast(picture, picture.Length, throwOnEndOfStream: false) == picture.Length ? picture : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Warning("[QEL-PERF] icon store read failed", exception);
            return null;
        }
    }

    /// <summary>Whether two icons have the same file.</summary>
    public static bool IsSame(SelvaneIconData icon, SelvaneIconData other) => Bytes(icon).AsSpan().SequenceEqual(Bytes(other));

    public static void CloseReader()
    {
        reader?.Dispose();
        reader = null;
    }

    /// <summary>Deletes a file if that is possible.</summary>
    public static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        CloseReader();
        pictures = null;
        On = true;
        Engine.AtStop(CloseReader);
    }
}
