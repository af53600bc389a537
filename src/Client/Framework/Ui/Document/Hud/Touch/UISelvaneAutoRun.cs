/*
 * Switches auto-run through the input controller; the icon is lit by the "AUTO_RUN" event and not
 * by the press itself.
 */
namespace Selvane;

/// <summary>The button by which a finger lets the player run on.</summary>
public sealed class UISelvaneAutoRun : ListeningComponent
{
    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        var icon = root.Need("auto-run-button-icon");
        wiring.Click(root.Need<Button>("auto-run-button"), Toggle);
        // Only "Y" as the first argument lights the icon; other arguments, or none, put it out.
        wiring.Event("AUTO_RUN", told => Show(told.eventArgs is ["Y", ..]));
        // Read once here, since a run may have begun before this listened.
        Show(ClientAPI.GetInputController() is { autoRun: true });

        void Show(bool runs) => icon.Classes.Set("mobile-auto-run-button-active", runs);
    }

    static void Toggle()
    {
        Router.CountOnce();
        var input = ClientAPI.GetInputController();
        if (input is { autoRun: true }) input.AutoRunOFF();
        else input?.AutoRunON();
    }
}
