using System.IO.Compression;
using System.Security.Cryptography;
using Diya.Art;

namespace Qel;

/// <summary>Keeps each map's walk grid in the data folder, so that it is baked only when the map or the game has changed.</summary>
public static class WalkGridShelf
{
    const int SealLength = SHA256.HashSizeInBytes;

    /// <summary>Colliders are put up by code as much as by the map's file.</summary>
    static readonly string builders = $"{typeof(Landscape).Module.ModuleVersionId} {typeof(WalkGridBaker).Module.ModuleVersionId}";

    public static string PathOf(MapDescription map) => Path.Combine(Files.DataFolder, "Maps", $"{map.Scene}.walk");

    /// <summary>The grid that was kept; failing that, one baked now from the colliders of the loaded scene.</summary>
    public static OndaraWalkGrid Fetch(MapDescription map)
    {
        if (Read(map) is { } kept) return kept;
        var grid = WalkGridBaker.Bake(map.Origin, map.Side, map.Places.Values);
        Keep(map, grid);
        return grid;
    }

    /// <summary>On any thread. Null when there is none that still holds.</summary>
    public static OndaraWalkGrid? Read(MapDescription map)
    {
        var grid = WalkGridBaker.Blank(map.Origin, map.Side);
        var seal = new byte[SealLength];
        try
        {
            if (!File.Exists(PathOf(map))) return null;
            using var file = new ZLibStream(File.OpenRead(PathOf(map)), CompressionMode.Decompress);
            file.ReadExactly(seal);
            file.ReadExactly(grid.walkBits);
            file.ReadExactly(grid.heightsQ);
            if (seal.SequenceEqual(Seal(map, grid))) return grid;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            // Whatever is wrong with it, baking mends it.
        }
        Log.Info($"[Path] the kept walk grid of {map.Scene} is outdated or damaged — baking it anew");
        return null;
    }

    static void Keep(MapDescription map, OndaraWalkGrid grid)
    {
        try
        {
            Files.Replace(PathOf(map), stream =>
            {
                using var file = new ZLibStream(stream, CompressionLevel.Fastest, leaveOpen: true);
                file.Write(Seal(map, grid));
                file.Write(grid.walkBits);
                file.Write(grid.heightsQ);
            });
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Path] the walk grid of {map.Scene} cannot be kept", fault);
        }
    }

    /// <summary>Covers what the grid was made from and what it holds.</summary>
    static byte[] Seal(MapDescription map, OndaraWalkGrid grid) =>
        SHA256.HashData([.. System.Text.Encoding.UTF8.GetBytes(builders + map.Source), .. grid.walkBits!, .. grid.heightsQ!]);
}
