/*
 * Fills the almanac's page for an entry of the calendar (StageAlmanac) or for a live event known
 * by little more than its name (StageWire). Both set art, title and dates first and then add
 * sections and cards through the class's shared helpers. StageAlmanac branches on IsEvent: a map
 * event gets steps, tasks and rewards, a festival one card with its badge.
 */
using Selvane;
using static Qel.KitElements;

namespace Qel;

// The pages of what the server has opened: an entry of the game's own calendar, or an event that it has never heard of.
public sealed partial class QelAlmanacWindow
{
    void StageAlmanac(QelAlmanac.Entry entry)
    {
        StageArt(entry.IsEvent ? entry.art : "");
        SetTitle(entry.name, entry.IsEvent ? entry.hook : entry.line);
        // Handed over as a function, so Status is read when the line is written and not when the
        // page is staged.
        SetDates(() => EntryLine(entry));
        if (entry.IsEvent) StageMapEvent(entry);
        else StageFestival(entry);
    }

    static string EntryLine(QelAlmanac.Entry entry)
    {
        var (chip, count) = Status(entry);
        if (entry.IsEvent) return "EVERY DAY " + entry.Hours + Between + chip;
        // Without a count the separator is left out too.
        return count.Length > 0 ? count + Between + chip : chip;
    }

    void StageMapEvent(QelAlmanac.Entry entry)
    {
        foreach (var (at, step) in entry.steps.Index()) AddStep(at + 1, step.icon, step.text);
        Section("CURRENT TASKS");
        var wells = entry.rewards.Select(reward => Well(Paid(reward), EventReward));
        AddTasks(entry.steps.Select(static step => step.text), wells, GoPressed);
        SetGo("OPEN THE ATLAS");
    }

    /// <summary>
    /// Turns the calendar's reward into the feed's kind, which Well takes. The one id goes to item
    /// or to cur and the other stays 0; an amount below 1 becomes 1.
    /// </summary>
    static QelEventFeed.Reward Paid(QelAlmanac.Reward reward) => new()
    {
        item = reward.IsItem ? reward.id : 0, cur = reward.IsItem ? 0 : reward.id, count = Math.Max(1, reward.amount), label = reward.label,
    };

    void StageFestival(QelAlmanac.Entry entry)
    {
        Section("THE FESTIVAL");
        var line = entry.Dateless ? "Opens on its own day." : $"From {entry.feast}.";
        evCards.Add(NamedCard(QelTitleBadges.ArtFor(entry.badge), entry.name, line));
        // A badge that QelTitleBadges does not know passes null instead of the ledger's label.
        SetGo(QelTitleBadges.For(entry.badge) is null ? null : "OPEN THE LEDGER");
    }

    void StageWire(GlobalEvent running)
    {
        StageArt("");
        SetTitle(running.name, Either(running.description, "A live event."));
        SetDates(static () => LiveNow + Between + "UNTIL THE SERVER CLOSES IT");
        Section("OPEN NOW");
        // The event's own icon is preferred; the badge art found by its name stands in.
        evCards.Add(NamedCard(Src.Icon(running.id) ?? QelTitleBadges.ArtFor(running.name), running.name, "Live now."));
    }

    static Element NamedCard(Picture? art, string name, string line)
    {
        var picture = Group("fc__art");
        // Art may be null; the class set below marks that case for the style sheet.
        picture.Style.BackgroundImage = art;
        return Group("k-card fc",
            picture.With("fc__art--none", art is null),
            Group("fc__w", Words(Capitals(name), "fc__t"), Words(line, "fc__s")));
    }
}
