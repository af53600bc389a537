using static Qel.QelVendState;

namespace Qel;

/// <summary>
/// The page on which the player lays out a stall beside the bags, and looks after it while it stands. All it shows is
/// <see cref="QelVendState"/>'s, so the draft outlives the page.
/// </summary>
sealed partial class StallPage
{
    const float SaySeconds = 7;
    const string Dot = "  ·  ", WideDot = "   ·   ", HowToList = "Tap an item in your bag to put it on the counter.";

    readonly Element root;
    readonly TextField name;
    readonly ILiveInventorySource source;
    readonly Action repaint;
    readonly HourStepper hours;
    readonly KeyedList<long, StallRow> running;
    string? said;
    ScheduledJob? saying;

    sealed record StallRow(long Oid, string Sign);

    /// <param name="skinPop">Lies over the bags, so it is no part of <paramref name="root"/>.</param>
    /// <param name="repaint">Has the whole window painted soon.</param>
    public StallPage(Wiring wiring, Element root, Element skinPop, ILiveInventorySource source, IPropStage? stage, Action repaint)
    {
        this.root = root;
        this.source = source;
        this.stage = stage;
        this.repaint = repaint;
        hours = new(wiring, Piece("hours"));
        name = root.Need<TextField>("iv_vd_name");
        wiring.On<ValueChange<string>>(name, change => Rename(change.Value));

        running = new(Piece("runlist"), "inventory/stall-row", static stall => stall.Oid, PaintRunningRow) { SelectedClass = null };
        running.OnButton("close", stall => AskCloseStall(stall.Oid, stall.Sign));

        wiring.Click(Piece("open"), OnOpenStall);
        wiring.Tap(Piece("peek"), OnBuyerView);
        BuildCounter(wiring);
        BuildBox(wiring);
        pop = new(wiring, skinPop) { Picked = PickSkin, Go = OnPopGo, Dismiss = CloseSkinPop };
    }

    /// <summary>
    /// Whether the page shows the stall that stands. A player who may keep another sees it until the first ware of the next is laid out.
    /// </summary>
    static bool ShowsStanding => HasAllStalls || HasRunning && Draft.Count == 0;

    /// <summary>The area on which the box is turned; its picture lies in <see cref="View"/>.</summary>
    public Element Seat => Piece("seat");
    public Element View => Piece("view");

    public void Enter()
    {
        ForgetPreview();
        if (name.Value != DraftName) name.Value = DraftName;
        ShowVendBox();
    }

    public void Leave()
    {
        ForgetPreview();
        name.Blur();
    }

    public void PaintVendPage()
    {
        root.Classes.Set("vd--running", ShowsStanding);
        root.Classes.Set("vd--in-person", KeepsInPerson);
        Line("state").Text = Busy ? "Opening…" : ShowsStanding ? "Open" : "Not open";
        Line("state").Classes.Set("vd__state--open", ShowsStanding);
        name.Enabled = !ShowsStanding && !Busy;
        Piece("namehint").Displayed = DraftName.Length == 0;

        PaintBox();
        hours.PaintHours();
        PaintSlots();
        PaintRoom();
        PaintRunning();
        PaintVendNote();
        pop.PaintPop();
        PaintFoot();
    }

    /// <summary>The page's voice. Lines name items and stalls, so none is read as markup.</summary>
    public void OnVendSaid(string? line)
    {
        said = line;
        saying?.Pause();
        saying = line is null ? null : root.Schedule.Once(() => OnVendSaid(null), SaySeconds * 1000);
        PaintVendNote();
    }

    Element Piece(string part) => root.Need("iv_vd_" + part);

    Label Line(string part) => root.Need<Label>("iv_vd_" + part);

    void Refused(string why)
    {
        QelUIAudio.Error();
        OnVendSaid(why);
    }

    void Rename(string? sign)
    {
        DraftName = sign ?? "";
        Piece("namehint").Displayed = DraftName.Length == 0;
    }

    void PaintVendNote()
    {
        var hint = PermitInHand ? $"With this permit you keep the stall yourself, with up to {PermitSlots} wares, for as long as you stay."
            : !ShowsStanding ? Draft.Count == 0 ? HowToList : ""
            : !OnCounterKnown ? "Tap your stall's box in the world to see what is left on it."
            : !HasAllStalls ? "You may open another stall: tap an item in your bag to put it on the counter."
            : "";
        var note = Line("note");
        note.Text = RichText.Escape(said ?? hint);
        note.Displayed = note.Text.Length > 0;
        note.Classes.Set("vd__note--said", said is not null);
    }

    void PaintFoot()
    {
        var open = Piece("open");
        var closes = ShowsStanding && !Busy;
        Line("open_t").Text = Busy ? "Opening…" : closes ? "Close stall" : "Open stall";
        open.Classes.Set("vd__ab--danger", closes);
        open.Classes.Set("k-b--go", !closes);
        open.Enabled = !Busy;
        Piece("peek").Displayed = Door<IStallDoor>.Window is not null;
    }

    void PaintRunning()
    {
        Piece("run").Displayed = ShowsStanding;
        Line("runt").Text = MyStalls.Count > 1 ? "Your stalls are open where you set them up." : "Your stall is open where you set it up.";
        running.Show(MyStalls.Select(static stall => new StallRow(stall.Oid, stall.Sign)));
    }

    static void PaintRunningRow(Element row, StallRow stall)
    {
        row.Need<Label>("sign").Plain = Quoted(stall.Sign.Length > 0 ? stall.Sign : "My stall");
        // A single one is closed by the page's own button.
        row.Need("close").Displayed = MyStalls.Count > 1;
    }

    /// <summary>The amount of a currency in the purse.</summary>
    long DovozHeld(int currencyId) => source.Currencies.FirstOrDefault(currency => currency.id == currencyId).amount;

    static string Quoted(string sign) => $"“{sign}”";
}
