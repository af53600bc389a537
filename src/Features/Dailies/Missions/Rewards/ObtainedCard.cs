/*
 * Gathers rewards for a short while and then shows them together on one card, which hides itself
 * after a time. Gain splits a reward into lines, appends them to obQueue and restarts the flush
 * timer; when that runs out, ShowObtained fills the card from the queue and empties it. The
 * heading, names and whereabouts are computed from obQueue and obTier at that moment, so both must
 * stay untouched until the texts are set. HideOnceSeen keeps the card up while another window
 * covers it.
 */
using static Qel.DailiesWording;

namespace Qel;

/// <summary>Shows what has arrived. Gains that come close together share one card.</summary>
/// <param name="isCovered">Another window lies over the card, which then waits to be seen.</param>
sealed class ObtainedCard(Element card, IDailiesSource source, Func<bool> isCovered)
{
    const float GatherMs = 250, GatherLongerMs = 900, ShownMs = 2600;
    const int MostSlots = 6, MostNames = 4;
    const string Between = "   ·   ";

    /// <summary>
    /// The order of the members is the order of display, since Gain sorts by it: items, then
    /// currency, then experience.
    /// </summary>
    enum GainKind { Item, Currency, Exp }

    sealed record Gained(DailyReward Part, string Qty, string Name, GainKind Kind)
    {
        public string Text(string gap) => Qty.Length == 0 ? Name : Qty + gap + Name;
    }

    readonly List<Gained> obQueue = [];
    readonly Element burst = card.Need("dl_ob_burst");
    string obTier = QelDailiesWheel.Common;
    ScheduledJob? flush, hiding, bursting;

    /// <param name="moreToCome">Further claims are queued, whose answers are worth waiting for.</param>
    /// <param name="tier">Of a prize of the wheel.</param>
    public void Gain(DailyReward reward, bool moreToCome = false, string? tier = null)
    {
        // Sorts within this one reward; the queue as a whole stays in order of arrival. A reward
        // without parts neither opens a card nor delays one.
        var lines = reward.Parts.Select(Line).OrderBy(static line => line.Kind).ToArray();
        if (lines.Length == 0) return;
        obQueue.AddRange(lines);
        obTier = tier ?? obTier;
        // The wait starts anew with each gain: gains at 0 and 200 ms appear together at 450 ms.
        flush?.Pause();
        flush = card.Schedule.Once(ShowObtained, moreToCome ? GatherLongerMs : GatherMs);
    }

    public bool IsShown => card.Classes.Has("ob--on");

    /// <summary>Closes the card, and forgets what was gathered for the next one.</summary>
    public void Close()
    {
        flush?.Pause();
        obQueue.Clear();
        obTier = QelDailiesWheel.Common;
        HideObtained();
    }

    Gained Line(DailyReward part) => part switch
    {
        { Item: > 0 } => new(part, Times(part.Count), source.ItemName(part.Item), GainKind.Item),
        { Cur: > 0 } => new(part, Amount(part.Amt), source.CurrencyName(part.Cur), GainKind.Currency),
        _ => new(part, Amount(part.Exp), QelLocalize.T("Experience"), GainKind.Exp),
    };

    void ShowObtained()
    {
        ShowSlots(card.Need("dl_ob_slots"));
        card.Need<Label>("dl_ob_k").Text = Heading;
        card.Need<Label>("dl_ob_t").Plain = Names;
        card.Need<Label>("dl_ob_s").Text = Whereabouts;
        card.Classes.Set("ob--rare", obTier == QelDailiesWheel.Rare);
        card.Classes.Set("ob--legendary", obTier == QelDailiesWheel.Legendary);
        card.Classes.Add("ob--on");
        // Emptied only after the slots and texts above have read them, so that the next card
        // starts afresh.
        obQueue.Clear();
        obTier = QelDailiesWheel.Common;

        QelUIAudio.Confirm();
        bursting?.Pause();
        bursting = QelDailiesFx.RewardReveal.Play(burst);
        // Without this, the timer of the previous card would hide the new one early.
        hiding?.Pause();
        hiding = card.Schedule.Once(HideOnceSeen, ShownMs);
    }

    void ShowSlots(Element host)
    {
        host.Clear();
        foreach (var line in obQueue.Take(MostSlots))
        {
            var slot = RewardSlots.Slot(large: true);
            RewardSlots.Fill(slot, line.Part.IconIn(source) ?? QelDailiesArt.Load(line.Part.Art), line.Qty, line.Name);
            host.Add(slot);
        }
    }

    void HideOnceSeen()
    {
        // Looks again after another full ShownMs: a card uncovered 3000 ms after it appeared
        // closes at 5200 ms.
        if (isCovered()) hiding = card.Schedule.Once(HideOnceSeen, ShownMs);
        else HideObtained();
    }

    void HideObtained()
    {
        hiding?.Pause();
        bursting?.Pause();
        burst.Displayed = false;
        card.Classes.Remove("ob--on");
    }

    string Heading => obTier switch
    {
        QelDailiesWheel.Legendary => "LEGENDARY FIND",
        QelDailiesWheel.Rare => "RARE FIND",
        _ => obQueue.Count > 1 ? "REWARDS OBTAINED" : "OBTAINED",
    };

    string Names
    {
        get
        {
            // A single line gets a wider gap. Six lines give six slots but four names, followed by
            // "+2 more".
            if (obQueue is [var only]) return only.Text("  ");
            var names = string.Join(Between, obQueue.Take(MostNames).Select(static line => line.Text(" ")));
            return obQueue.Count > MostNames ? $"{names}{Between}{QelLocalize.T($"+{obQueue.Count - MostNames} more")}" : names;
        }
    }

    /// <summary>
    /// Experience is named only when it came alone; currency with experience reads "ADDED TO YOUR
    /// PURSE".
    /// </summary>
    string Whereabouts => (Holds(GainKind.Item), Holds(GainKind.Currency)) switch
    {
        (true, true) => "IN YOUR BAG AND YOUR PURSE",
        (true, false) => "IT IS IN YOUR BAG",
        (false, true) => "ADDED TO YOUR PURSE",
        _ => "EXPERIENCE GAINED",
    };

    bool Holds(GainKind kind) => obQueue.Exists(line => line.Kind == kind);
}
