/*
 * Holds one amount and keeps its controls in step with it. Steppers, chips, slider and typing all
 * end in Set, which limits the number, writes it back to field and slider silently, and refreshes
 * the note and the yes label. Show must come first with the spec, whose least may not exceed its
 * most; QelOverlay.AskAmount sees to that before the question is queued.
 */
using System.Globalization;
using static Qel.QelOverlay;

namespace Qel;

/// <summary>The ways to choose an amount: steppers, a field, a slider and chips, which all show the same number.</summary>
sealed class AmountControls
{
    readonly (Button Button, int Times)[] steppers;
    readonly List<(Button Button, int Amount)> chips = [];
    readonly Element coin, chipRow;
    readonly IntegerField field;
    readonly IntegerSlider slider;
    readonly Label note, yesText;
    AmountSpec spec = new();

    public AmountControls(Element host, Label yesText)
    {
        this.yesText = yesText;
        var controls = Layout.Need("overlay/amount").CreateOne();
        host.Add(controls);
        coin = controls.Need("coin");
        chipRow = controls.Need("chips");
        note = controls.Need<Label>("note");
        field = controls.Need<IntegerField>("number");
        slider = controls.Need<IntegerSlider>("slider");
        steppers = [Stepper("less_ten", -10), Stepper("less", -1), Stepper("more", 1), Stepper("more_ten", 10)];
        field.On<ValueChange<int>>(change => Set(change.Value, typed: true));
        // What was typed below the least stays only while the player may be on his way to more.
        field.On<FocusOut>(_ => field.SetNumberSilently(Value));
        slider.OnChange(amount => Set(amount));

        (Button, int) Stepper(string name, int times) => (Offer(controls.Need<Button>(name), () => Value + (long)times * Step), times);
    }

    public int Value { get; private set; }

    /// <summary>
    /// Worked out anew at each click and repaint, as a magnitude step moves with the value: at
    /// 1,234 it is 100, so the tenfold stepper reads 1K.
    /// </summary>
    int Step => spec.magnitudeSteps ? Magnitude(Value) : Math.Max(spec.step, 1);

    public void Show(AmountSpec shown)
    {
        spec = shown;
        coin.Displayed = QelCurrencyArt.Apply(coin, spec.currencyId);
        slider.Displayed = spec.slider;
        // With nothing to choose the slider is off, and its top still goes one above its bottom so
        // that the range is not empty: 5 to 5 becomes 5 to 6.
        slider.Enabled = spec.min < spec.max;
        (slider.Low, slider.High) = (spec.min, (int)Math.Clamp(spec.min + 1L, spec.max, int.MaxValue));
        MakeChips();
        Set(spec.value);
    }

    /// <summary>Lets the player type the amount at once.</summary>
    public void TakeKeyboard() => field.Focus();

    void MakeChips()
    {
        var whole = spec.whole < 1 ? spec.max : spec.whole;
        var picks = spec.picks is { Length: > 0 } own
            ? own
            : [("1", spec.min), ("¼", Share(0.25)), ("½", Share(0.5)), ("¾", Share(0.75)), ("MAX", spec.max)];
        chips.Clear();
        chipRow.Clear();
        foreach (var (label, amount) in picks)
        {
            var chip = Offer(new(label), () => amount);
            chip.Classes.Add("cnf__chip");
            chipRow.Add(chip);
            // Stored as limited, since Value is too: a share of 20 under a least of 30 lights up
            // at 30.
            chips.Add((chip, Limit(amount)));
        }

        int Share(double share) => (int)Math.Round(whole * share);
    }

    /// <summary>Such a button never takes the keyboard, so that Return stays the yes.</summary>
    Button Offer(Button button, Func<long> amount)
    {
        button.Focusable = false;
        button.Clicked += () =>
        {
            Set(amount());
            QelUIAudio.Tick();
        };
        return button;
    }

    /// <summary>
    /// Takes a long, so that a step past the top of int is clamped and does not wrap.
    /// </summary>
    int Limit(long amount) => (int)Math.Clamp(amount, spec.min, spec.max);

    void Set(long wanted, bool typed = false)
    {
        Value = Limit(wanted);
        // Typing above the most is corrected at once; below the least it stays in the field while
        // Value already holds the least. With 10 to 50, a typed 70 becomes 50 and a typed 3 stays.
        if (!typed || Value < wanted) field.SetNumberSilently(Value);
        slider.SetSilently(Value);
        foreach (var (chip, amount) in chips) chip.Classes.Set("cnf__chip--on", amount == Value);
        foreach (var (stepper, times) in steppers) stepper.Text = (times < 0 ? "–" : "+") + StepText((long)Math.Abs(times) * Step);
        note.Text = spec.note?.Invoke(Value) ?? "";
        note.Displayed = note.Text.Length > 0;
        yesText.Text = $"{(string.IsNullOrEmpty(spec.yes) ? "OK" : spec.yes)}  {QelNum.N(Value)}";
    }

    /// <summary>A step of one needs no number.</summary>
    static string StepText(long step)
    {
        return step switch
        {
            >= 1_000_000_000 => Short(1e9f) + "B",
            >= 1_000_000 => Short(1e6f) + "M",
            >= 1000 => Short(1e3f) + "K",
            1 => "",
            _ => $"{step}",
        };

        string Short(float unit) => (step / unit).ToString("0.#", CultureInfo.InvariantCulture);
    }

    /// <summary>The worth of the amount's second digit.</summary>
    static int Magnitude(int amount)
    {
        var magnitude = 1;
        // 1,234 goes round twice and gives 100; 57 does not enter and gives 1. The cast lets
        // Math.Abs take int.MinValue, which throws as an int.
        for (var rest = Math.Abs((long)amount); rest >= 100; rest /= 10) magnitude *= 10;
        return magnitude;
    }
}
