/*
 * Turns the guild commands into calls on SelvaneGuild, nearly all through SendGuildCommand with a
 * command word, an OID or null, and a text or null. Only inviting decides anything: a typed name
 * is sent as it is, while a target must first pass FactionRefusal, which returns the text to show,
 * or null to go ahead.
 */
using System.Globalization;
using Qel;

namespace Selvane;

// The commands of a guild.
public sealed partial class StandardCommands
{
    static void HandleCreateGuild(string name) => SelvaneGuild.Instance!.CreateGuild(name);
    static void HandleGuildQuit(string _) => SelvaneGuild.Instance!.SendGuildCommand("quit", null, null);
    static void HandleGuildDisband(string data) => SelvaneGuild.Instance!.SendGuildCommand("disband", null, data);
    static void HandleGuildChat(string text) => SelvaneGuild.Instance!.SendGuildCommand("chat", null, text);

    /// <summary>Without a name the target is meant.</summary>
    static void HandleInviteToGuild(string name)
    {
        if (name.Length > 0)
        {
            SelvaneGuild.Instance!.SendGuildCommand("invite", null, name);
            return;
        }
        var target = ClientAPI.GetTargetOid();
        // An OID below 1 counts as no target; that and the player's own end the command without a
        // message.
        if (target < 1 || target == ClientAPI.GetPlayerOid()) return;
        if (FactionRefusal(target) is { } refusal) ClientAPI.Write(refusal);
        else SelvaneGuild.Instance?.SendGuildCommand("invite", OID.fromLong(target), null);
    }

    /// <summary>Null for somebody of the player's own faction.</summary>
    static string? FactionRefusal(long oid)
    {
        if (ClientAPI.GetObjectNode(oid) is not { } other) return "Cannot invite: target not in range.";
        if (QelSafeClient.Player is not { } player) return "Cannot invite: local player not ready.";
        if (!other.PropertyExists("faction") || !player.PropertyExists("faction")) return "Cannot invite: faction info unavailable.";
        try
        {
            return FactionOf(other) == FactionOf(player) ? null : "Cannot invite: players from other factions cannot join your guild.";
        }
        catch (Exception failure) when (failure is FormatException or InvalidCastException or OverflowException)
        {
            Log.Warning($"The faction of {other.Name} cannot be read", failure);
            return "Cannot invite: faction check failed.";
        }
    }

    /// <summary>
    /// Convert takes numbers and numeric text alike, so 2 and "2" are the same faction. What it
    /// cannot turn into an int throws, and FactionRefusal makes a refusal of that.
    /// </summary>
    static int FactionOf(SelvaneObjectNode node) => Convert.ToInt32(node.GetProperty("faction").Boxed, CultureInfo.InvariantCulture);
}
