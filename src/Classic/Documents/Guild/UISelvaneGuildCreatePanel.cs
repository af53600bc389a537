/*
 * Takes a name and founds a guild through a paid request. Show asks for the guild list, whose
 * update fills in the fee, and a guild update closes the window once the player is in a guild.
 */
using Qel;

namespace Selvane;

/// <summary>Founds a guild.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGuildCreatePanel() : UISelvaneGuildWords("framework/guild-create", Opens, "guild-name-input", "create-button")
{
    public const string Opens = "GUILD_CREATE";

    /// <summary>The fee comes with the list of guilds.</summary>
    public override void Show()
    {
        base.Show();
        Guild.RequestList();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        Wiring.Event("GUILD_LIST_UPDATE", () => Need<Label>("fee").Text = Guild.FoundingFee);
        Wiring.Event(EVENTS.GUILD_UPDATE, () =>
        {
            if (IsVisible && Guild.InGuild) Hide();
        });
        return true;
    }

    protected override bool Send(string text)
    {
        // If the request did not go, the name stays in the field for another try.
        if (!PaidRequests.Went(() => Guild.Create(text))) return false;
        Text.SetSilently("");
        return true;
    }
}
