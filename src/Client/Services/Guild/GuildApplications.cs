/*
 * Reads applications to guilds, the player's own and those made to the player's guild, from a flat
 * map in which the row's number ends each field's name. Both kinds use names such as appId and
 * appCreated, so a map must be read with the class that fits its list.
 */
using static Selvane.SelvaneGuild;

namespace Selvane;

/// <summary>An application that the player has made.</summary>
public sealed class QelMyApplication
{
    /// <summary>
    /// The place in this list is the server's number for the status, so the order must not change.
    /// </summary>
    static readonly string[] statusTexts = ["Pending", "Accepted", "Declined", "Withdrawn", "Expired"];

    public int id, guildId, status;
    public string guildName = "";
    /// <summary>A time, in the server's words.</summary>
    public string created = "";

    /// <summary>
    /// Status 2 gives "Declined"; a number outside the list, such as 5 or -1, gives the dash and
    /// does not throw.
    /// </summary>
    public string StatusText => statusTexts.ElementAtOrDefault(status) ?? "—";

    /// <summary>
    /// A row without appStatus gets 0 and so reads as "Pending".
    /// </summary>
    internal static QelMyApplication Read(Dictionary<string, EncodedValue> map, int row) => new()
    {
        id = PropInt(map, $"appId{row}", 0),
        guildId = PropInt(map, $"appGuildId{row}", 0),
        guildName = PropStr(map, $"appGuildName{row}"),
        status = PropInt(map, $"appStatus{row}", 0),
        created = PropStr(map, $"appCreated{row}"),
    };
}

/// <summary>An application to the player's guild.</summary>
public sealed class QelGuildApplication
{
    public int id, level;
    public long applicantOid;
    public string name = "", race = "", aclass = "", message = "";
    /// <summary>A time, in the server's words.</summary>
    public string created = "";

    internal static QelGuildApplication Read(Dictionary<string, EncodedValue> map, int row) => new()
    {
        id = PropInt(map, $"appId{row}", 0),
        applicantOid = PropLong(map, $"appOid{row}", 0),
        name = PropStr(map, $"appName{row}"),
        level = PropInt(map, $"appLevel{row}", 1),
        race = PropStr(map, $"appRace{row}"),
        aclass = PropStr(map, $"appClass{row}"),
        message = PropStr(map, $"appMsg{row}"),
        created = PropStr(map, $"appCreated{row}"),
    };
}
