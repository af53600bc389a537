using static Qel.KitElements;

namespace Qel;

/// <summary>The festival whose looks the windows of events wear: its name, what is left of it, and the sparks in its honour.</summary>
static class Festival
{
    const int EmberCount = 30;

    public static bool IsOn => QelEventFeed.Theme.Length > 0;

    public static string Name => Capitals(Either(QelEventFeed.Current?.themeName, QelEventFeed.Theme));

    /// <summary>"Lamps for the drowned  ·  ENDS IN 4D 03H".</summary>
    public static string Line
    {
        get
        {
            var line = QelEventFeed.Current?.themeLine ?? "";
            if (QelEventFeed.ThemeEndMs == long.MaxValue || !QelServerClock.Known) return line;
            var left = "ENDS IN " + QelEventFeed.Span(QelServerClock.SecondsTo(QelEventFeed.ThemeEndMs));
            return line.Length > 0 ? $"{line}  ·  {left}" : left;
        }
    }

    /// <summary>They rise while there is a festival and the element is shown, unless the player wants calm windows.</summary>
    public static void AddEmbers(Element host)
    {
        var isLit = false;
        host.Schedule.Every(1000, () => isLit = IsOn);
        QelHudFx.AttachEmbers(host, () => isLit ? 1 : 0, static () => QelHudFx.EmberDrift(0, 0.9f), EmberCount, speed: 0.12f);
    }
}
