/*
 * Holds one guild as the browser lists it, read from a flat map in which the row's number ends
 * each field's name, as in gName3.
 */
using static Selvane.SelvaneGuild;

namespace Selvane;

/// <summary>A row of the guild browser.</summary>
public sealed class QelGuildListing
{
    public int guildId, level, members, faction;
    /// <summary>The most members it takes; 0 or less for no limit.</summary>
    public int cap;
    public string name = "", emblem = "", blurb = "";
    public bool verified, recruiting;
    public long points;
    /// <summary>Its place among the server's guilds.</summary>
    public int serverRank;

    /// <summary>
    /// With a cap of 50, a guild is full at 50 members and not at 49; the first test keeps a cap of
    /// 0 from making every guild full.
    /// </summary>
    public bool IsFull => cap > 0 && members >= cap;

    /// <summary>
    /// The two flags come as numbers, and only 1 counts as true, so a missing one is false. A
    /// missing faction becomes -1, and a missing level 1.
    /// </summary>
    internal static QelGuildListing Read(Dictionary<string, EncodedValue> map, int row) => new()
    {
        guildId = PropInt(map, $"gId{row}", 0),
        name = PropStr(map, $"gName{row}"),
        level = PropInt(map, $"gLevel{row}", 1),
        members = PropInt(map, $"gMembers{row}", 0),
        cap = PropInt(map, $"gCap{row}", 0),
        emblem = PropStr(map, $"gEmblem{row}"),
        verified = PropInt(map, $"gVerified{row}", 0) == 1,
        recruiting = PropInt(map, $"gRecruiting{row}", 0) == 1,
        blurb = PropStr(map, $"gBlurb{row}"),
        faction = PropInt(map, $"gFaction{row}", -1),
        points = PropLong(map, $"gPoints{row}", 0),
        serverRank = PropInt(map, $"gRank{row}", 0),
    };
}
