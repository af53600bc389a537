using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>
/// Guild requests that begin with a uuid of their own. A client that hears no answer sends the same again, so each is acted on once and its
/// answer is kept for the second time.
/// </summary>
sealed class TrackedRequests(Ledger ledger, string reply)
{
    const int MostKept = 32;
    static readonly int[] lengthsOfAUuid = [32, 36];

    readonly ConditionalWeakTable<Player, List<Properties>> kept = [];

    public static Properties Reject(string key) => new() { ["outcome"] = "REJECTED", ["rejectKey"] = key };

    /// <summary>True when it was acted on now, and not refused.</summary>
    /// <param name="act">Gets the fields behind the uuid, and gives the answer.</param>
    public bool Answer(Player player, Properties request, Func<string[], Properties> act)
    {
        var fields = (request.Find<string>("data") ?? "").Split('|');
        if (!lengthsOfAUuid.Contains(fields[0].Length)) throw new Refusal("That request has no number of its own.");
        var answers = kept.GetOrCreateValue(player);
        if (answers.Find(answer => answer["uuid"] is string uuid && uuid == fields[0]) is { } known)
        {
            // What went with the lost answer is lost too.
            ledger.Show(player);
            player.Tell(reply, known);
            return false;
        }
        var answer = new Properties(act(fields[1..])) { ["uuid"] = fields[0] };
        answers.Add(answer);
        if (answers.Count > MostKept) answers.RemoveAt(0);
        player.Tell(reply, answer);
        return answer["outcome"] is not "REJECTED";
    }
}
