/*
 * Ties the login screen to the version checker's gates and to the web site's pages.
 * WireVersionGate subscribes OnVersionGate, which turns each report into the update or maintenance
 * overlay, or takes down the gate that is up. ShowGate and EndGate set gateShowing along with the
 * overlay. The wiring methods search under root, so they may run only once OnStarted has set it.
 */
using Selvane;

namespace Qel;

// What the web site decides, and the ways to its pages.
public sealed partial class QelLoginUI
{
    /// <summary>
    /// gateShowing keeps a report without a gate from hiding an overlay that no gate opened.
    /// updateOffered is never cleared, so one screen offers an optional update once.
    /// </summary>
    bool gateShowing, updateOffered;

    public static string SiteUrl => GameSite.Home;
    public static string ForgotUrl => SiteUrl + "/my-account/lost-password/";
    public static string AccountUrl => SiteUrl + "/my-account/";
    public static string ShopUrl => SiteUrl + "/shop";
    public static string DeleteAcctUrl => SiteUrl + "/delete-account/";
    public static string TermsUrl => SiteUrl + "/terms-of-service/";
    public static string PrivacyUrl => SiteUrl + "/privacy-policy/";

    void WireAccountLinks()
    {
        Link("forgotPasswordButton", ForgotUrl);
        Link("qel_createAccountWeb", AccountUrl);
        Link("qel_deleteAccount", DeleteAcctUrl);
        Link("qel_termsLink", TermsUrl);
        Link("qel_privacyLink", PrivacyUrl);
    }

    void Link(string button, string page) => OnPress(button, () => QelWebLink.Open(page));

    void WireSettingsButton() => OnPress("qel_settingsButton", static () =>
    {
        if (Door<IGameSettingsDoor>.Window is { } settings) settings.Toggle();
        else Log.Warning("[QelLoginUI] No QelGameSettingsUI in the scene — the settings button has nothing to open.");
    });

    void WireVersionGate()
    {
        // The event is static and can outlive this screen, so the unsubscription is left with
        // wiring, which OnDestroyed disposes.
        SelvaneVersionChecker.GateChanged += OnVersionGate;
        wiring.AtEnd(() => SelvaneVersionChecker.GateChanged -= OnVersionGate);
        HidePlaceholder("qel_maintEta");
        // Until a report says otherwise the copy is that of a required update, with the "later"
        // button hidden.
        ApplyUpdateCopy(required: true);
        OnPress("qel_updateStore", OpenStore);
        OnPress("qel_updateLater", EndGate);
        Link("qel_maintStatus", SiteUrl);
        // A gate covers the form's own way out, and the pointer cannot leave the window.
        foreach (var quit in root.FindAllByClass("qel-gate__quit")) wiring.Click(quit, static () => ClientAPI.Instance!.Quit());
    }

    void OnVersionGate(SelvaneVersionGate gate, string? message)
    {
        switch (gate)
        {
            // This guarded case must stand first: a repeated optional offer ends here, while a
            // required update still goes on to the next case.
            case SelvaneVersionGate.UpdateAvailable when updateOffered:
                break;
            case SelvaneVersionGate.UpdateAvailable or SelvaneVersionGate.UpdateRequired:
                updateOffered |= gate == SelvaneVersionGate.UpdateAvailable;
                ApplyUpdateCopy(required: gate == SelvaneVersionGate.UpdateRequired);
                ShowGate(UpdateOverlay);
                break;
            case SelvaneVersionGate.Maintenance:
                // Without a message the label keeps the text it has.
                if (!string.IsNullOrEmpty(message)) root.Find<Label>("qel_maintBody")?.Plain = message;
                ShowGate(MaintenanceOverlay);
                break;
            default:
                if (gateShowing) EndGate();
                break;
        }
    }

    /// <summary>
    /// CallOff has to run before ShowOverlay, since it acts only while the status overlay is the
    /// current one. Afterwards it would return false, and the wait would run on with its cancel
    /// button covered.
    /// </summary>
    void ShowGate(string name)
    {
        // It takes the place of whatever waits, and with that the way to end the wait.
        CallOff();
        gateShowing = true;
        ShowOverlay(name);
    }

    /// <summary>Ends the gate. A player who was choosing a name goes on with it: without one the login waits for ever.</summary>
    void EndGate()
    {
        gateShowing = false;
        ShowOverlay(IsPicking ? PickerOverlay : "");
    }

    void ApplyUpdateCopy(bool required)
    {
        var ownWords = required
            ? "A new chapter of the Vellumar has been written. Update to keep playing."
            : "A new chapter of the Vellumar has been written. Update now, or play on and update later.";
        var latest = VersionLabel(SelvaneVersionChecker.LatestLabel);
        root.Find<Label>("qel_updateTitle")?.Text = required ? "UPDATE REQUIRED" : "UPDATE AVAILABLE";
        // A message from the checker wins over the built-in words, and only the latter are
        // translated.
        root.Find<Label>("qel_updateBody")?.Plain = SelvaneVersionChecker.GateMessage is { Length: > 0 } sent ? sent : Translations.Say(ownWords);
        root.Find<Label>("qel_updateCurrent")?.Plain = VersionLabel(Engine.Options.Version);
        root.Find<Label>("qel_updateLatest")?.Plain = latest;
        // With no known latest version, both the label and its arrow disappear.
        root.Find("qel_updateLatest")?.Displayed = latest.Length > 0;
        root.Find("qel_updateArrow")?.Displayed = latest.Length > 0;
        root.Find("qel_updateLater")?.Displayed = !required;
    }

    /// <summary>
    /// "1.2" becomes "v1.2", but an empty version stays empty, which ApplyUpdateCopy relies on to
    /// hide the label.
    /// </summary>
    static string VersionLabel(string version) => version.Length > 0 ? "v" + version : "";

    static void OpenStore() => QelWebLink.Open(SelvaneVersionChecker.StoreUrl is { Length: > 0 } store ? store : SiteUrl);

    void HidePlaceholder(string name) => UITools.HideElement(root.Find(name));
}
