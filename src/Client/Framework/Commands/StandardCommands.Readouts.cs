/*
 * Answers commands by writing client-side state into the chat, and sends no request of its own.
 * Numbers are formatted with the invariant culture, so decimals have a point in every language. A
 * readout whose source is not there yet ends silently.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

// The commands that write what the client knows into the chat.
public sealed partial class StandardCommands
{
    /// <summary>
    /// The target comes first and the player stands in without one, so the same command reads a
    /// different node as the selection changes.
    /// </summary>
    static SelvaneObjectNode? Subject => QelSafeClient.Target ?? QelSafeClient.Player;

    static void HandleLoc(string _)
    {
        SelvaneLogger.LogDebugMessage("Got loc command");
        if (Subject?.Position is not { } at) return;
        ClientAPI.Write(Invariant($"{Translations.Say("Target Position")}: ({at.X:F2}, {at.Y:F2}, {at.Z:F2})"));
    }

    static void HandleOrient(string _)
    {
        SelvaneLogger.LogDebugMessage("Got orient command");
        if (QelSafeClient.Player?.Orientation is not { } turn) return;
        ClientAPI.Write(Invariant($"{Translations.Say("Player Position")}: ({turn.X:F5}, {turn.Y:F5}, {turn.Z:F5}, {turn.W:F5})"));
    }

    /// <summary>
    /// Every name contains the empty text, so this filter lets all properties through.
    /// </summary>
    static void HandleProperties(string _) =>
        WriteProperties($"{Translations.Say("with num Properties")}: {Subject?.Properties.Count}", containing: "");

    static void HandleProperty(string part) => WriteProperties($"{Translations.Say("matching")}: {part}", containing: part);

    static void WriteProperties(string which, string containing)
    {
        // Both property commands come through here, so this one check limits them to admins. The
        // match is case-sensitive: "Level" finds "adminLevel", "level" does not.
        if (!IsAdmin || Subject is not { } node) return;
        ClientAPI.Write($"{Translations.Say("Properties for")}: {node.Name} {which}");
        foreach (var name in node.PropertyNames.Where(name => name.Contains(containing, StringComparison.Ordinal)))
            ClientAPI.Write(Invariant($"{name}: {node.GetProperty(name).Boxed}"));
    }

    static void HandleShowCurrency(string _)
    {
        if (Inventory.Instance is not { } inventory) return;
        var lines = inventory.Currencies.Select(held => $"{held.Value.current} {inventory.GetCurrencyName(held.Key)}\n");
        ClientAPI.Write($"Currencies:\n{string.Concat(lines)}");
    }
}
