namespace Qel;

// The gifts of an event: one a day.
public sealed partial class QelAlmanacWindow
{
    void GiftCards(QelEventFeed.Ev one, bool ownItemOnly) { }
    void GiftCalendar(QelEventFeed.Ev one, QelEventFeed.Calendar calendar) { }
}
