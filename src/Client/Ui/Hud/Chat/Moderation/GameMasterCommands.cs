/*
 * Runs the line typed after "/qel": Run splits off the first word, picks a case by it regardless
 * of capitals, and hands the rest to that case as its argument. Most cases open a notice or panel
 * directly with sample values where none are given, while "go" passes a travel command on to
 * ChatCommands. Answers and usage go through Tell, which escapes them for the log.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The command "/qel": previews of the game's notices, which nobody else sees, and a short way to travel.</summary>
static class GameMasterCommands
{
    const string Usage = "/qel levelup | admin <text> | received <templateId> [count] | confirm [seconds] | go <island_name>"
        + " | board <text> | compose | prana [metres]";

    public static void Run(string line)
    {
        var (word, rest) = ChatCommands.SplitWord(line);
        switch (word.ToLowerInvariant())
        {
            case "levelup":
                var own = QelSafeClient.Stat(QelSafeClient.Player, "level");
                // Without a number the player's own level is shown, but at least 2: level 1
                // previews 2, and "levelup 30" previews 30.
                QelOverlay.LevelUp(int.TryParse(rest, out var level) ? level : Math.Max(2, own));
                break;
            case "admin":
                QelOverlay.Admin(Or("Preview of the admin crawl."));
                break;
            case "received":
                Received(rest.Split(' '));
                break;
            case "confirm":
                QelOverlay.Confirm("Preview of the confirmation panel.", Answered, Number(otherwise: 0));
                break;
            case "go":
                Go(rest);
                break;
            case "board":
                var sender = QelSafeClient.Player?.Name ?? "GM";
                // Raised as an event in this client instead of being dispatched as a chat command,
                // with "GM" as sender while there is no player.
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SAY, Or("Preview of the Electronic Bulletin Board."), sender, "-7");
                break;
            case "compose":
                QelBoardComposer.OpenPreview();
                break;
            case "prana":
                QelPranaTrail.Preview(Number(otherwise: 8));
                break;
            default:
                Tell(Usage);
                break;
        }

        // Both helpers read the rest of the line from the enclosing method, so a case names only
        // its fallback.
        string Or(string sample) => rest.Length > 0 ? rest : sample;

        // The invariant culture reads "1.5" alike under every system language. "NaN" and
        // "Infinity" can parse too, so the finite test sends them to the fallback.
        float Number(float otherwise) =>
            float.TryParse(rest, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : otherwise;
    }

    static void Answered(bool accepted) => Tell(accepted ? "Preview: accepted." : "Preview: declined.");

    static void Received(string[] words)
    {
        // Splitting an empty rest still yields one empty word, so the first index exists and plain
        // "/qel received" ends in the usage line. "received 12" shows a count of 1, "received 12
        // 3" one of 3.
        if (!int.TryParse(words[0], out var template) || template < 1) Tell("/qel received <templateId> [count]");
        else QelOverlay.Received(template, words.ElementAtOrDefault(1).AsInt() ?? 1);
    }

    static void Go(string island)
    {
        if (island.Length == 0)
        {
            Tell("/qel go <island_name>   e.g. /qel go Qel_Shambala  (the instance must exist on the server)");
            return;
        }
        // Told beforehand, because no outcome is awaited here and a failed journey would otherwise
        // pass in silence.
        Tell($"Travelling to {island} — if nothing happens the server has no loaded instance by that name.");
        ChatCommands.Dispatch($"/ci {island}");
    }

    // The log strips markup from system lines, and would take "<text>" for some.
    static void Tell(string line) => ClientAPI.Write(ChatText.Escape(line));
}
