using Qel;

namespace Selvane;

/// <summary>The way out of an arena or a dungeon. Elsewhere it is not there.</summary>
public sealed class UISelvaneInstanceExit : ListeningComponent
{
    public void LeaveInstance() => InstanceExit.LeaveInstance(this);

    protected override void Listen(Wiring wiring)
    {
        var exitButton = Get<Document>()!.Root!.Need<Button>("ExitButton");
        wiring.Click(exitButton, LeaveInstance);
        // A match may begin and end without a change of scene.
        wiring.Events([EVENTS.ARENA_SCORE_SETUP, EVENTS.ARENA_SCORE_UPDATE], ShowIfNeeded);
        wiring.Reply("arena_end", _ => ShowIfNeeded());
        ShowIfNeeded();

        void ShowIfNeeded() => exitButton.Displayed = InstanceExit.IsNeeded;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/instance-exit", DocumentUi.Hud);
        owner.Add<UISelvaneInstanceExit>();
    }
}
