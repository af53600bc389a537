namespace Selvane;

/// <summary>Something that a spawn is given out of one of the server's catalogues.</summary>
/// <param name="Offered">What can be chosen.</param>
/// <param name="Given">What the spawn has of it already; null where one choice closes the list.</param>
/// <param name="Choose">Gives it, or takes it back. -1 leaves the spawn without.</param>
public sealed record SpawnChoice(string Title, Func<IEnumerable<SpawnOption>> Offered, Func<IEnumerable<SpawnOption>>? Given, Action<int> Choose)
{
    public IEnumerable<SpawnOption> Search(string text, StringComparison how) => Offered().Where(option => option.Name.Contains(text, how));
}

public readonly record struct SpawnOption(int Id, string Name)
{
    public override string ToString() => $"{Id}. {Name}";
}

// All that can be chosen for the spawn in hand.
public sealed partial class SpawnEditing
{
    /// <param name="slot">From 0.</param>
    public SpawnChoice TemplateFor(int slot, bool alternate) => new(
        alternate ? "Alternate creature" : "Creature", () => mobTemplates.Select(static mob => new SpawnOption(mob.ID, mob.name)), null,
        id => spawnInCreation?.TemplatesOf(alternate)[slot] = id);

    public SpawnChoice QuestsStarted => Several("Quests it gives", Quests, static spawn => spawn.startsQuests);
    public SpawnChoice QuestsEnded => Several("Quests it ends", Quests, static spawn => spawn.endsQuests);
    public SpawnChoice Dialogues =>
        Several("Dialogues", () => dialogueTemplates.Select(static talk => new SpawnOption(talk.dialogueID, talk.title)),
            static spawn => spawn.startsDialogues);

    public SpawnChoice MerchantTable => new(
        "Merchant table", () => merchantTables.Select(static table => new SpawnOption(table.tableID, table.title)), null,
        id => spawnInCreation?.merchantTable = id);

    /// <summary>A known walk takes the place of one that is being drawn.</summary>
    public SpawnChoice Path => new("Patrol path", () => patrolPaths.Values.Select(static path => new SpawnOption(path.pathID, path.name)), null, id =>
    {
        ClearPatrolPath();
        spawnInCreation?.patrolPath = id;
    });

    IEnumerable<SpawnOption> Quests() => questTemplates.Select(static quest => new SpawnOption(quest.questID, quest.title));

    SpawnChoice Several(string title, Func<IEnumerable<SpawnOption>> catalogue, Func<MobSpawn, List<int>> listOf)
    {
        var ids = spawnInCreation is { } spawn ? listOf(spawn) : [];
        return new(title, () => catalogue().Where(option => !ids.Contains(option.Id)), () => ids.Select(id => new SpawnOption(id, NameOf(id))), id =>
        {
            if (id >= 0 && !ids.Remove(id)) ids.Add(id);
        });

        // The catalogue may lack what the spawn has.
        string NameOf(int id) => catalogue().FirstOrDefault(option => option.Id == id).Name ?? "";
    }
}
