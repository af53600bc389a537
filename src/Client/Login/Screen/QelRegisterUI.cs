/*
 * Drives the registration form in the login document and hands its input to QelGameRegistration.
 * OnEnabled keeps calling TryWire until the form, the service and the submit button have been
 * found; TryWire then binds the controls and sets this object as the service's View. After that,
 * Submit calls the service, which reads the fields through the text properties and answers through
 * SetMode, SetStatus, SetBusy, Show and Hide. Those rely on root, panel and submit, which is why
 * View is set only once they are filled.
 */
using static Qel.QelGameRegistration;

namespace Qel;

/// <summary>
/// The form for a new account on the login screen, and the one for the code that follows it. It keeps nothing but what the fields hold.
/// </summary>
[Needs(typeof(Document))]
public sealed class QelRegisterUI : Component, IRegisterView
{
    const int MostAttempts = 40;
    const string CodeGroup = "qel_registerCodeGroup";

    public QelGameRegistration? registration;

    readonly Wiring wiring = new();
    Element root = null!, panel = null!;
    TextField? fUser, fPass, fConfirm, fEmail, fEmailConfirm, fCode;
    Button submit = null!;
    Button? close;
    PanelMode mode;

    public string User => fUser?.Value ?? "";
    public string Email => fEmail?.Value ?? "";
    public string EmailConfirm => fEmailConfirm?.Value ?? "";
    public string Pass => fPass?.Value ?? "";
    public string Confirm => fConfirm?.Value ?? "";
    public string Code => fCode?.Value ?? "";

    /// <summary>
    /// Fields that the document lacks drop out here, so the loops over this need no null checks.
    /// </summary>
    IEnumerable<TextField> Fields => new[] { fUser, fPass, fConfirm, fEmail, fEmailConfirm, fCode }.OfType<TextField>();

    protected override void OnEnabled()
    {
        if (Get<Document>()!.Root is not { } shown) return;
        root = shown;
        var attempts = 0;
        var wired = false;
        // Tries end at the first success or at the 40th failure. Only a failure counts towards
        // attempts, so the warning comes once at the most, and not when the last try succeeds.
        wiring.Every(root, 50, () =>
        {
            wired = TryWire();
            if (!wired && ++attempts == MostAttempts)
                Log.Warning("[QelRegisterUI] panel_register never appeared — registration is NOT routed to the the web site flow.");
        }).Until(() => wired || attempts == MostAttempts);
    }

    protected override void OnDisabled()
    {
        // Lets go only while this form is still the service's view, so that another one that has
        // taken its place stays connected.
        if (registration?.View == this) registration.View = null;
        wiring.Dispose();
    }

    /// <summary>
    /// Looks up all that is indispensable before it binds anything. A failed try therefore leaves
    /// no handlers behind, and the next can start afresh without doubling clicks.
    /// </summary>
    bool TryWire()
    {
        if (root.Find("panel_register") is not { } form) return false;
        registration ??= Scenes.FindComponent<QelGameRegistration>(inactive: true);
        if (registration is not { } service)
        {
            Log.Warning("[QelRegisterUI] No QelGameRegistration in the scene — account creation would fall back to Selvane's server-side CreateAccount.");
            return false;
        }
        if (root.Find<Button>("qel_registerSubmit") is not { } button)
        {
            Log.Warning("[QelRegisterUI] qel_registerSubmit missing from the document.");
            return false;
        }
        panel = form;
        submit = button;
        Bind();
        service.View = this;
        Restart();
        Hide();
        return true;
    }

    void Bind()
    {
        fUser = root.Find<TextField>("registerUsername");
        fPass = root.Find<TextField>("registerPassword");
        fConfirm = root.Find<TextField>("registerPasswordConfirm");
        fEmail = root.Find<TextField>("registerEmail");
        fEmailConfirm = root.Find<TextField>("registerEmailConfirm");
        fCode = root.Find<TextField>("qel_registerCode");
        close = root.Find<Button>("registerCloseButton");
        wiring.Click(submit, Submit);
        if (close is not null) wiring.Click(close, Restart);
        if (root.Find<Button>("registerOpenButton") is { } open) wiring.Click(open, Restart);
        foreach (var field in Fields) wiring.Return(field, Submit);
    }

    /// <summary>
    /// Returns to the registration fields and clears the status, but leaves what was typed; only
    /// Clear empties the fields.
    /// </summary>
    void Restart()
    {
        SetMode(PanelMode.Register, null);
        SetStatus("");
    }

    void Submit()
    {
        // The button and the return key in every field both end here, so the mode alone decides
        // which request is made.
        if (mode == PanelMode.VerifyCode) registration?.SubmitCode();
        else registration?.SubmitRegistration();
    }

    public void Clear()
    {
        foreach (var field in Fields) field.Value = "";
        SetStatus("");
    }

    /// <summary>
    /// Any mode but VerifyCode shows the registration fields, PickUsername included. The email is
    /// not used here.
    /// </summary>
    public void SetMode(PanelMode mode, string? email)
    {
        this.mode = mode;
        var verifying = mode == PanelMode.VerifyCode;
        // Equal truth values mean shown: while verifying, only fCode passes; otherwise every field
        // but fCode does.
        foreach (var field in Fields) field.Displayed = verifying == (field == fCode);
        foreach (var group in root.FindAllByClass("qel-reg__group")) group.Displayed = !verifying;
        root.Find(CodeGroup)?.Displayed = verifying;
        submit.Text = verifying ? "VERIFY" : "REGISTER";
        if (!verifying || fCode is null) return;
        fCode.Value = "";
        // Focus waits for the layout because the field may have been hidden until just now.
        fCode.Schedule.AfterLayout(fCode.Focus);
    }

    public void SetStatus(string message) => StatusLine.Write(root.Find<Label>("qel_registerStatus"), message);

    public void SetBusy(bool busy)
    {
        submit.Enabled = !busy;
        close?.Enabled = !busy;
    }

    public void Show() => ShowForm(true);
    public void Hide() => ShowForm(false);

    void ShowForm(bool shown)
    {
        panel.Displayed = shown;
        root.Find("panel_login")?.Displayed = !shown;
    }
}
