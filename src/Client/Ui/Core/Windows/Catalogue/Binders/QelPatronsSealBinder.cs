/*
 * Shows a fixed notice in place of the window's former content, whichever event arrives. The only
 * verb it answers, extendvip, is passed to Pending with what it would need.
 */
namespace Qel;

/// <summary>A retired window, which points to what has replaced it.</summary>
public sealed class QelPatronsSealBinder : QelEventBinder
{
    public override string WindowId => QelWindowCatalog.PatronsSeal;

    protected override string[] Events => ["VIP_UPDATE", "VIPS_UPDATE", "VIP_SHOW"];

    protected override void Refresh()
    {
        if (View is not { } view) return;
        view.SetBlank("SealBoons", "The seal has been replaced by Redorazurav's Patronage.", "OPEN THE PATRONAGE FROM THE MENU");
        view.SetSubtitle("Retired");
        view.SetStatus("Retired");
    }

    protected override void OnAction(string verb)
    {
        if (verb == "extendvip") Pending(verb, "an in-client purchase path — the seal is sold through the web shop and mailed");
    }
}
