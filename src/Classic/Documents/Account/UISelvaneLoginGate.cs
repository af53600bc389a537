using Qel;

namespace Selvane;

/// <summary>
/// The gate before the login: the web site says whether this game may play now. It is told in turn of every press of the login button.
/// </summary>
public sealed class UISelvaneLoginGate : ListeningComponent
{
    SelvaneVersionGate gate;
    /// <summary>The forms of the login, which wait behind it.</summary>
    Element? forms;

    Element Screen => Get<Document>()!.Root!.Need("Screen");

    protected override void Listen(Wiring wiring)
    {
        Screen.Displayed = false;
        SelvaneVersionChecker.GateChanged += Show;
        wiring.AtEnd(() => SelvaneVersionChecker.GateChanged -= Show);
        wiring.Click(Screen.Need<Button>("quit"), () => Engine.Quit());
        wiring.Click(Screen.Need<Button>("go"), () =>
            QelWebLink.Open(gate == SelvaneVersionGate.UpdateRequired && SelvaneVersionChecker.StoreUrl is { Length: > 0 } store ? store : GameSite.Home));
        if (Scenes.FindComponent<UISelvaneLoginSceneManager>() is not { uiLoginSceneDocument.Root: { } root } form) return;
        forms = root;
        var name = root.Need<TextField>(form.uiLoginUsernameTextFieldName);
        wiring.Click(root.Need<Button>(form.uiLoginButtonName), () => Scenes.FindComponent<SelvaneVersionChecker>()?.TrackLoginAttempt(name.Value));
    }

    /// <summary>In the site's own words, where it has sent any.</summary>
    void Show(SelvaneVersionGate gate, string? message)
    {
        this.gate = gate;
        var isOutdated = gate == SelvaneVersionGate.UpdateRequired;
        Screen.Displayed = isOutdated || gate == SelvaneVersionGate.Maintenance;
        forms?.Enabled = !Screen.Displayed;
        Screen.Need<Label>("title").Text = isOutdated ? "Update required" : "The ferry rests";
        Screen.Need<Label>("words").Plain = message is { Length: > 0 } ? message
            : Translations.Say(isOutdated ? "A new chapter of the Vellumar has been written. Update to keep playing."
                : "The server is in maintenance mode, please try again later");
        Screen.Need<Button>("go").Text = isOutdated ? "Update" : "Web site";
    }

    [StandsIn(Setups.Documents, Made.AtTheLogin)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/login-gate", DocumentUi.Question);
        owner.Add<UISelvaneLoginGate>();
    }
}
