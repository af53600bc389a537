/*
 * Edits the guild's message of the day. Show puts the present message in the field before the
 * window opens, and Send passes the text on as a command.
 */
using Qel;

namespace Selvane;

/// <summary>Writes the guild's message of the day.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGuildEditMotdPanel() : UISelvaneGuildWords("framework/guild-notice", Opens, "guild-motd-field", "save-button")
{
    public const string Opens = "GUILD_EDIT_MOTD";

    public override void Show()
    {
        Text.SetSilently(Guild.Motd);
        base.Show();
    }

    protected override bool Send(string text)
    {
        Guild.Command("setmotd", data: text);
        return true;
    }
}
