using System.Globalization;

namespace Selvane;

/// <summary>A boon that lasts for days, and where its two dates stand.</summary>
public sealed class BoonDatesRow : CanvasPart
{
    /// <summary>The boon's effect. Without an id, it is known by a word in its name.</summary>
    public int effectID;
    public string nameKeyword = "";
    public CanvasLabel? consumedDateLabel, expirationDateLabel;
}

/// <summary>Tells when each of the boons that last for days was taken, and when it ends.</summary>
public sealed class CanvasTikoyPanel : CanvasWindowBase
{
    public List<BoonDatesRow> sections = [];
    public string dateFormat = "yyyy-MM-dd HH:mm", emptyDateText = "N/A";

    protected override void Listen(Wiring wiring) => wiring.Events([EVENTS.EFFECT_UPDATE, "WORLD_TIME_UPDATE"], Refresh);
    protected override void Shown() => Refresh();

    void Refresh()
    {
        if (!IsOpen || Scenes.FindComponent<WallClockEffectTracker>(inactive: true) is not { } tracker) return;
        foreach (var section in sections)
        {
            var (consumed, expiry) = tracker.GetEffectDates(section.effectID, section.nameKeyword);
            section.consumedDateLabel?.Text = Written(consumed);
            section.expirationDateLabel?.Text = Written(expiry);
        }
    }

    string Written(DateTime date) => date == default ? emptyDateText : date.ToString(dateFormat, CultureInfo.InvariantCulture);
}
