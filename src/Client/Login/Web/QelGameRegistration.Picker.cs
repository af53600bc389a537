using Selvane;

namespace Qel;

// The name for an account that was made by signing in elsewhere.
public sealed partial class QelGameRegistration
{
    /// <summary>Status and locks go to the login screen's picker instead of the form.</summary>
    bool usingPicker;

    /// <summary>Gets a name that is well formed. The picker is locked until <see cref="SetBusy"/> or <see cref="ForceClosePanel"/>.</summary>
    public Action<string>? UsernamePicked { get; set; }
    public Action? PickerCancelled { get; set; }

    public static bool PickerAvailable => QelLoginUI.HasPicker;

    public void OpenUsernamePicker(string email)
    {
        if (!PickerAvailable)
        {
            Log.Warning("[QelRegistration] No username picker on the login document — a new social account cannot choose a name.");
            PickerCancelled?.Invoke();
            return;
        }
        usingPicker = true;
        IsBusy = false;
        QelLoginUI.OpenPicker(email, OnPickerNameSubmitted, OnPickerCancelled);
    }

    void OnPickerNameSubmitted(string name)
    {
        var fault = AccountRules.PickedNameFault(name);
        SetBusy(fault is null && UsernamePicked is not null);
        if (fault is null) UsernamePicked?.Invoke(name);
        else ShowStatus(fault);
    }

    void OnPickerCancelled()
    {
        usingPicker = false;
        IsBusy = false;
        PickerCancelled?.Invoke();
    }
}
