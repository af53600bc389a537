/*
 * Shows the button only while the mark says the player is an outlaw, and passes clicks to that
 * mark. Listen paints the first state. After that each frame calls mark.Update and repaints only
 * when it returns true.
 */
using Qel;

namespace Selvane;

/// <summary>An outlaw's button for fights between players.</summary>
public sealed class UISelvanePvpButton : ListeningComponent
{
    readonly PvpMark mark = new();

    public string enterPvpClassName = "enter-pvp-button", exitPvpClassName = "exit-pvp-button";

    Element Screen => Get<Document>()!.Root!.Need("Screen");

    protected override void Listen(Wiring wiring)
    {
        wiring.Click(Screen.Need<Button>("pvp-button"), mark.Clicked);
        Paint();
    }

    protected override void OnFrame()
    {
        if (mark.Update()) Paint();
    }

    void Paint()
    {
        Screen.Displayed = mark.IsOutlaw;
        var button = Screen.Need("pvp-button");
        // Opposite values, so with two different names the button carries just one of these
        // classes.
        button.Classes.Set(enterPvpClassName, mark.Enter);
        button.Classes.Set(exitPvpClassName, !mark.Enter);
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/pvp", DocumentUi.Hud);
        owner.Add<UISelvanePvpButton>();
    }
}
