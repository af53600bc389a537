/*
 * Decides what the window shows and where its buttons lead. Turning a page or choosing a row
 * changes only page and chosenId and asks for a repaint; PaintAll then resets the parts and fills
 * the detail, the attendance or the empty note. For an event of the programme, StageFeed goes by
 * its contents to find the page that draws it. Presses end in GoFeed or GoCalendar, which turn the
 * page, open a link or leave the window.
 */
using static Qel.EventDoors;
using static Qel.QelEventFeed;

namespace Qel;

// Which page is shown, and where the button at its foot leads.
public sealed partial class QelAlmanacWindow
{
    void TurnTo(Page next)
    {
        page = next;
        PaintSoon();
    }

    /// <summary>
    /// Also leads back from the attendance to the events. The tab is set for every row, since it is
    /// kept from the pass seen last.
    /// </summary>
    void Choose(AlmanacRow row)
    {
        chosenId = row.Id;
        pass.ShowFirstTab();
        TurnTo(Page.Events);
    }

    void OpenAttendance()
    {
        if (page == Page.Attend) return;
        QelUIAudio.Tick();
        TurnTo(Page.Attend);
    }

    protected override void Paint() => PaintWhenFree(PaintAll);

    void PaintAll()
    {
        hand.Clear();
        picture.ApplyTheme(hand);
        rows = AlmanacRow.List();
        // Something is chosen whenever there is anything.
        if (Chosen is null) chosenId = rows.FirstOrDefault()?.Id;
        // Marked before the rail is painted, so the rail can already count the chosen event as
        // seen.
        if (SelFeed is { } looked) MarkViewed(looked);
        rail.PaintHall(rows, page == Page.Attend ? AlmanacRail.Attendance : chosenId);

        var isEvent = page == Page.Events && Chosen is not null;
        // This panel holds the note for an empty list, so it shows on the events page only when
        // nothing is chosen.
        Need("al_events").Displayed = page == Page.Events && !isEvent;
        Need("al_detail").Displayed = isEvent;
        Need("al_attend").Displayed = page == Page.Attend;
        wells.HideTip();
        // The resets come before the painting, because a page fills and shows the same elements
        // again.
        pass.Reset();
        stage.Reset();
        if (isEvent) PaintStage(Chosen!);
        else if (page == Page.Attend) attendance.PaintAttendance();
        else PaintEmpty();
        // Around a page that fills the width only a strip of them would show.
        var hasRoom = isEvent && !stage.Detail.Classes.Has("evh__detail--wide");
        // Read after the painting, as the page itself decides whether the detail is wide.
        Need("alz_paint").Displayed = hasRoom;
        // Can only switch the glow off; one that was already hidden stays hidden.
        Need("alz_hwglow").Displayed &= hasRoom;
    }

    void PaintEmpty()
    {
        Need<Label>("al_note").Text = QelServerClock.Known ? "" : NoClock;
        Need<Label>("al_empty").Text = QelAlmanac.All.Count > 0 ? NoEvents : $"{NoEvents} Resources/QelAlmanac.txt is missing.";
    }

    void PaintStage(AlmanacRow row)
    {
        // A repaint of the same row leaves an open preview alone, while another row closes it.
        // This is asked before Enter is told of the row.
        if (stage.IsNew(row)) preview.ClosePreview();
        picture.StageArt(row.f?.art ?? (row.e is { IsEvent: true } entry ? entry.art : ""), row.f?.banner ?? "");
        // A row is taken by the first of f, e and g that it has, so g must be set when the other
        // two are null.
        if (row.f is not null) StageFeed(row.f);
        else if (row.e is not null) calendar.StageAlmanac(row.e);
        else calendar.StageWire(row.g!);
        stage.Enter(row);
    }

    /// <summary>Shows an event of the programme on the kind of page that suits its contents.</summary>
    void StageFeed(Ev one)
    {
        exchange.TurnTo(one.id);
        stage.SetTitle(one.name, one.tagline);
        stage.SetDates(() => FeedLine(one));
        programme.ExplainSteps(one);
        // The exchange stands in the place of the forge, so no button leads there.
        var hasExchange = ExchangePage.HasExchange(one);
        // Null when the door cannot be used, or when it leads to the forge and the exchange is on
        // the page; the foot button then gets no label.
        var go = DoorUsable(one) && !(hasExchange && DoorKind(one) == "forge") ? DoorTo(one) : null;
        stage.SetGo(go is null ? null : DoorLabel(one));

        // The first match wins, so the order counts: an event with both hours and a boost gets the
        // page of hours. What fits nothing is shown as plain steps.
        if (IsPass(one)) pass.StagePass(one);
        else if (one.hours.Count > 0) programme.StageHours(one, go);
        else if (hasExchange) exchange.StageExchange(one);
        else if (one.tiers.Count > 0) tokens.StageTiers(one, go);
        else if (GiftCode(one).Length > 0) gifts.StageGift(one);
        else if (one.boost.Length > 0) programme.StageBoost(one);
        else if (Norm(one.kind) == "shop") shop.StageShop(one, go);
        else programme.StageSteps(one, go);
    }

    Action DoorTo(Ev one) => () =>
    {
        QelUIAudio.Confirm();
        GoFeed(one);
    };

    /// <summary>The button at the foot of the page.</summary>
    void GoPressed()
    {
        QelUIAudio.Confirm();
        if (Chosen?.f is { } one) GoFeed(one);
        else if (Chosen?.e is { } entry) GoCalendar(entry);
    }

    void GoCalendar(QelAlmanac.Entry entry) => LeaveFor(() =>
    {
        if (!entry.IsEvent) Door<ITitlesDoor>.Window?.Open();
        else ShowInAtlas(entry.region);
    });

    void GoFeed(Ev one)
    {
        // Asked again at the press, since the door may have closed after the button was painted.
        if (!DoorUsable(one)) return;
        var (kind, which) = (DoorKind(one), DoorArg(one));
        // The attendance is a page of this window and a link opens by itself, so neither goes
        // through LeaveFor as the other doors do.
        if (kind == "attendance") TurnTo(Page.Attend);
        else if (kind == "url") QelWebLink.Open(which);
        else LeaveFor(() => GoThrough(kind, which));
    }
}
