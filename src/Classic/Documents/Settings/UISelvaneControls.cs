/*
 * Lists the actions with their keys in two grids and lets the player change them. A click on a
 * row's button starts KeyCapture for that action; ReadKey has to be called in each frame for the
 * capture to proceed. UpdateViewKeys redraws everything from the key settings and the state of the
 * capture, and is also handed to KeyCapture as its callback.
 */
using System.Text.RegularExpressions;

namespace Selvane;

/// <summary>The page with the keys of all actions. A click on one waits for another.</summary>
public sealed partial class UISelvaneControls
{
    readonly Element controlsGrid, windowsGrid, changeInfoPanel;
    readonly UIDropdown dodgeOptionDropdown;
    readonly List<UISelvaneKeySettingsEntry> rows = [];
    readonly KeyCapture capture;

    /// <param name="changeInfoPanel">Shown while a key is awaited.</param>
    public UISelvaneControls(Component window, Wiring wiring, Element page, Element changeInfoPanel)
    {
        this.changeInfoPanel = changeInfoPanel;
        controlsGrid = page.Need("controls-grid");
        windowsGrid = page.Need("windows-grid");
        dodgeOptionDropdown = page.Need<UIDropdown>("dodge-type");
        capture = new(window, UpdateViewKeys);
        controlsGrid.Clear();
        windowsGrid.Clear();
        // Without key settings no rows are made and nothing is wired, and both grids stay empty.
        if (SelvaneSettings.Instance?.GetKeySettings() is not { } keys) return;
        foreach (var action in ListedAction.All(keys)) AddRow(wiring, action);
        wiring.On<ValueChange<int>>(dodgeOptionDropdown, change => ChangeDodgeOption(change.Value));
        wiring.Event(EVENTS.KEY_UPDATE_VIEW, UpdateViewKeys);
        // A capture still waiting when the wiring ends is ended with it.
        wiring.AtEnd(EndCapture);
        UpdateViewKeys();
    }

    public void ChangeKey(string name) => capture.Begin(name, alternative: false);
    public void ChangeAltKey(string name) => capture.Begin(name, alternative: true);

    /// <summary>Once in each frame.</summary>
    public void ReadKey() => capture.Read();

    /// <summary>Leaves the keys as they are.</summary>
    public void EndCapture() => capture.End();

    /// <param name="index">0 for tapping twice, 1 for a key.</param>
    public void ChangeDodgeOption(int index)
    {
        // Index 0 turns tapping twice on, any other index turns it off; UpdateViewKeys maps the
        // flag back to 0 or 1.
        SelvaneSettings.Instance?.GetKeySettings()?.dodgeDoubleTap = index == 0;
        UpdateViewKeys();
    }

    public void UpdateViewKeys()
    {
        if (SelvaneSettings.Instance?.GetKeySettings() is not { } keys) return;
        // While one key is awaited no row can be picked, so a second capture cannot be started
        // from the rows.
        foreach (var row in rows) row.Show(keys, canBePicked: !capture.IsOn);
        changeInfoPanel.Displayed = capture.IsOn;
        // Set silently, or the change would call ChangeDodgeOption, which calls this method again.
        dodgeOptionDropdown.SetSilently(keys.dodgeDoubleTap ? 0 : 1);
    }

    void AddRow(Wiring wiring, ListedAction action)
    {
        var row = new UISelvaneKeySettingsEntry(action, Translations.Say(Worded(action.Name)));
        wiring.Click(row.button, () => ChangeKey(action.Name));
        wiring.Click(row.altButton, () => ChangeAltKey(action.Name));
        (action.OpensWindow ? windowsGrid : controlsGrid).Add(row.Root);
        rows.Add(row);
    }

    /// <summary>"moveForward" is the term "Move Forward".</summary>
    static string Worded(string name)
    {
        // A space goes between a small letter and the capital after it: in "moveForward" the pair
        // "eF" becomes "e F", and the first letter is then raised. Capitals in a row stay
        // together, so "openUIPanel" gives "Open UIPanel".
        var words = WordEnd().Replace(name, "$1 $2");
        return words.Length == 0 ? words : char.ToUpperInvariant(words[0]) + words[1..];
    }

    [GeneratedRegex("([a-z])([A-Z])")]
    private static partial Regex WordEnd();
}
