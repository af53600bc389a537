namespace Realm;

/// <summary>
/// Ends a request or a command, and the player reads why: a command's in the chat, a request's as a <see cref="Denial"/>.
/// Nobody is at fault, so nothing is noted.
/// </summary>
public sealed class Refusal(string line) : Exception(line);

/// <summary>
/// Ends a request of a feature that has a reply of its own for saying no: a code for the client, and a sentence for the player.
/// </summary>
public class CodedRefusal(string subtype, string code, string sentence) : Exception(sentence)
{
    public virtual void TellTo(Player player) => player.Tell(subtype, new() { ["code"] = code, ["text"] = Message });
}

/// <summary>Ends a request with an error that the player sees at once, in the middle of the screen.</summary>
public sealed class Denial(string sentence) : CodedRefusal(ErrorMessage, "", sentence)
{
    const string ErrorMessage = "error_message";

    public override void TellTo(Player player) => player.Tell(ErrorMessage, new() { ["ErrorText"] = Message });
}
