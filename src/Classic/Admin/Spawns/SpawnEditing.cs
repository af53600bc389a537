namespace Selvane;

/// <summary>
/// The spawns around an editor and the server's catalogues, as the server tells them, and all that an editor can ask for. The three editors
/// are views of it.
/// </summary>
/// <param name="isOpen">While the editor is closed nothing of it may stand in the world.</param>
/// <param name="isPlain">The oldest editor knows one kind of creature to a spawn, shows no areas, and places on whole metres.</param>
public sealed partial class SpawnEditing(Func<bool> isOpen, bool isPlain = false)
{
    public List<MobTemplate> mobTemplates { get; private set; } = [];
    public List<QuestTemplate> questTemplates { get; private set; } = [];
    public List<DialogueTemplate> dialogueTemplates { get; private set; } = [];
    public List<MerchantTableTemplate> merchantTables { get; private set; } = [];
    public Dictionary<int, PatrolPath> patrolPaths { get; private set; } = [];
    /// <summary>The spawns around, by the ids of their markers.</summary>
    public Dictionary<int, MobSpawn> mobSpawns { get; } = [];

    /// <summary>The one that is being made or changed.</summary>
    public MobSpawn? spawnInCreation { get; set; }
    /// <summary>The name of the walk that is drawn for it.</summary>
    public string patrolPointName = "";

    public bool showingMarker { get; private set; }
    public bool showingRoam { get; private set; }
    public bool showingAggro { get; private set; }

    /// <summary>The spawn that was clicked has come, and is the one to edit.</summary>
    public event Action? SpawnDataCame;

    public MobTemplate? GetMobTemplateByID(int id) => mobTemplates.Find(template => template.ID == id);

    /// <summary>"Mire (12)"; a line for a free slot, the id alone for a kind that the catalogue lacks.</summary>
    public string NameOf(int template) =>
        template < 0 ? "-" : GetMobTemplateByID(template) is { } known ? $"{known.name} ({template})" : $"({template})";

    public string NameOfPath(int path) => $"{path} {patrolPaths.GetValueOrDefault(path)?.name}";

    public void ShowMarkers(bool shown)
    {
        showingMarker = shown;
        foreach (var spawn in mobSpawns.Values) spawn.ShowMarker(shown);
    }

    /// <summary>The areas hang under the markers, and are seen only with them.</summary>
    public void ShowRoam(bool shown)
    {
        showingRoam = shown;
        if (shown && !showingMarker) ShowMarkers(true);
        foreach (var spawn in mobSpawns.Values) spawn.ShowRoam(shown);
    }

    public void ShowAggro(bool shown)
    {
        showingAggro = shown;
        if (shown && !showingMarker) ShowMarkers(true);
        foreach (var spawn in mobSpawns.Values) spawn.ShowAggro(shown);
    }

    /// <summary>Asks for the spawn whose marker was clicked in this frame.</summary>
    public static void SelectByClick()
    {
        WorldClicks.Take();
        if (!Input.WasPressed(Key.Mouse0) || Router.Pick(Input.Pointer) is not null || Camera.Main is not { } eye) return;
        if (Physics.Ray(eye.ScreenRay(Input.Pointer), out var hit, layers: Layers.Mask(Layers.Markers))
            && hit.Collider.Object.GetInParents<SpawnMarker>() is { } marker)
            SpawnSelected(marker.MarkerID);
    }

    static Template Art(string name) => Resources.Load<Template>("Admin/" + name)!;

    /// <summary>Plants a flag where the player stands.</summary>
    public void AddPoint(int lingerTime)
    {
        // With more of them the spawn would not go out in one piece, which costs the connection.
        const int MostPoints = 30;
        if (spawnInCreation?.patrolPoints.Count == MostPoints) ClientAPI.Write($"A patrol path has {MostPoints} points at most.");
        else if (ClientAPI.GetPlayerObject() is { } player)
            spawnInCreation?.patrolPoints.Add(new(Art("PatrolFlag").Make(player.Position, player.Orientation), lingerTime));
    }

    public void RemovePoint(PatrolPoint point)
    {
        spawnInCreation?.patrolPoints.Remove(point);
        point.marker.Destroy();
    }

    public void ClearPatrolPath()
    {
        foreach (var point in spawnInCreation?.patrolPoints ?? []) point.marker.Destroy();
        spawnInCreation?.patrolPoints.Clear();
        patrolPointName = "";
    }

    public void ClearSpawns()
    {
        spawnInCreation?.DeleteMarker();
        foreach (var spawn in mobSpawns.Values) spawn.DeleteMarker();
        mobSpawns.Clear();
    }

    /// <summary>Takes everything out of the world that the editor has put there.</summary>
    public void Close()
    {
        ClearSpawns();
        ClearPatrolPath();
    }

    /// <summary>Lets go of the spawn that was edited. Its flags go, its marker stays.</summary>
    public void Leave(MobSpawn? next = null)
    {
        ClearPatrolPath();
        spawnInCreation = next;
    }
}
