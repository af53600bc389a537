/*
 * Sends the entered name as the guild's invite command. Send returns true at once, without waiting
 * for an answer.
 */
using Qel;

namespace Selvane;

/// <summary>Invites a player by name.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGuildAddPlayerPanel() : UISelvaneGuildWords("framework/guild-invite", Opens, "guild-name-input", "create-button")
{
    public const string Opens = "GUILD_ADD_PLAYER";

    protected override bool Send(string text)
    {
        Guild.Command("invite", data: text);
        return true;
    }
}
