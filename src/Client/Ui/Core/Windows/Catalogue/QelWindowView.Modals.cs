/*
 * Opens and closes dialogs by switching a class on their scrims. Wire registers each scrim through
 * AddModal; after that ShowModal and HideModal keep the class and openModals in step and raise
 * ModalChanged, and the other ways of closing go through HideModal.
 */
namespace Qel;

// The dialogs within a window. Each is known by its scrim.
public sealed partial class QelWindowView
{
    const string ModalPrefix = "modal:";

    readonly Dictionary<string, Element> modals = [];
    /// <summary>The oldest first.</summary>
    readonly List<string> openModals = [];

    /// <summary>Tells the key, and whether that dialog is open now.</summary>
    public event Action<string, bool>? ModalChanged;

    public bool AnyModalOpen => openModals.Count > 0;

    public void ShowModal(string? key)
    {
        if (key is null || !modals.TryGetValue(key, out var scrim)) return;
        scrim.Classes.Add(ModalShown);
        scrim.BringToFront();
        // One entry per key, so that the single Remove in HideModal takes it off.
        if (!openModals.Contains(key)) openModals.Add(key);
        ModalChanged?.Invoke(key, true);
    }

    public void HideModal(string? key)
    {
        if (key is null || !modals.TryGetValue(key, out var scrim)) return;
        scrim.Classes.Remove(ModalShown);
        openModals.Remove(key);
        ModalChanged?.Invoke(key, false);
    }

    /// <summary>False when none was open.</summary>
    public bool HideTopModal()
    {
        if (!AnyModalOpen) return false;
        HideModal(openModals[^1]);
        return true;
    }

    public void HideAllModals()
    {
        // Newest first, and over a copy, since HideModal takes keys out of openModals.
        foreach (var key in Enumerable.Reverse(openModals).ToArray()) HideModal(key);
    }

    public void CloseEnclosingModal(Element? element)
    {
        var scrim = element?.SelfAndAncestors.FirstOrDefault(static above => above.Name.StartsWith(ModalPrefix, StringComparison.Ordinal));
        // "modal:buy" gives "buy"; outside a dialog the key is null and nothing happens.
        HideModal(scrim?.Name[ModalPrefix.Length..]);
    }

    void AddModal(string key, Element scrim)
    {
        modals[key] = scrim;
        scrim.Classes.Remove(ModalShown);
        scrim.On<Click>(click =>
        {
            // A click on something inside the dialog has another target and leaves it open.
            if (click.Target == scrim) HideModal(key);
        });
    }
}
