namespace Selvane;

/// <summary>The keys of all actions. A click on one waits for another.</summary>
public sealed class CanvasControls : ListeningComponent
{
    /// <summary>The type of the keys that open windows; those of the character have 0.</summary>
    const int OfWindows = 1;
    const string Dodge = "dodge";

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
        Keys?.dodgeDoubleTap = value == 0;
        UpdateViewKeys();
    }

    public void UpdateViewKeys()
    {
        if (Keys is not { } keys) return;
        foreach (var row in rows)
        {
            row.Object.Active = row.action != Dodge || !keys.dodgeDoubleTap;
            row.Show(canBePicked: !capture.IsOn);
        }
        changeInfoPanel?.Active = capture.IsOn;
        dodgeOptionDropdown?.SetSilently(keys.dodgeDoubleTap ? 0 : 1);
    }

    protected override void OnCreated()
    {
        capture = new(this, UpdateViewKeys);
        if (Keys is not { } keys) return;
        foreach (var name in SelvaneKeySettings.Names) AddRow(name, keys.Binding(name));
        foreach (var action in keys.additionalActions)
            if (action.type == 0) AddRow(action.name, action);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.KEY_UPDATE_VIEW, UpdateViewKeys);
        wiring.AtEnd(capture.End);
        UpdateViewKeys();
    }

    protected override void OnFrame() => capture.Read();

    void AddRow(string name, SelvaneKeyDefinition keys)
    {
        if (!keys.show || keys.type is not (0 or OfWindows)) return;
        var row = uiKeyPrefab.Object.Copy(keys.type == OfWindows ? windowsGrid : controlsGrid).Get<CanvasKeySettingsEntry>()!;
        (row.Name, row.action, row.def) = (name, name, keys);
        row.button?.Clicked += () => ChangeKey(name);
        row.altButton?.Clicked += () => ChangeAltKey(name);
        rows.Add(row);
    }
}
