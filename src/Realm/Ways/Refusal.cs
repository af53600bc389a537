namespace Realm;

/// <summary>Ends a request or a command with a system line for the player. Nobody is at fault, so nothing is noted.</summary>
public sealed class Refusal(string line) : Exception(line);

/// <summary>
/// Ends a request of a feature that has a reply of its own for saying no: a code for the client, and a sentence for the player.
/// </summary>
public sealed class CodedRefusal(string subtype, string code, string sentence) : Exception(sentence)
{
    public void TellTo(Player player) => player.Tell(subtype, new() { ["code"] = code, ["text"] = Message });
}
