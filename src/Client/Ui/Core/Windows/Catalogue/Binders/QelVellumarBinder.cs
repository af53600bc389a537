/*
 * Fills the AccountFacts list once at each opening, since no event refreshes it, and answers the
 * window's verbs, of which only quit acts; the others end in Pending.
 */
namespace Qel;

/// <summary>Facts about the running client, and the way out.</summary>
public sealed class QelVellumarBinder : QelWindowBinder
{
    public override string WindowId => QelWindowCatalog.Vellumar;

    /// <summary>
    /// A frame cap of 60 shows as 60; zero or below shows as unlimited.
    /// </summary>
    protected override void Refresh() => View?.FillKv("AccountFacts",
    [
        ("Client", Engine.Options.Version, "t-dim"),
        ("Scene", Scenes.Active.Name, "t-dim"),
        ("Frame limit", Quality.FrameCap > 0 ? $"{Quality.FrameCap}" : "unlimited", null),
        ("Screen", $"{Screen.Width} × {Screen.Height}", null),
    ]);

    protected override void OnAction(string verb)
    {
        // A verb without a case here is ignored.
        switch (verb)
        {
            case "quit":
                Engine.Quit();
                break;
            case "signout" or "charselect":
                Pending(verb, "the logout countdown CanvasLogoutPanel owns — do not bypass it");
                break;
            case "applysettings":
                Pending(verb, "a public SelvaneSettings.Save() — it is private and only runs on quit");
                break;
        }
    }
}
