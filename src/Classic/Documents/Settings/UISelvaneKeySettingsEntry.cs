namespace Selvane;

/// <summary>An action with its two keys.</summary>
public sealed class UISelvaneKeySettingsEntry
{
    public readonly Element Root = Layout.Need("framework/key-row").CreateOne();
    public readonly Button button, altButton;
    readonly ListedAction action;

    public UISelvaneKeySettingsEntry(ListedAction action, string caption)
    {
        this.action = action;
        (Root.UserData, Root.Need<Label>("label").Text) = (this, caption);
        (button, altButton) = (Root.Need<Button>("button"), Root.Need<Button>("alt-button"));
    }

    public void Show(SelvaneKeySettings keys, bool canBePicked)
    {
        Root.Displayed = action.IsNeeded(keys);
        (button.Text, altButton.Text) = (action.Caption, action.AltCaption);
        button.Enabled = altButton.Enabled = canBePicked && action.Keys.canChange;
    }
}
