using static Diya.Translations;

namespace Selvane;

/// <summary>How land tax is told, and the time that it pays for. A full unit still counts in the smaller one: a single day is 24 hours.</summary>
public static class LandTax
{
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    public static (long Days, long Hours) Split(long hours) => hours > 24 ? (hours / 24, hours % 24) : (0, hours);

    /// <param name="cost">With the names of its coins.</param>
    public static string Question(string cost, long hours)
    {
        var (days, rest) = Split(hours);
        var text = $"{Say("Do you want to pay land tax of")} {cost} {Say("for")} ";
        text += Days(days);
        if (rest >= 1) text += $"{rest} {Say("hour")} ";
        return text + "?";
    }

    /// <summary>The tax of a period, and how long before its end the next one can be paid, in words.</summary>
    public static string Terms(int currency, long amount, long interval, long payPeriod)
    {
        if (amount < 1) return Say("No Tax");
        var (every, before) = (Split(interval), Split(payPeriod));
        var text = $"{Inventory.Instance?.GetCostString(currency, amount) ?? $"{amount}"} {Say("per")} {Days(every.Days)}";
        if (every.Hours >= 1) text += Hours(every.Hours);
        text = $"{text.TrimEnd()}. {Say("Can be paid")} {Days(before.Days)}";
        if (before.Hours >= 1) text += Hours(before.Hours);
        return $"{text.TrimEnd()} {Say("before tax expire")}";
    }

    /// <summary>The paid time that is left, as "2 days 03:05".</summary>
    public static string TimeLeft(double seconds)
    {
        var (days, hours, minutes, _) = Split(seconds);
        var text = Days(days).TrimEnd();
        if (hours >= 1) return $"{text} {hours:00}:{minutes:00}";
        return minutes >= 1 ? $"{text} {minutes:00}" : text;
    }

    /// <summary>The same in words, as "2 days 3 hour 5 minute".</summary>
    public static string InWords(double seconds)
    {
        var (days, hours, minutes, _) = Split(seconds);
        var text = Days(days);
        if (hours >= 1) text += $"{hours} {Say("hour")} ";
        if (minutes >= 1) text += $"{minutes} {Say("minute")}";
        return text;
    }

    /// <summary>How long nothing can be paid yet, as "(2days)" or "(5h)"; empty for less than a second.</summary>
    public static string Wait(double seconds) => Split(seconds) switch
    {
        { Days: 1 } => "(1day)",
        { Days: > 1 and var days } => $"({days}days)",
        { Hours: >= 1 and var hours } => $"({hours}h)",
        { Minutes: >= 1 and var minutes } => $"({minutes}m)",
        { Seconds: >= 1 and var rest } => $"({rest}s)",
        _ => "",
    };

    /// <summary>Empty once the paid time is over.</summary>
    public static string Remaining(ClaimListEntry claim) => InWords(Math.Max(0, claim.time - Clock.Time));

    /// <summary>The words on the button to pay.</summary>
    /// <param name="isOpen">Whether the next period can be paid already, as it still can when the last one is over.</param>
    public static string PayCaption(ClaimListEntry claim, out bool isOpen)
    {
        var wait = claim.time - Clock.Time - claim.taxPeriodPay * Hour;
        isOpen = wait <= 0;
        return isOpen ? Say("PAY") : $"Pay{Wait(wait)}";
    }

    static string Days(long days) => days < 1 ? "" : $"{days} {Say(days == 1 ? "day" : "days")} ";

    static string Hours(long hours) => $"{hours} {Say(hours == 1 ? "hour" : "hours")}";

    static (long Days, long Hours, long Minutes, long Seconds) Split(double left)
    {
        var days = left > Day ? (long)(left / Day) : 0;
        left -= days * Day;
        var hours = left > Hour ? (long)(left / Hour) : 0;
        left -= hours * Hour;
        var minutes = left > Minute ? (long)left / Minute : 0;
        return (days, hours, minutes, (long)left - minutes * Minute);
    }
}
