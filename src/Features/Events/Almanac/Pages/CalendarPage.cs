/*
 * Stages a calendar entry or a live event on the shared AlmanacStage. StageAlmanac and StageWire
 * are the ways in: each sets title and dates, then adds a section and its cards. A map event has
 * its steps listed twice, as explanation and as tasks, with the rewards as wells from EventWells.
 * The press action is passed on to the tasks of a map event; the foot of the page gets only its
 * label here.
 */
using Selvane;
using static Qel.AlmanacTexts;
using static Qel.KitElements;

namespace Qel;

/// <summary>
/// The page of something that the server has opened: an entry of the game's own calendar, or an event that it has never heard of.
/// </summary>
/// <param name="press">What the button at the foot of the page does.</param>
sealed class CalendarPage(AlmanacStage stage, EventWells wells, Action press)
{
    public void StageAlmanac(QelAlmanac.Entry entry)
    {
        stage.SetTitle(entry.name, entry.IsEvent ? entry.hook : entry.line);
        // The function keeps the entry and works the line out at each call, so a changed status
        // shows without staging the page again.
        stage.SetDates(() => EntryLine(entry));
        if (entry.IsEvent) StageMapEvent(entry);
        else StageFestival(entry);
    }

    static string EntryLine(QelAlmanac.Entry entry)
    {
        // The chip is the state in words; the count may be empty, and is then left out together
        // with its separator. A map event ignores it and shows its daily hours.
        var (chip, count) = Status(entry);
        if (entry.IsEvent) return "EVERY DAY " + entry.Hours + Between + chip;
        return count.Length > 0 ? count + Between + chip : chip;
    }

    void StageMapEvent(QelAlmanac.Entry entry)
    {
        // Index counts from 0, the steps on the page from 1.
        foreach (var (at, step) in entry.steps.Index()) stage.AddStep(at + 1, step.icon, step.text);
        stage.Section("CURRENT TASKS");
        var pays = entry.rewards.Select(reward => wells.Well(Paid(reward), EventWells.EventReward));
        stage.AddTasks(entry.steps.Select(static step => step.text), pays, press);
        stage.SetGo("OPEN THE ATLAS");
    }

    /// <summary>
    /// The calendar has one id and a flag, the feed two fields. With IsItem the id lands in item
    /// and cur is 0, otherwise the reverse; an amount of 0 becomes 1.
    /// </summary>
    static QelEventFeed.Reward Paid(QelAlmanac.Reward reward) => new()
    {
        item = reward.IsItem ? reward.id : 0,
        cur = reward.IsItem ? 0 : reward.id,
        count = Math.Max(1, reward.amount),
        label = reward.label,
    };

    void StageFestival(QelAlmanac.Entry entry)
    {
        stage.Section("THE FESTIVAL");
        // A festival without a date must not read feast, so it gets a general line.
        var line = entry.Dateless ? "Opens on its own day." : $"From {entry.feast}.";
        stage.Cards.Add(NamedCard(QelTitleBadges.ArtFor(entry.badge), entry.name, line));
        // Null, and so no ledger label, when no title belongs to the badge.
        stage.SetGo(QelTitleBadges.For(entry.badge) is null ? null : "OPEN THE LEDGER");
    }

    /// <summary>
    /// A running event brings no end time, so the dates line is fixed text and needs nothing
    /// captured.
    /// </summary>
    public void StageWire(GlobalEvent running)
    {
        stage.SetTitle(running.name, Either(running.description, "A live event."));
        stage.SetDates(static () => LiveNow + Between + "UNTIL THE SERVER CLOSES IT");
        stage.Section("OPEN NOW");
        // The icon by id comes first, then the badge art by name; if both are null, NamedCard
        // marks the picture as missing.
        var art = QelAlmanacWindow.Src.Icon(running.id) ?? QelTitleBadges.ArtFor(running.name);
        stage.Cards.Add(NamedCard(art, running.name, "Live now."));
    }

    static Element NamedCard(Picture? art, string name, string line)
    {
        var picture = Group("fc__art");
        picture.Style.BackgroundImage = art;
        return Group("k-card fc",
            picture.With("fc__art--none", art is null),
            Group("fc__w", Words(Capitals(name), "fc__t"), Words(line, "fc__s")));
    }
}
