namespace Qel;

// Why the halls say no.
public static partial class QelDungeonClient
{
    /// <param name="names">Of other players, mostly: show the sentence as plain text.</param>
    public static string ReasonText(string? reason, string? names) => reason switch
    {
        null or "Ok" => "",
        "NoAnswer" => "The halls did not answer. Nothing was spent; try again.",
        "Failed" => "The descent could not be opened. Nothing was spent.",
        "Full" => "Every copy of the halls is taken right now. Try again in a moment.",
        "Disabled" => "The dungeon gates are closed on this server for now.",
        "Unknown" => "That hall is not known to the Wayfarer.",
        "Mode" => "This place has no gate to open; travel there through the Atlas.",
        "Locked" => "The Game Masters are testing these halls. They open soon.",
        "Denied" => "Only a Game Master may do that.",
        "Far" => "Stand at the portal first.",
        "NotLeader" => "Only the party leader can lead the descent.",
        "NotInRun" => "You are not inside a run.",
        "NotReady" => $"Not ready yet: {names}.",
        "Level" => $"Outside the level band: {names}.",
        "Busy" => $"Already inside a run: {names}.",
        "Offline" => $"Not online: {names}.",
        "Roster" when names is ['m', 'i', 'n', .. var least] => $"Bring a party of at least {least.Trim()}. A Game Master may descend alone.",
        "Roster" => "The party is too large for this hall.",
        "GodWar" when string.IsNullOrEmpty(names) => "No one descends from a battlefield. Return to Zurorud first.",
        "GodWar" => $"Still on a battlefield: {names}. Return to Zurorud first.",
        "NoGuild" => "You belong to no ashram. Only a house may open these halls.",
        "NotGuild" when string.IsNullOrEmpty(names) => "Every seat must belong to your ashram.",
        "NotGuild" => $"Not of your ashram: {names}.",
        "Rank" => "Your rank may not open the halls. Ask the Maharaja or a Raja.",
        "Closed" => "The gates are shut. They open at the weekend.",
        "Cleared" => "The house has already cleared the halls this week.",
        "NoAttempts" => "The house has spent its runs for this week.",
        _ => reason,
    };
}
