/*
 * Lists the actions with their keys and lets the player change them. OnCreated builds one row for
 * each action; a click on a key starts the shared KeyCapture, which OnFrame reads each frame.
 * UpdateViewKeys repaints everything from the key settings and the state of the capture, and is
 * also handed to the capture as its callback.
 */
namespace Selvane;

/// <summary>The keys of all actions. A click on one waits for another.</summary>
public sealed class CanvasControls : ListeningComponent
{
    public CanvasKeySettingsEntry uiKeyPrefab = null!;
    public SceneObject controlsGrid = null!, windowsGrid = null!;
    /// <summary>Dodging by a double tap, or by a key.</summary>
    public CanvasDropDown? dodgeOptionDropdown;
    /// <summary>Shown while a key is awaited.</summary>
    public SceneObject? changeInfoPanel;

    readonly List<CanvasKeySettingsEntry> rows = [];
    KeyCapture capture = null!;

    static SelvaneKeySettings? Keys => SelvaneSettings.Instance?.GetKeySettings();

    public void ChangeKey(string name) => capture.Begin(name, alternative: false);
    public void ChangeAltKey(string name) => capture.Begin(name, alternative: true);

    public void ChangeDodgeOption(int value)
    {
        // Entry 0 is the double tap and any other the key; UpdateViewKeys maps the setting back
        // the same way.
        Keys?.dodgeDoubleTap = value == 0;
        UpdateViewKeys();
    }

    public void UpdateViewKeys()
    {
        if (Keys is not { } keys) return;
        foreach (var row in rows)
        {
            // Rows are hidden and not removed, so an action that is needed again later comes back.
            row.Object.Active = row.action.IsNeeded(keys);
            // While a key is awaited no other can be picked, since there is only one capture.
            row.Show(canBePicked: !capture.IsOn);
        }
        changeInfoPanel?.Active = capture.IsOn;
        dodgeOptionDropdown?.SetSilently(keys.dodgeDoubleTap ? 0 : 1);
    }

    protected override void OnCreated()
    {
        // Made before the early return below, because Listen and OnFrame use it even when there
        // are no settings and hence no rows.
        capture = new(this, UpdateViewKeys);
        if (Keys is not { } keys) return;
        foreach (var action in ListedAction.All(keys)) AddRow(action);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.KEY_UPDATE_VIEW, UpdateViewKeys);
        // Ends a capture that is still waiting when the listening stops.
        wiring.AtEnd(capture.End);
        UpdateViewKeys();
    }

    protected override void OnFrame() => capture.Read();

    void AddRow(ListedAction action)
    {
        var row = uiKeyPrefab.Object.Copy(action.OpensWindow ? windowsGrid : controlsGrid).Get<CanvasKeySettingsEntry>()!;
        row.Name = action.Name;
        row.action = action;
        row.button?.Clicked += () => ChangeKey(action.Name);
        row.altButton?.Clicked += () => ChangeAltKey(action.Name);
        rows.Add(row);
    }
}
