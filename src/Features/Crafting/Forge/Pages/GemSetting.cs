using Selvane;
using static Qel.GemSockets;
using static Qel.QelForgeWindow;

namespace Qel;

/// <summary>A socket as a page shows it.</summary>
/// <param name="Number">From 1.</param>
/// <param name="Gem">Null for an open socket, and for a gem that has no definition.</param>
sealed record GemSetting(int Number, Socket Socket, SelvaneInventoryItem? Gem)
{
    public bool IsOpen => Socket.gem < 1;
    public string Caption => $"SOCKET {Number}  ·  {Socket.type.ToUpperInvariant()}";

    public static IEnumerable<GemSetting> All(SelvaneInventoryItem? item) =>
        Sockets(item).Select((socket, at) => new GemSetting(at + 1, socket, socket.gem < 1 ? null : Src.Template(socket.gem)));

    public static string CountWords(SelvaneInventoryItem item) =>
        Sockets(item).Count is > 0 and var all ? $"{Filled(item)} OF {all} SOCKETS SET" : "NO SOCKETS";

    /// <summary>The picker of the item whose gems it is about.</summary>
    public static ForgePage.Offer Gear(string title, AltarPlace place) => new(
        title, Socketable, item => $"{Filled(item)} of {Sockets(item).Count} sockets set", "Nothing in your bag has sockets.",
        place.Oid, place.Lay) { EmptyWorn = "Nothing you wear has sockets." };
}
