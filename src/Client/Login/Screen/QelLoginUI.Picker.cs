/*
 * Runs the choice of a name: OpenPicker keeps the caller's two callbacks and shows the overlay,
 * SubmitPicker checks the name and hands it on, and ClosePicker drops the callbacks. After a
 * submit the picker stays open and locked until PickerBusy(false) or ClosePicker is called.
 */
using Selvane;

namespace Qel;

// Where somebody who has signed in for the first time chooses a name.
public sealed partial class QelLoginUI
{
    /// <summary>
    /// IsPicking is true while either callback is set, and EndGate uses it to bring the picker
    /// back.
    /// </summary>
    static Action<string>? pickerSubmit;
    static Action? pickerCancel;

    /// <summary>A name is being chosen, whatever lies over the picker.</summary>
    static bool IsPicking => (pickerSubmit, pickerCancel) != default;

    public static bool HasPicker => Find<Element>(PickerOverlay) is not null;

    void WirePicker()
    {
        OnPress("qel_pickerSubmit", SubmitPicker);
        OnPress("qel_pickerBack", static () =>
        {
            // Copied first because ClosePicker clears the field. Invoking it last lets the
            // callback open another overlay that stays.
            var cancel = pickerCancel;
            ClosePicker();
            cancel?.Invoke();
        });
        if (root.Find<TextField>("qel_pickerField") is { } field) wiring.Return(field, SubmitPicker);
    }

    public static void OpenPicker(string email, Action<string>? onSubmit, Action? onCancel)
    {
        if (!HasPicker) return;
        pickerSubmit = onSubmit;
        pickerCancel = onCancel;
        Find<TextField>("qel_pickerField")?.Value = "";
        Tell("qel_pickerHint", email.Length == 0
            ? "Pick the name other players will see. 4-20 letters or numbers."
            : $"Signed in as {email}. Pick the name other players will see.");
        PickerStatus("");
        PickerBusy(false);
        ShowOverlay(PickerOverlay);
    }

    public static void SubmitPicker()
    {
        // Return reaches the field while the buttons are locked.
        if (!HasPicker || Find<Button>("qel_pickerSubmit") is { Enabled: false }) return;
        var name = Find<TextField>("qel_pickerField")?.Value.Trim() ?? "";
        var fault = AccountRules.PickedNameFault(name);
        PickerStatus(fault ?? "Creating your account...");
        if (fault is not null) return;
        // Locked only if a callback will take the name, and before the call, so that a callback
        // which unlocks at once is not overruled.
        PickerBusy(pickerSubmit is not null);
        pickerSubmit?.Invoke(name);
    }

    public static void PickerStatus(string? message) => StatusLine.Write(Find<Label>("qel_pickerStatus"), message);

    public static void PickerBusy(bool busy)
    {
        Find<Button>("qel_pickerSubmit")?.Enabled = !busy;
        Find<Button>("qel_pickerBack")?.Enabled = !busy;
    }

    public static void ClosePicker()
    {
        pickerSubmit = null;
        pickerCancel = null;
        PickerBusy(false);
        PickerStatus("");
        // A gate or progress overlay that has replaced the picker stays up.
        if (instance?.overlay?.Name == PickerOverlay) HideOverlays();
    }
}
