using static Qel.QelVendSkinCatalog;

namespace Qel;

/// <summary>The words about a stall's skin, on its page and in the pop-up.</summary>
static class StallSkinWords
{
    public static bool Owned(Skin skin) => skin.free || QelVendState.OwnedSkins.Contains(skin.id);

    public static string Name(Skin skin) => skin.free ? "Classic" : skin.displayName;

    /// <summary>The server's price holds over the catalogue's.</summary>
    public static int TicketsOf(Skin skin) =>
        skin.free ? 0 : QelVendState.TicketsFor(skin.id) is > 0 and var told ? told : Math.Max(1, skin.tickets);

    public static string Price(Skin skin) => TicketsOf(skin) is not 1 and var tickets ? $"{tickets} TICKETS" : "1 TICKET";
}
