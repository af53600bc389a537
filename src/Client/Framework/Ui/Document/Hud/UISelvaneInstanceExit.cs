using Qel;

namespace Selvane;

/// <summary>The way out of an arena or a dungeon. Elsewhere it is not there.</summary>
public sealed class UISelvaneInstanceExit : ListeningComponent
{
    public void LeaveInstance() => InstanceExit.LeaveInstance(this);

    protected override void Listen(Wiring wiring)
    {
        var exitButton = Get<Document>()!.Root!.Need<Button>("ExitButton");
        exitButton.Displayed = InstanceExit.IsArena || InstanceExit.IsDungeon;
        wiring.Click(exitButton, LeaveInstance);
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/instance-exit", DocumentUi.Hud);
        owner.Add<UISelvaneInstanceExit>();
    }
}
