/*
 * Keeps a fixed set of rows for short-lived messages. Push sounds the cue, frees rows that have
 * run out, and then repeats a matching row or fills another; Tick frees rows as time passes. A row
 * is free exactly when its Text is null.
 */
using static Qel.QelOverlay;

namespace Qel;

/// <summary>Six lines that say what was done, or why it was not. The same line again is counted, not repeated.</summary>
sealed class ErrorRows(Element screen)
{
    const int ErrSlots = 6;
    const float ErrorLife = 3, QuietAfterCue = 1.5f;

    readonly Row[] rows = [.. Enumerable.Range(0, ErrSlots).Select(slot => new Row(screen, slot))];
    double cueAt = double.NegativeInfinity;

    public void Push(EKind kind, string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        var now = Clock.UnscaledTime;
        // A cue held back does not move cueAt: errors at 0, 1 and 2 seconds sound at 0 and 2. Kind
        // Word is silent.
        if (kind != EKind.Word && now - cueAt > QuietAfterCue)
        {
            cueAt = now;
            QelUIAudio.Error();
        }

        // Frees expired rows first, so that an old line is shown afresh rather than counted on.
        Tick();
        // Without a match or a free row, the row with the lowest Kind gives way, and among equals
        // the one that would end soonest.
        if (Array.Find(rows, row => row.Text == text && row.Kind == kind) is { } same) same.Repeat();
        else (Array.Find(rows, static row => row.Text is null) ?? rows.MinBy(static row => (row.Kind, row.Until))!).Show(kind, text);
    }

    public void Tick()
    {
        foreach (var row in rows)
            if (row.Text is not null && row.Until <= Clock.UnscaledTime) row.Release();
    }

    sealed class Row
    {
        static readonly Colour blockWash = new(0.2f, 0.045f, 0.035f, 0.8f), refusalWash = new(0.075f, 0.055f, 0.03f, 0.74f);

        readonly Element element;
        readonly Label label;
        int count;

        public Row(Element screen, int slot)
        {
            element = screen.Need($"ov_err_{slot}");
            label = screen.Need<Label>($"ov_err_t_{slot}");
            element.Displayed = false;
            QelHudFx.AttachRadialGlow(element, () => Text is null ? default : Kind == EKind.Block ? blockWash : refusalWash, 4.6f, 44);
        }

        /// <summary>Null while the row is free.</summary>
        public string? Text { get; private set; }
        public EKind Kind { get; private set; }
        public double Until { get; private set; }

        public void Show(EKind kind, string text)
        {
            Kind = kind;
            Text = text;
            // Repeat raises this to 1, and the counter shows only from 2 on.
            count = 0;
            Repeat();
            element.Classes.Set("ann__row--refusal", kind != EKind.Block);
            element.Classes.Set("ann__row--block", kind == EKind.Block);
            element.Displayed = true;
            element.PlayIn("ov-rise");
        }

        public void Repeat()
        {
            // Each repeat gives the line its full 3 seconds again.
            Until = Clock.UnscaledTime + ErrorLife;
            label.Text = RichText.Escape(++count > 1 ? $"{Text}  ×{count}" : Text!).ReplaceLineEndings(" ");
        }

        public void Release()
        {
            // Cleared at once, so the row can be reused and its glow is gone while the element
            // still plays out.
            Text = null;
            element.PlayOut("ann__row--out", () => element.Displayed = false, 300);
        }
    }
}
