namespace Qel;

/// <summary>The dungeons that the game knows of before any server has offered one.</summary>
public static class QelDungeonCatalog
{
    /// <param name="id">The key of the server's definition.</param>
    public sealed record Dungeon(string id, string name);

    public static readonly Dungeon[] All = [new("vuded", "Vuded Dungeon"), new("zivu", "Zivu Dungeon"), new("dragongrave", "Dragon Grave")];
}
