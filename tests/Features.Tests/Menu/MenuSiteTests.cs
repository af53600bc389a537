/*
 * Checks the patch notes and the redeem sheet against a web site inside the realm whose answers
 * can be delayed, garbled or made to fail. Notes are also kept in a file at CachePath: the tests
 * write or reuse that copy, let the game read it, and then see whether trouble with the site
 * changes what is shown. Codes are typed into the sheet and sent, and the answer is read from the
 * sheet, the chat or the mailbox. The site's troubles must be set before the step that asks it.
 */
using System.Net;
using Qel;
using static Qel.QelPatchNotes;

namespace Tests.Menu;

/// <summary>What the menu has from the web site: notes and codes.</summary>
public class MenuSiteTests
{
    static Realm.WebSite Site => GameServers.OwnRealm!.Site;
    static QelPatchNotes Notes => QelPatchNotes.Instance!;

    /// <summary>
    /// The first half fills the copy and marks the notes as read; the second half starts the game
    /// anew with a failing site, so all it shows must come from what was kept.
    /// </summary>
    [Fact]
    public void Notes_that_were_read_once_are_there_without_the_site_and_no_longer_new() => Visit.AcrossARestart(async visit =>
    {
        await visit.OpenMenu();
        await visit.Game.Until(() => visit.Menu.Need("util_notes_new").IsShown);
        await visit.ClickInMenu("util_notes", "notes_v_1");
        // The release has 22 entries and the sheet has room for 20 of them beside the last row,
        // which leaves 2 to be counted there.
        Assert.Equal(("4 December 2026", "and 2 more in this release"), (visit.MenuText("notes_date"), visit.MenuText("notes_t_21")));
    }, async visit =>
    {
        Site.Troubles.FailsWith = HttpStatusCode.BadGateway;
        await visit.OpenMenu();
        await visit.Game.Until(() => Notes.Now == State.Stale);
        Assert.False(Notes.HasUnread);
        await visit.ClickInMenu("util_notes");
        Assert.Equal("Version 1.0.0", visit.MenuText("notes_title"));
        Assert.EndsWith("Could not reach the server.", visit.MenuText("notes_state"));
    });

    /// <summary>
    /// A copy that breaks off, is null or lists only a null release counts as no copy. One release
    /// without version and entries is enough to be kept, but a time of fetching that is no date
    /// makes it stale.
    /// </summary>
    [Theory]
    [InlineData("""{"releases":[{"version":"1""", State.Empty)]
    [InlineData("null", State.Empty)]
    [InlineData("""{"releases":[null]}""", State.Empty)]
    [InlineData("""{"releases":[null,{"version":null,"entries":null}],"fetchedAt":"some day"}""", State.Stale)]
    public void A_broken_copy_and_a_garbled_site_leave_a_sheet_that_can_be_read(string copy, State state) => Visit.ToTheWorld(async visit =>
    {
        File.WriteAllText(CachePath, copy);
        // The change of character makes the game read the notes afresh, so the copy written above
        // is taken up.
        await visit.ChangeCharacter("Bela");
        Assert.Equal(state, Notes.Now);

        Site.Troubles.Garbled = true;
        await visit.OpenMenu();
        await visit.ClickInMenu("util_notes");
        await visit.Game.Until(() => Notes.LastError is not null);
        // A garbled answer is noted in LastError but must not replace the state that the copy
        // gave, and the empty page appears only where there is nothing to show.
        Assert.Equal((state, state == State.Empty), (Notes.Now, visit.Menu.Need("notes_empty").IsShown));
    });

    [Fact]
    public void Endless_notes_fill_one_page_and_a_silent_site_does_not_take_them_away() => Visit.ToTheWorld(async visit =>
    {
        var endless = new string('w', 10_000);
        var release = new Release { version = endless, date = endless, lede = endless };
        // The first entry is overlong and the others carry a tag that is never closed, so both the
        // length and the markup of foreign text are tried.
        release.entries.AddRange(Enumerable.Range(0, 10_000).Select(row => new Entry { text = row == 0 ? endless : "<b>row" }));
        File.WriteAllText(CachePath, Json.Write(new Feed { releases = [release], fetchedAt = $"{Clock.Now:o}" }));
        await visit.ChangeCharacter("Bela");
        Assert.Equal(State.Live, Notes.Now);

        // The site would answer after a minute but the notes wait one second, so the request runs
        // out. Fresh notes then become stale and stay readable.
        Site.Troubles.Delay = TimeSpan.FromMinutes(1);
        Notes.timeoutSeconds = 1;
        await visit.OpenMenu();
        await visit.ClickInMenu("util_notes");
        await visit.Game.Until(() => Notes.Now == State.Stale);
        // One heading and 20 entries take rows 0 to 20, so row 21 tells the rest: 10,000 less 20
        // is 9,980.
        Assert.Equal("and 9980 more in this release", visit.MenuText("notes_t_21"));
        await visit.ClickInMenu("notes_x");
        Assert.False(visit.Menu.Need("notes_scrim").Displayed);
    });

    [Fact]
    public void A_code_brings_one_letter_and_each_refusal_says_why() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tab_more", "more_redeem");
        // Nothing is left of this input once spaces and signs are dropped, so it is refused as an
        // empty code. In the next one the same cleaning and a change to capitals leave WELCOME-1.
        Assert.Equal("Enter a code first.", await visit.Redeem(" ! "));
        Assert.StartsWith("Code redeemed.", await visit.Redeem("wel come-1!"));
        // As somebody does who presses twice.
        await visit.Game.Press(Key.Return);
        Assert.StartsWith("Code redeemed.", visit.MenuText("rdm_txt"));
        Assert.StartsWith("You have already", await visit.Redeem("WELCOME-1"));
        Assert.Equal("This code has expired.", await visit.Redeem("MONSOON-25"));
        Assert.Contains("fully claimed", await visit.Redeem("FOUNDERS"));
        Assert.Contains("not for your account", await visit.Redeem("FOR-THE-KEEPER"));

        Selvane.Mailing.Instance!.RequestMailList();
        await visit.Answered();
        // The code was sent more than once, but only the accepted one may have brought a letter.
        Assert.Equal("Your code WELCOME-1", Assert.Single(Selvane.Mailing.Instance.MailList).subject);
    });

    [Fact]
    public void A_code_under_way_is_not_sent_again_from_a_sheet_opened_anew() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tab_more", "more_redeem");
        await visit.Game.Type("WELCOME-1");
        // Within one frame, in which no answer can come.
        foreach (var name in (string[])["rdm_go", "rdm_x", "more_redeem", "rdm_go"]) visit.Menu.Need(name).Send(new Submit());
        // The sheet opened anew still shows the request under way, and the second submit was
        // ignored for it. The count of requests at the end proves that only one reached the site.
        Assert.Equal("CHECKING", visit.MenuText("rdm_go"));
        await visit.Game.Until(() => visit.MenuText("rdm_go") == "REDEEM");
        Assert.Single(Site.Asked, asked => asked.EndsWith("/redeem"));
    });

    [Fact]
    public void Whoever_closes_the_menu_before_a_code_is_answered_reads_the_answer_in_the_chat() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tab_more", "more_redeem");
        await visit.Game.Type("MONSOON-25");
        // The delay holds the answer back until the menu has closed, so there is no sheet left to
        // show it and the chat must.
        Site.Troubles.Delay = TimeSpan.FromSeconds(1);
        visit.Menu.Need("rdm_go").Send(new Submit());
        QelMainMenu.Close();
        await visit.Game.Until(() => visit.ChatLines.Any(static line => line.Contains("This code has expired.")));
    });
}
