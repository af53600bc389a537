/*
 * Ties each setting to a control of one window. Build wires the controls and fills painters with
 * actions that copy the current values into them, and Paint runs that whole list. A user's choice
 * goes the other way: it calls the setter, then PaintSoon, so that whatever else shows the same
 * setting follows. Apart from the window, OnStarted seeds and applies the stored values when the
 * component starts.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>
/// The compact settings of the login. As the first of all settings views it also gives a new device its defaults, and puts the stored
/// frame rate and render scale in force.
/// </summary>
[StandsIn(Setups.All, Made.AtTheLogin)]
[Order(ComponentStep.Followers)] // After the settings, which read their record when they start.
public sealed class QelGameSettingsUI() : GameWindow<QelGameSettingsUI>("settings/compact", order: 100), IGameSettingsDoor
{
    /// <summary>Up to this width for each unit of height, the two columns stand one above the other.</summary>
    const float TallAspect = 1.45f;
    const string Chosen = "qel-seg--on";

    static readonly int[] FrameRates = [30, 60, 120];

    /// <summary>For a scene that has a character to log out.</summary>
    public bool showLogout;

    /// <summary>
    /// Filled by Build and run in order by Paint; the order matters where one painter reads what an
    /// earlier one has set.
    /// </summary>
    readonly List<Action> painters = [];

    public override bool TakesEscape => true;
    protected override string Title => "Game Settings";
    protected override bool MayOpen => true;

    /// <summary>
    /// Looked up afresh at each use. While it is null, the PvP title toggle shows off and a change
    /// to it is dropped.
    /// </summary>
    static SelvaneGeneralSettings? General => SelvaneSettings.Instance?.GetGeneralSettings();

    public void ResetToDefaults()
    {
        // This changes the values behind the controls, which show them only after the next paint.
        SeededDefaults.Restore();
        PaintSoon();
    }

    protected override void OnStarted()
    {
        // Seeding comes first, so that a new device's defaults are there when the stored values
        // are applied.
        SeededDefaults.SeedIfFirstLaunch();
        DisplayPreferences.ApplyStored();
    }

    protected override void Build(Wiring wiring)
    {
        // Without this, another Build would leave the painters of the earlier controls in the
        // list.
        painters.Clear();
        WireChrome(wiring);
        WireSegments(wiring);
        WireToggle(wiring, "qel_set_showTitle", () => DisplayPreferences.ShowTitles, on => DisplayPreferences.ShowTitles = on);
        WireToggle(wiring, "qel_set_showPvpTitle", () => General is { showPvpTitle: true }, on => General?.showPvpTitle = on);
        WireToggle(wiring, "qel_set_showFps", () => DisplayPreferences.ShowFps, on => DisplayPreferences.ShowFps = on);
        foreach (var channel in AudioChannel.All) WireVolume(wiring, channel);
        WireLists(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        SelvaneSettings.Instance?.OpenWindow(this);
        // Or keys would go on writing into the form behind it.
        Need("qel_settingsWindow").Focus();
    }

    protected override void Paint() => painters.ForEach(static paint => paint());

    protected override void Closed()
    {
        SelvaneSettings.Instance?.CloseWindow(this);
        // Setters run at every change, but the saving waits until the window closes.
        SelvaneSettings.SaveAll();
    }

    protected override void Dock()
    {
        base.Dock();
        // With 1280x1024 the limit is 1484.8, so the columns are stacked; with 1920x1080 it is
        // 1566, so they stand side by side.
        Need("qel_settingsWindow").Classes.Set("qel-set--tall", Screen.Width <= Screen.Height * TallAspect);
    }

    void WireChrome(Wiring wiring)
    {
        Need("qel_settingsWindow").Focusable = true;
        // Read only here, so a later change of the field needs another Build to show.
        Need("qel_set_logout").Displayed = showLogout;
        wiring.On<PointerDown>(Need("qel_set_veil"), _ => Close());
        wiring.Click(Need<Button>("qel_set_reset"), ResetToDefaults);
        wiring.Click(Need<Button>("qel_set_logout"), QelLogout.Request);
        wiring.Click(Need<Button>("qel_set_exit"), static () =>
        {
            SelvaneSettings.SaveAll();
            Engine.Quit();
        });
    }

    void WireSegments(Wiring wiring)
    {
        // A frame rate outside this list leaves all of these buttons unmarked.
        foreach (var rate in FrameRates)
            WireSegment(Need<Button>(Invariant($"qel_set_fps{rate}")), () => DisplayPreferences.FrameRate == rate,
                () => DisplayPreferences.PickFrameRate(rate));

        foreach (var (index, language) in QelLocalize.Languages.Index())
        {
            var chip = new Button { Text = language.Display, Classes = { "qel-seg__btn" } };
            Need("qel_set_langChips").Add(chip);
            WireSegment(chip, () => QelLocalize.CurrentIndex == index, () => QelLocalize.SetLanguage(index));
        }

        void WireSegment(Button button, Func<bool> isChosen, Action choose)
        {
            painters.Add(() => button.Classes.Set(Chosen, isChosen()));
            // The choice is made before the repaint, which also takes the mark off the button
            // chosen before.
            wiring.Click(button, choose + PaintSoon);
        }
    }

    void WireToggle(Wiring wiring, string name, Func<bool> get, Action<bool> set) => Bind(wiring, Need<Toggle>(name), get, set);

    void WireVolume(Wiring wiring, AudioChannel channel)
    {
        var slider = Need<IntegerSlider>($"qel_set_{channel.Name}");
        var value = Need<Label>($"qel_set_{channel.Name}Val");
        Bind(wiring, slider, () => (int)MathF.Round(channel.Percent), percent => channel.Percent = percent);
        // Must come after Bind, whose painter sets the slider that this one reads.
        painters.Add(() => value.Text = Invariant($"{slider.Value}"));
    }

    void WireLists(Wiring wiring)
    {
        var scales = Need<DropDown>("qel_set_renderScale");
        scales.Choices = [.. DisplayPreferences.RenderScales.Select(scale => scale.Label)];
        Bind(wiring, scales, () => DisplayPreferences.ScaleIndex, index => DisplayPreferences.ScaleIndex = index);

        var presets = Need<DropDown>("qel_set_quality");
        var applier = QualityPresetApplier.Instance;
        List<string> names = [.. applier.Presets.Select(preset => preset.displayName)];
        presets.Choices = names;
        // An unknown name gives -1, shown as the first preset. The names keep the order of
        // Presets, so one index serves both.
        Bind(wiring, presets, () => Math.Max(0, names.IndexOf(applier.CurrentName)),
            index => applier.Apply(applier.Presets.ElementAtOrDefault(index), persist: true));
    }

    void Bind<T>(Wiring wiring, Control<T> control, Func<T> get, Action<T> set)
    {
        // Set silently, since a change event here would call the setter and ask for yet another
        // paint.
        painters.Add(() => control.SetSilently(get()));
        wiring.On<ValueChange<T>>(control, change =>
        {
            set(change.Value);
            PaintSoon();
        });
    }
}
