/*
 * Builds the pieces that surround the menu's doors and wires their buttons. BuildPanels creates
 * them and must have run before OpenPanels, which repaints them at an opening and hands the live
 * ones the wiring of that opening. The sheets and the list of links also serve as layers: the
 * closing code elsewhere in the class hides them through the same fields.
 */
using Selvane;

namespace Qel;

// What stands around the doors: the player's own board, the clock, the row of tools, and the sheets that these open.
public sealed partial class QelMainMenu
{
    /// <summary>Each takes the place of the address in <see cref="WebLinks"/>.</summary>
    public string facebookUrl = "", discordUrl = "", contactUrl = "";

    /// <summary>Without it no code can be redeemed.</summary>
    public string redeemUrl = GameSite.Home + "/wp-json/qel/v1/redeem";
    public string apiToken = GameSite.HomeToken;

    /// <summary>
    /// Null until BuildPanels has run; only the sheets start as an empty array.
    /// </summary>
    ProfileCard profile = null!;
    CurrencyStrip currencies = null!;
    WorldClock clock = null!;
    EventTicker ticker = null!;
    UnstuckButton unstuck = null!;
    MoreList more = null!;
    MenuSheet[] sheets = [];

    void BuildPanels(Wiring wiring)
    {
        profile = new(Root);
        currencies = new(Root, wiring);
        clock = new(Root);
        ticker = new(Root, wiring, OpenAlmanac);
        unstuck = new(Root, wiring, UnstuckCast.Instance!);
        wiring.Tap(Need<Button>("util_shot"), ScreenshotMode.Open);

        var redeem = new RedeemSheet(this, wiring);
        // CloseLayer hides the first sheet in this array that is shown.
        sheets = [redeem, new NotesSheet(Root, wiring, QelPatchNotes.Instance!), new BatterySheet(Root, wiring, QelAfkLock.Instance!)];
        BuildMore(wiring, redeem);
        // Once, for the dot on their button.
        QelPatchNotes.Instance!.Refresh();
    }

    void BuildMore(Wiring wiring, RedeemSheet redeem)
    {
        // Without the settings asset a fresh WebLinks supplies its defaults, so the list can still
        // be wired.
        var links = Resources.Load<WebLinks>("Settings/WebLinks") ?? new();
        more = new(Root, wiring);
        more.WireLink(wiring, "more_fb", facebookUrl.Length > 0 ? facebookUrl : links.socialURL);
        more.WireLink(wiring, "more_discord", discordUrl.Length > 0 ? discordUrl : links.chatURL);
        more.WireLink(wiring, "more_contact", contactUrl.Length > 0 ? contactUrl : links.supportURL);
        wiring.Tap(Need<Button>("more_redeem"), () =>
        {
            // Left open, the list would be a second layer to go back through after the sheet.
            more.IsOpen = false;
            redeem.Show();
        });
    }

    void OpenPanels(Wiring wiring)
    {
        profile.Paint();
        profile.PaintGround();
        currencies.Opened(wiring);
        clock.Opened(wiring);
        ticker.Opened(wiring);
        unstuck.Opened(wiring);
        foreach (var sheet in sheets) sheet.Paint();
    }

    /// <summary>
    /// An empty id opens the events as a whole, any other id the card of that event.
    /// </summary>
    void OpenAlmanac(string eventId)
    {
        Close();
        if (Door<IAlmanacDoor>.Window is not { } almanac) Say("The Almanac is not installed in this scene.");
        else if (eventId.Length > 0) almanac.OpenCard(eventId);
        else almanac.OpenEvents();
    }
}
