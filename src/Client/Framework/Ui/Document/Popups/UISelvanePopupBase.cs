namespace Selvane;

/// <summary>Tells the player something that cannot wait, or asks for a yes or no. A new message takes the place of the last.</summary>
public class UISelvanePopupBase : TimedPopup
{
    public Document? uiDialogPopupDocument;
    public string uiConfirmButtonName = "confirmButton", uiCancelButtonName = "cancelButton";

    readonly Wiring wiring = new();
    Button uiConfirmButton = null!, uiCancelButton = null!;
    Action? confirmAction, cancelAction;

    protected override Document? OwnDocument => uiDialogPopupDocument;
    protected override TextElement Counter => uiConfirmButton;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        uiConfirmButton = Need<Button>(uiConfirmButtonName);
        uiCancelButton = Need<Button>(uiCancelButtonName);
        wiring.Click(uiConfirmButton, () => confirmAction?.Invoke());
        wiring.Click(uiCancelButton, () => cancelAction?.Invoke());
    }

    protected override void OnDisabled() => wiring.Dispose();

    /// <summary>Shows each button for which there is an action. The dialog stays until one of them hides it.</summary>
    public bool ShowDialogPopup(string message, Action? confirm, string confirmButton, Action? cancel, string cancelButton)
    {
        confirmAction = Offer(uiConfirmButton, confirm, confirmButton);
        cancelAction = Offer(uiCancelButton, cancel, cancelButton);
        return Open(message);
    }

    public bool ShowDialogPopup(string message, string confirmButton = "CLOSE") =>
        ShowDialogPopup(message, () => HideDialogPopup(), confirmButton, null, "");

    /// <summary>A message without an answer, until somebody hides it.</summary>
    public bool ShowMessage(string message) => ShowDialogPopup(message, null, "", null, "");

    public bool HideDialogPopup()
    {
        confirmAction = cancelAction = null;
        return Close("Cannot hide popup dialog because it is already hidden!");
    }

    protected override void TimeOut() => HideDialogPopup();

    static Action? Offer(Button button, Action? action, string text)
    {
        UITools.SetShown(button, action is not null);
        if (action is not null) button.Text = text;
        return action;
    }
}
