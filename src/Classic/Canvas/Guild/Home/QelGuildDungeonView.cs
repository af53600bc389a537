/*
 * Shows the weekly guild expedition and lets those with the right choose members and launch it.
 * Fill repaints state, lineup and button from Guild.Dungeon, while OnFrame renews only the clocks.
 * The picks, the launch request and the hindered names belong to Home, so they do not depend on
 * this page being in view. Home also takes the answer to a launch and then fills the page again.
 */
using Qel;

namespace Selvane;

/// <summary>The week's expedition: whom the ashram faces, and who goes.</summary>
public sealed class QelGuildDungeonView : GuildPage
{
    public CanvasLabel statusLabel = null!, weeklyLabel = null!, elapsedLabel = null!, difficultyLabel = null!, swiftLabel = null!;
    public Colour swiftColor = new(1, 1, 0), notYetColor = new(0.5f, 0.5f, 0.5f);
    public CanvasPicture artwork = null!;
    public CanvasLabel lineupTitle = null!, lineupCount = null!, lineupNote = null!;
    public SceneObject rosterContent = null!, nobody = null!;
    public CanvasGuildSeat seatTemplate = null!;
    public CanvasButton launchButton = null!;
    public CanvasLabel launchText = null!;

    readonly List<CanvasGuildSeat> seats = [];

    protected override string[] News => [QelGuildNet.DungeonTold, EVENTS.GUILD_UPDATE];

    static QelDungeonState Dungeon => Guild.Dungeon;
    /// <summary>
    /// Valid is tested first, so a state that has not arrived never counts as a run.
    /// </summary>
    static bool IsUnderWay => Dungeon.valid && GuildExpedition.IsUnderWay(Dungeon);
    static bool CanEdit => GuildExpedition.IsOpen(Dungeon) && GuildExpedition.CanLaunch;

    protected override void Ask() => Guild.RequestDungeon();

    public override void Fill()
    {
        var dungeon = Dungeon;
        // Goes first, because the lineup and the launch button below are drawn from the picks it
        // leaves.
        Home.Lineup.DropAbsent();
        // The first case that fits is told: missing data goes before everything, and used-up
        // attempts are told only if none of the three named states applies.
        statusLabel.Text = !dungeon.valid ? "EXPEDITION PREVIEW  ·  UNLOCKS AT EXAM IV"
            : dungeon.state == "LOCKED" ? "UNLOCKS AT EXAM IV"
            : dungeon.state == "RUNNING" ? "EXPEDITION IN PROGRESS"
            : dungeon.state == "CLEARED" ? "DUNGEON CLEARED"
            : dungeon.weeklyUsed ? "WEEKLY ATTEMPTS COMPLETE"
            : "MATCHUP READY";
        difficultyLabel.Plain = $"{dungeon.difficulty}  ·  8–16 GUILD MEMBERS";
        swiftLabel.Colour = dungeon is { valid: true, hardUnlocked: true } ? swiftColor : notYetColor;
        ShowLineup();
        ShowWayIn();
        ShowClocks();
    }

    public void TogglePick(long oid)
    {
        Home.Lineup.Toggle(oid);
        Fill();
    }

    public void ConfirmLaunch()
    {
        // A copy, so that the request sends the very members that the question counted, even if
        // the lineup changes while it is open.
        long[] picked = [.. Home.Lineup.Picked];
        // Still repeats the launch button's conditions except for the size of the lineup, which
        // the copy above has fixed.
        new Question
        {
            Title = "LAUNCH GUILD DUNGEON", Verb = "LAUNCH EXPEDITION",
            Message = $"Send {picked.Length} selected members into the weekly dungeon? "
                + "The server will validate eligibility and the remaining guild attempt.",
            Still = () => CanEdit && !Home.Launch.IsBusy,
            Yes = () =>
            {
                Home.Launch.Begin((net, uuid) => net.LaunchDungeon(uuid, picked));
                // Fills the page again, so that the button shows the launch as being confirmed.
                Home.Refresh();
            },
        }.Put(Home);
    }

    /// <summary>
    /// Takes the first image of the set. A missing asset or an empty set gives no picture.
    /// </summary>
    protected override void OnStarted() =>
        artwork.Picture = Resources.Load<QelLoaderArt>(QelLoaderArt.Folder + "ashram") is { images: [var first, ..] } ? first : Picture.None;

    protected override void OnFrame()
    {
        // The clocks move without any news from the server, so they cannot wait for Fill.
        if (Home.IsOpen) ShowClocks();
    }

    void ShowClocks()
    {
        weeklyLabel.Text = Dungeon.valid ? GuildExpedition.WeeklyText(Dungeon) : "";
        elapsedLabel.Text =
            !Dungeon.valid ? "Live roster and schedule arrive with the guild server update."
            : IsUnderWay ? GuildExpedition.RunText(Dungeon)
            : Dungeon.state == "LOCKED" ? "Pass Exam IV to challenge the guild dungeon."
            : "";
    }

    void ShowLineup()
    {
        // Read once, so that seats, counts and texts all follow the same case: a run, a lineup to
        // edit, or a mere preview.
        var (runs, edits) = (IsUnderWay, CanEdit);
        var members = runs ? [] : Home.Lineup.Sorted();
        seats.Fit(rosterContent, seatTemplate, runs ? Dungeon.inOids.Count : members.Length);
        if (runs)
        {
            // Somebody on the expedition may not be found among the members, and then gets a
            // general name and level 0. The place starts at 0, which the seat shows as 01.
            foreach (var (place, (seat, oid)) in seats.Zip(Dungeon.inOids).Index())
                seat.Show(oid, Guild.Member(oid)?.name ?? "Guild Member", Guild.Member(oid)?.level ?? 0, place, isHindered: false, canPick: false);
        }
        else
        {
            foreach (var (seat, member) in seats.Zip(members))
            {
                var oid = member.oid.ToLong();
                // Hindered members are matched by name, because the answer to a launch carries
                // names and no ids.
                seat.Show(oid, member.name, member.level, Home.Lineup.PlaceOf(oid), Home.Hindered.Contains(member.name), edits);
            }
        }
        nobody.Active = !runs && members.Length == 0;
        // With 9 members listed and 4 picked, somebody who can edit sees 4 and somebody who only
        // looks on sees 9.
        var shown = runs ? Dungeon.inOids.Count : edits ? Home.Lineup.Picked.Count : members.Length;
        lineupCount.Text = $"{shown} / {GuildLineup.Most}";
        lineupTitle.Text = runs ? "ASHRAM EXPEDITION" : edits ? "BUILD YOUR LINEUP" : "ONLINE GUILD ROSTER";
        lineupNote.Text = runs ? "The guild stands together against the dungeon."
            : edits ? "Select up to sixteen online members. Selection order is not a party assignment."
            : GuildExpedition.CanLaunch ? ""
            : "Roster preview · you do not have permission to start the Weekly Guild Dungeon.";
    }

    void ShowWayIn()
    {
        var lineup = Home.Lineup;
        // Shown to everybody while the expedition is open. Those who may not launch find it
        // disabled, with the reason in its text.
        launchButton.Object.Active = GuildExpedition.IsOpen(Dungeon);
        launchButton.Interactable = CanEdit && !Home.Launch.IsBusy && lineup.IsEnough;
        // The missing right comes first, so a member without it is never told to select more
        // people.
        launchText.Text = !GuildExpedition.CanLaunch ? "NO LAUNCH PERMISSION FOR YOUR RANK"
            : Home.Launch.IsBusy ? "CONFIRMING EXPEDITION…"
            : !lineup.IsEnough ? $"Select at least {GuildLineup.Least} guild members."
            : $"REVIEW MATCHUP  ·  {lineup.Picked.Count}/{GuildLineup.Most}";
    }
}
