namespace Qel;

// What lies over the form; never more than one at a time.
public sealed partial class QelLoginUI
{
    const string StatusOverlay = "qel_statusOverlay", MaintenanceOverlay = "qel_maintOverlay", UpdateOverlay = "qel_updateOverlay";
    const string PickerOverlay = "qel_pickerOverlay";
    static readonly string[] OverlayNames = [StatusOverlay, MaintenanceOverlay, UpdateOverlay, "qel_downloadOverlay", PickerOverlay];

    /// <summary>The overlay that is shown; null for none.</summary>
    Element? overlay;
    /// <summary>Ends what the status line tells of; null where that must run its course.</summary>
    Action? callOff;

    /// <summary>Over everything but the boot veil.</summary>
    void PlaceOverlays()
    {
        if (root.Find("qel_overlays") is not { } overlays) return;
        var host = Host;
        overlays.Style.Position = Placement.Absolute;
        overlays.Style.Inset = 0;
        if (overlays.Parent != host)
        {
            Log.Warning($"[QelLoginUI] qel_overlays stood in {overlays.Parent?.Name ?? "?"} and was moved to the screen.");
            host.Add(overlays);
        }
        overlays.BringToFront();
        if (root.Find("qel_bootVeil") is { } veil && veil.Parent == host) veil.BringToFront();
        OnPress("qel_statusCancel", () => CallOff());
        wiring.Escape(root.Panel?.Order ?? 0, CallOff);
        // The Tab key still reaches the form, but keys press nothing that the pointer could not.
        wiring.On<Submit>(host, press =>
        {
            if (overlay is { IgnoresPointer: false } && !overlay.Holds(press.Target)) press.Stop();
        }, Way.Down);
    }

    public static void SetStatus(string text) => Tell("qel_statusText", text);

    /// <summary>The player reads it in the own language. Tags in it mean nothing, since servers and players write parts of it.</summary>
    static void Tell(string name, string text)
    {
        if (Find<Label>(name) is { } label) (label.RichText, label.Text) = (false, text);
    }

    /// <param name="callOff">For what may take minutes: the player can end it.</param>
    public static void ShowProgress(string text, Action? callOff = null)
    {
        SetStatus(text);
        instance?.callOff = callOff;
        Find<Button>("qel_statusCancel")?.Displayed = callOff is not null;
        ShowOverlay(StatusOverlay);
    }

    bool CallOff()
    {
        if (overlay?.Name != StatusOverlay || callOff is not { } end) return false;
        HideOverlays();
        end();
        return true;
    }

    public static void HideOverlays() => ShowOverlay("");

    /// <summary>A name that is none of theirs hides them all.</summary>
    public static void ShowOverlay(string name)
    {
        if (instance is not { } screen) return;
        var before = screen.overlay;
        screen.overlay = OverlayNames.Contains(name) ? Find<Element>(name) : null;
        foreach (var each in OverlayNames) Find<Element>(each)?.Displayed = each == name;
        if (screen.overlay == before) return;
        if (screen.overlay?.FindByClass(EnterClass) is { } card)
        {
            Enter(card, 30);
            QelUIMotionUI.Reveal(card, 40, 6);
        }
        if (screen.overlay is { IgnoresPointer: false } || before is { IgnoresPointer: false }) screen.FocusSoon();
    }

    /// <summary>Gives the keyboard to what lies on top, once that has been laid out.</summary>
    void FocusSoon() => root.Schedule.Once(() =>
    {
        if (IsLeaving || Popup is { IsVisible: true }) return;
        var top = overlay is { IgnoresPointer: false } ? overlay : Host;
        var fields = top.FindAll<TextField>().FindAll(field => field.IsShown);
        Element? first = fields.Find(field => field.Value.Length == 0) ?? fields.LastOrDefault();
        (first ?? top.FindAll<Button>().Find(button => button.IsShown))?.Focus();
    }, 60);
}
