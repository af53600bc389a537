/*
 * Puts a question between the learn button and the request. Learn sets the asking flag, PaintAsk
 * draws the sheet from it, and Confirm clears it and sends. The methods only change fields and ask
 * for a repaint through PaintSoon.
 */
using Selvane;

namespace Qel;

// Spending a point: the question before it, the request, and what the server says against it.
public sealed partial class QelDisciplineWindow
{
    const float BusyMs = 100, NoteMs = 6000;

    bool asking, busy;
    /// <summary>Takes the place of the card's hint for a while.</summary>
    string? note;
    ScheduledJob? noteEnd;

    /// <summary>
    /// Null means the point can be spent; otherwise the first reason in this order is given.
    /// </summary>
    string? Objection => sel is null ? "Nothing selected." : busy ? "Sending..." : sel.Objection;
    protected override Element? MainButton => asking ? Need("dc_ask_go") : null;
    bool CanLearn => Objection is null;

    void WireSheet(Wiring wiring)
    {
        wiring.Tap(Need("dc_ask_no"), () => Ask(false));
        wiring.Click(Need("dc_ask_dim"), () => Ask(false));
        wiring.Click(Need("dc_ask_go"), Confirm);
    }

    void Learn() => Ask(CanLearn);

    void Ask(bool on)
    {
        asking = on;
        PaintSoon();
    }

    void PaintAsk()
    {
        Need("dc_ask").Classes.Set("rpc--on", asking);
        if (!asking || sel is not { } node) return;
        Set("dc_ask_t", $"{(node.Rank > 0 ? "Rank up" : "Learn")} {RichText.Escape(node.Name)}?");
        Set("dc_ask_s", SkillWording.Spending(node));
        Set("dc_ask_go_t", SkillWording.Offer(node));
    }

    void Confirm()
    {
        // The flag is cleared before the request is sent, so a second click on the same question
        // ends here.
        if (!asking) return;
        Ask(false);
        QelUIAudio.Confirm();
        sel?.SendIncrease();
        // The button is held for BusyMs by the clock, whatever the server answers or when.
        busy = true;
        note = null;
        Root.Schedule.Once(() =>
        {
            busy = false;
            PaintSoon();
        }, BusyMs);
    }

    void OnGodStatus(ReplyReader reply)
    {
        if (IsOpen && reply.Text("ok") != "1" && reply.Text("why") is { Length: > 0 } why) Note(RichText.Escape(why));
        PaintSoon();
    }

    void Note(string line)
    {
        note = line;
        PaintSoon();
        // Without this, the timer of an earlier note would wipe the new one too soon.
        noteEnd?.Pause();
        noteEnd = Root.Schedule.Once(() =>
        {
            note = null;
            PaintSoon();
        }, NoteMs);
    }
}
