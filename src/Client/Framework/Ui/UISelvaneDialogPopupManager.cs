namespace Selvane;

/// <summary>Tells the player something that cannot wait, or asks for a yes or no. A new message takes the place of the last.</summary>
public sealed class UISelvaneDialogPopupManager : Component
{
    public Document? uiDialogPopupDocument;

    Element screen = null!;
    Label messageLabel = null!;
    Button confirmButton = null!, cancelButton = null!;
    Action? confirmAction, cancelAction;
    Routine? timeout;

    public static UISelvaneDialogPopupManager? Instance { get => field.Live(); private set; }

    public bool IsVisible { get; private set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        var root = uiDialogPopupDocument?.Root ?? throw new InvalidOperationException("The dialog has no document.");
        T Find<T>(string name) where T : Element => root.Find<T>(name) ?? throw new InvalidOperationException($"The dialog's layout has no {typeof(T).Name} \"{name}\".");
        screen = Find<Element>("Screen");
        messageLabel = Find<Label>("messageLabel");
        confirmButton = Find<Button>("confirmButton");
        cancelButton = Find<Button>("cancelButton");
        confirmButton.Clicked += () => confirmAction?.Invoke();
        cancelButton.Clicked += () => cancelAction?.Invoke();
        screen.Style.Display = Display.None;
        IsVisible = false;
    }

    /// <summary>Shows each button for which there is an action. The dialog stays until one of them hides it.</summary>
    public bool ShowDialogPopup(string message, Action? confirm, string confirmText, Action? cancel, string cancelText)
    {
        if (IsVisible) HideDialogPopup();
        messageLabel.Text = message;
        confirmAction = Offer(confirmButton, confirm, confirmText);
        cancelAction = Offer(cancelButton, cancel, cancelText);
        screen.Style.Display = Display.Flex;
        return IsVisible = true;

        static Action? Offer(Button button, Action? action, string text)
        {
            button.Style.Display = action is null ? Display.None : Display.Flex;
            if (action is not null) button.Text = text;
            return action;
        }
    }

    public bool ShowDialogPopup(string message, string confirmText = "CLOSE") => ShowDialogPopup(message, () => HideDialogPopup(), confirmText, null, "");

    /// <summary>A message without an answer, until somebody hides it.</summary>
    public bool ShowMessage(string message) => ShowDialogPopup(message, null, "", null, "");

    public bool HideDialogPopup()
    {
        timeout?.Stop();
        if (!IsVisible)
        {
            Log.Warning("Cannot hide popup dialog because it is already hidden!", this);
            return false;
        }
        confirmAction = cancelAction = null;
        screen.Style.Display = Display.None;
        IsVisible = false;
        return true;
    }

    /// <summary>Hides the dialog after so many seconds, which count down on its confirm button.</summary>
    public void SetTimeout(int seconds)
    {
        timeout?.Stop();
        timeout = StartRoutine(CountDown(seconds, confirmButton.Text));
    }

    IEnumerable<Wait?> CountDown(int seconds, string text)
    {
        while (seconds-- > 0)
        {
            if (seconds > 0) confirmButton.Text = $"({seconds}) {text}";
            yield return Wait.RealSeconds(1);
        }
        HideDialogPopup();
    }
}
