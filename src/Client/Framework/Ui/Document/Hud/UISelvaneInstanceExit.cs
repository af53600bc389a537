using Qel;

namespace Selvane;

/// <summary>The way out of an arena or a dungeon. Elsewhere it is not there.</summary>
public sealed class UISelvaneInstanceExit : ListeningComponent
{
    static bool IsArena => SelvaneSettings.Instance?.ArenaInstances.Contains(Scenes.Active.Name) is true;
    static bool IsDungeon => SelvaneSettings.Instance?.DungeonInstances.Contains(Scenes.Active.Name) is true;

    public void LeaveInstance()
    {
        if (IsArena) Ask("Are you sure you want exit arena", "arena.leaveArena");
        else if (IsDungeon) Ask("Are you sure you want exit instance", "sv.leaveInstance");
    }

    protected override void Listen(Wiring wiring)
    {
        var exitButton = Get<Document>()!.Root!.Need<Button>("ExitButton");
        exitButton.Displayed = IsArena || IsDungeon;
        wiring.Click(exitButton, LeaveInstance);
    }

    void Ask(string term, string request) => new Question
    {
        Message = $"{Translations.Say(term)}?",
        Verb = "Leave",
        WayOut = "Stay",
        Yes = () => NetworkAPI.SendRequest(request),
    }.Put(this);

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/instance-exit", DocumentUi.Hud);
        owner.Add<UISelvaneInstanceExit>();
    }
}
