namespace Qel;

/// <summary>
/// Binds the rows of the settings window to what they show. A row is known by its key: "row_KEY" holds the switch "sw_KEY", the chips
/// "ch_KEY", the slider "sl_KEY" or the button "act_KEY". After each change all rows are read anew, since one may move another.
/// </summary>
/// <param name="changed">The player has changed a value.</param>
sealed class SettingRows(Wiring wiring, Element root, Action changed)
{
    /// <param name="Step">What the buttons beside the slider add and take.</param>
    public sealed record Range(float Low, float High, float Step, Func<float, string> Format);

    readonly List<Action> painters = [];

    public void Repaint() => painters.ForEach(static paint => paint());

    public void Switch(string key, Func<bool> get, Action<bool> set)
    {
        var button = root.Need<Button>($"sw_{key}");
        var word = root.Need<Label>($"sw_{key}_t");
        wiring.Tap(button, () =>
        {
            Router.CountOnce();
            Change(set, !get());
        });
        painters.Add(() =>
        {
            button.Classes.Set("sw--on", get());
            word.Text = get() ? "ON" : "OFF";
        });
    }

    /// <param name="get">The place of the chip to light; -1 lights none.</param>
    public void Chips(string key, IEnumerable<string> labels, Func<int> get, Action<int> set)
    {
        var host = root.Need($"ch_{key}");
        foreach (var (place, text) in labels.Index())
        {
            var chip = new Button { Classes = { "chip", "k-chip" } };
            chip.Add(new Label { Text = text, Classes = { text.All(char.IsDigit) ? "chip__n" : "chip__t" }, IgnoresPointer = true });
            host.Add(chip);
            wiring.Tap(chip, () => Change(set, place));
            painters.Add(() =>
            {
                chip.Classes.Set("chip--on", get() == place);
                chip.Classes.Set("k-chip--on", get() == place);
            });
        }
    }

    public void Slider(string key, Range range, Func<float> get, Action<float> set)
    {
        var slider = root.Need<Slider>($"sl_{key}");
        var value = root.Need<Label>($"sl_{key}_v");
        slider.Low = range.Low;
        slider.High = range.High;
        slider.Step = range.Step;
        wiring.On<ValueChange<float>>(slider, change => Change(set, change.Value));
        wiring.Tap(root.Need<Button>($"sl_{key}_m"), () => Change(set, Within(Within(get()) - range.Step)));
        wiring.Tap(root.Need<Button>($"sl_{key}_p"), () => Change(set, Within(Within(get()) + range.Step)));
        painters.Add(() =>
        {
            slider.SetSilently(Within(get()));
            value.Text = range.Format(slider.Value);
        });

        float Within(float number) => Math.Clamp(number, range.Low, range.High);
    }

    public void Action(string key, Action action) => wiring.Tap(root.Need<Button>($"act_{key}"), action);

    /// <summary>Takes the controls out of rows that have nothing to set, and says why.</summary>
    public void Dim(string reason, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            var row = root.Need($"row_{key}");
            row.Classes.Add("row--dim");
            row.FindByClass("row__ctl")?.Displayed = false;
            row.Add(new Label { Text = "NOT AVAILABLE", Classes = { "row__ask", "k-pip" }, IgnoresPointer = true });
            root.Need<Label>($"row_{key}_s").Text = reason;
        }
    }

    void Change<T>(Action<T> set, T value)
    {
        set(value);
        changed();
        Repaint();
    }
}
