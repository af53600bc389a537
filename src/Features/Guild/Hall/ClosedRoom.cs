/*
 * Stands in for a part of the guild hall that cannot be used yet: a title, a few lines, a picture
 * and a bar without buttons. The three factories hold the whole text, and Paint puts it into a
 * page whose elements they share by name. Nothing is asked of a server.
 */
namespace Qel;

/// <summary>A room that opens another day.</summary>
sealed class ClosedRoom : IGuildRoom
{
    readonly NamedParts parts;

    /// <summary>
    /// Private, so a room comes from one of the factories below, which fill in the required texts.
    /// </summary>
    ClosedRoom(Element page) => parts = new(page);

    required public string Title { get; init; }
    required public string Line { get; init; }
    /// <summary>The ground behind the words.</summary>
    required public string Art { get; init; }
    /// <summary>The same in short, for the bar below.</summary>
    required public string Brief { get; init; }
    /// <summary>
    /// The workshop and the stores keep this default and the one for Pip; the war replaces both.
    /// </summary>
    public string Status { get; init; } = "COMING SOON";
    public string Pip { get; init; } = "COMING SOON";
    /// <summary>The war has no lock, but its four facts.</summary>
    public bool IsWar { get; init; }

    public static ClosedRoom Workshop(Element page) => new(page)
    {
        Title = "THE WORKSHOP", Art = "forge", Brief = "The forge is being raised.",
        Line = "The forge of the house is being raised. Guild recipes arrive with an upcoming update.",
    };

    public static ClosedRoom Stores(Element page) => new(page)
    {
        Title = "THE STORES", Art = "zurorud", Brief = "The stores are being stocked.",
        Line = "The house stores are being stocked. Guild wares arrive with an upcoming update.",
    };

    public static ClosedRoom War(Element page) => new(page)
    {
        Title = "FORTRESS WAR", Art = "arena-durga", Brief = "Ashram against ashram, for the fortress at Durga.",
        Line = "Ashram against ashram, for the fortress at Durga. One arena, every house that signs, "
            + "and a fortress that belongs to whoever holds it when the horn goes.",
        Status = "NOT OPEN YET", Pip = "NEXT UPDATE", IsWar = true,
    };

    public RoomSign Paint()
    {
        parts.Set("gl_soont", Title);
        parts.Set("gl_soons", Line);
        parts.Set("gl_soonpip", Pip);
        // The page is laid out for either kind, so both parts are set: the lock gives way to the
        // war's facts.
        parts.Show("gl_soonlock", !IsWar);
        parts.Show("gl_war", IsWar);
        QelWindowGround.Paint(parts["gl_soonart"], Art);
        return new(Status);
    }

    public RoomBar Bar() => new(Status, Brief, []);
}
