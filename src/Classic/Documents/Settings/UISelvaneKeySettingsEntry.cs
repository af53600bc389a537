/*
 * Shows one action with its two keys as a row: the constructor builds the row from its layout and
 * finds the parts, and Show refills them from the action whenever the keys or the picking state
 * have changed.
 */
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
        Root.UserData = this;
        Root.Need<Label>("label").Text = caption;
        button = Root.Need<Button>("button");
        altButton = Root.Need<Button>("alt-button");
    }

    public void Show(SelvaneKeySettings keys, bool canBePicked)
    {
        Root.Displayed = action.IsNeeded(keys);
        button.Text = action.Caption;
        altButton.Text = action.AltCaption;
        // Both buttons share one state, so an action whose keys cannot change stays disabled even
        // while picking is allowed.
        button.Enabled = altButton.Enabled = canBePicked && action.Keys.canChange;
    }
}
