/*
 * Times the yard with its HUD before the urn is opened and again while it is open, so that the
 * difference is the window's cost. Between the two, an extension message in urn mode is handed
 * straight to NetworkAPI, after Open, so no connection has to deliver it.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>The open urn, with its turning rings, is to keep 30 frames a second.</summary>
static class UrnBench
{
    [Measures("urn")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        Inventory.Instance!.currencies[1] = new() { current = 250_000 };
        SceneObject.Build("Urn", owner => owner.Add<QelUrnWindow>());
        Pace.Measure("the yard, before the first opening");

        QelUrnWindow.Open();
        if (!QelUrnWindow.IsOpen) throw new InvalidOperationException("The urn does not open.");
        NetworkAPI.HandleExtensionMessage(new ExtensionMessage(1, false)
        {
            Properties =
            {
                ["ext_msg_subtype"] = "EnchantingMsg", ["PluginMessageType"] = "EnchantingUpdate", ["qelMode"] = "urn", ["qelUrnScale"] = 15_000L,
            },
        });
        Pace.Measure("the burning urn");
        Engine.Stop();
    }
}
