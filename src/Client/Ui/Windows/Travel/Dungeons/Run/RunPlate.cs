/*
 * Lays a RunView onto the HUD as a plate with texts, clock and bar, and as two chips for going
 * back and for slaying. The constructor adds both to the host and looks up their parts once. Show
 * repaints everything from one view, or hides it all for null, and holds no rules about the run
 * itself. Only the picture's key and the beat of the clock are remembered between calls. Remove
 * has to be called before a plate is replaced.
 */
namespace Qel;

/// <summary>The plate of a run on the HUD, with the two chips beside it.</summary>
sealed class RunPlate
{
    /// <summary>In seconds.</summary>
    const float Heartbeat = 0.5f;
    /// <summary>Of the HUD: what else shows at its foot makes room.</summary>
    const string AtTheFoot = "hud--run";

    static readonly string[] places = ["hour", "touch", "on-chat"];
    /// <summary>
    /// These hold every tone that RunView gives to the objective, the clock and the bar. A new tone
    /// there needs its entry here.
    /// </summary>
    static readonly string[] objectiveTones = ["dim", "good", "late"], clockTones = ["warn", "late"], fillTones = ["boss", "done", "late"];

    readonly Element plate, chips, art, seal, stat, fill;
    readonly Label title, obj, meta, count, countCap, clock, clockCap;
    readonly Button back, gm;
    string? artKey;
    double beatAt;
    bool beat;

    public RunPlate(Element host, Action back, Action slay)
    {
        host.Add(plate = Layout.Need("travel/run-plate").CreateOne());
        host.Add(chips = Layout.Need("travel/run-chips").CreateOne());
        art = plate.Need("dgr_art");
        seal = plate.Need("dgr_seal");
        stat = plate.Need("dgr_stat");
        fill = plate.Need("dgr_fill");
        title = plate.Need<Label>("dgr_title");
        obj = plate.Need<Label>("dgr_obj");
        meta = plate.Need<Label>("dgr_meta");
        count = plate.Need<Label>("dgr_count");
        countCap = plate.Need<Label>("dgr_count_cap");
        clock = plate.Need<Label>("dgr_clock");
        clockCap = plate.Need<Label>("dgr_clock_cap");
        this.back = chips.Need<Button>("dgr_back");
        gm = chips.Need<Button>("dgr_gm");
        this.back.Clicked += back;
        gm.Clicked += slay;
    }

    /// <summary>
    /// Null once Remove has run. The HUD compares it with its present root to learn when the plate
    /// must be made anew.
    /// </summary>
    public Element? Host => plate.Parent;

    /// <param name="view">Null hides it.</param>
    public void Show(RunView? view)
    {
        plate.Displayed = view is not null;
        Host?.Classes.Set(AtTheFoot, view is not null);
        chips.Displayed = view is { OffersReturn: true } or { OffersSlay: true };
        // A view without Art, such as that of a clear card, passes the present key back, so the
        // picture of the run stays.
        PaintArt(view is null ? "" : view.Art ?? artKey);
        if (view is null) return;
        // On the desktop the hour has a place of its own and a run takes the plain one. Elsewhere
        // the open chat decides for both.
        Place(QelDesktopMode.On ? view.IsHour ? "hour" : "" : QelChatDock.IsOpen ? "on-chat" : "touch");
        plate.Classes.Set("dgr--tab", view.IsHour);
        plate.Classes.Set("dgr--slim", !view.IsHour);
        seal.Classes.Set("dgr__seal--hour", view.IsHour);
        title.Text = RichText.Escape(view.Title);
        obj.Text = RichText.Escape(view.Objective.Text);
        meta.Text = view.Meta;
        count.Text = view.Count.Text;
        countCap.Text = view.Count.Word;
        clock.Text = view.Time.Text;
        clockCap.Text = view.Time.Word;
        countCap.Displayed = view.Count.Word.Length > 0;
        stat.Classes.Set("dgr__stat--off", view.Count.Text.Length == 0);
        // The view's number is not bounded: 210 killed of 200 would give 105, which is drawn as
        // 100.
        fill.Style.Width = Length.Percent(Math.Clamp(view.Fill.Percent, 0, 100));
        obj.WearOneOf("dgr__obj--", objectiveTones, view.Objective.Tone);
        clock.WearOneOf("dgr__clock--", clockTones, view.Time.Tone);
        fill.WearOneOf("dgr__fill--", fillTones, view.Fill.Tone);
        back.Displayed = view.OffersReturn;
        gm.Displayed = view.OffersSlay;
        Beat(view.Beats);
    }

    void Place(string name)
    {
        plate.WearOneOf("dgr--", places, name);
        chips.WearOneOf("dgr-chips--", places, name);
    }

    public void Remove()
    {
        // The order matters: Host is the plate's parent, so the class has to come off the host
        // before the plate leaves it.
        PaintArt("");
        Host?.Classes.Remove(AtTheFoot);
        plate.Parent?.Remove(plate);
        chips.Parent?.Remove(chips);
    }

    void Beat(bool isLate)
    {
        // The HUD paints every half second and also at each event. The time kept in beatAt stops
        // such an extra paint from turning the beat early.
        if (isLate && Clock.UnscaledTime >= beatAt) (beat, beatAt) = (!beat, Clock.UnscaledTime + Heartbeat);
        clock.Classes.Set("dgr__clock--beat", isLate && beat);
    }

    void PaintArt(string? key)
    {
        // Show comes here at each paint, so without this check the picture would be released and
        // painted again about twice a second.
        if (key == artKey) return;
        QelWindowGround.Release(art);
        QelWindowGround.Paint(art, artKey = key);
    }
}
