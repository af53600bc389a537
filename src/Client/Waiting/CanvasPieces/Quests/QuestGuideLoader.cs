namespace Selvane;

/// <summary>Fills the four sections of a guide with the quests of a built-in table. It knows nothing of the player's own.</summary>
public sealed class QuestGuideLoader : Component
{
    const string Table = "quests";
    const int Columns = 6;

    public QuestGuideEntryUI? questGuidePrefab;
    public SceneObject? beginnersQuestContainer, mainQuestContainer, worldQuestContainer, titleQuestContainer;

    protected override void OnStarted()
    {
        if (questGuidePrefab is null || Resources.Load<string>(Table) is not { } text) return;
        foreach (var line in text.Split('\n').Skip(1))
        {
            // Id, name, level, instructions, chain, who gives it.
            if (line.Split(',', StringSplitOptions.TrimEntries) is not { Length: >= Columns } quest || SectionOf(quest[4]).Live() is not { } section)
                continue;
            questGuidePrefab.Object.Copy(section).Get<QuestGuideEntryUI>()!.Setup(quest[1], quest[2], quest[3], quest[5]);
        }
    }

    SceneObject? SectionOf(string chain) => chain.ToLowerInvariant() switch
    {
        "beginnersquest" => beginnersQuestContainer,
        "mainquest" => mainQuestContainer,
        "worldquest" => worldQuestContainer,
        "titlequest" => titleQuestContainer,
        _ => null,
    };
}
