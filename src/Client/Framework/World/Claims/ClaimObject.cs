namespace Selvane;

/// <summary>A piece that a player has built on a piece of land, or that hangs on the pointer until it has found its place.</summary>
public sealed partial class ClaimObject : Component
{
    public int id, templateID, claimID;
    /// <summary>The resource it was made from.</summary>
    public string modelPath = "";

    // Where it may stand. Set by its template.
    public BuildObjectPlacementType placementType;
    /// <summary>Grids of its own, in metres; 0 for that of the settings.</summary>
    public float horizontalSnapDistance, verticalSnapDistance;
    /// <summary>It turns its back to the wall that it hangs on.</summary>
    public bool autoRotateToHitNormal;
    public bool canHaveParent = true, requiresParent, allowChildren = true, canBeMoved = true;
    /// <summary>The box in which no other piece may stand, as the piece sees it; null for all its colliders.</summary>
    public Bounds? blockingVolume;
    /// <summary>The parts that have to fit into a place; empty for all that can be seen of it.</summary>
    public List<Renderer> placementMeshes = [];

    // How it is doing. Set by the server.
    public int health, maxHealth;
    public bool complete, finalStage, attackable, repairable;
    /// <summary>Nobody can help to build it.</summary>
    public bool solo;
    /// <summary>How long it has been built, and how long that takes; in milliseconds.</summary>
    public float currentTime, totalTime;
    /// <summary>The game time at which that was true, and by how much the work goes faster than the clock.</summary>
    public double lastBuildTimeUpdate, timeSpeed = 1;
    /// <summary>The items that it still needs, by template.</summary>
    public Dictionary<int, int> itemReqs = [];

    List<Collider>? solids;
    Vector3 standsAt;
    Quaternion standsTurned = Quaternion.Identity;

    /// <summary>"BUILDING", "REPAIRING" or empty; the server says "BUILD" and "REPAIR".</summary>
    public string Status
    {
        get;
        set => field = value switch { "REPAIR" => "REPAIRING", "BUILD" => "BUILDING", _ => "" };
    } = "";

    /// <summary>Empty for one that is still in the builder's hand.</summary>
    public string TemplateName => templateID > 0 ? WorldBuilder.Instance?.GetBuildObjectTemplate(templateID)?.buildObjectName ?? "" : "";

    /// <summary>Makes a piece on a claim. It outlives the scene, as the claim does.</summary>
    internal static ClaimObject Make(Template model, Claim claim, ClaimObjectData data)
    {
        ClaimObject? piece = null;
        SceneObject.Build(model.Name, root =>
        {
            model.Fill(root);
            piece = root.GetInChildren<ClaimObject>(inactive: true) ?? root.Add<ClaimObject>();
            piece.id = data.objectID;
            piece.templateID = data.templateID;
            piece.claimID = data.claimID;
            piece.modelPath = data.modelPath;
            piece.complete = data.complete;
            piece.finalStage = data.finalStage;
            piece.Update(data);
            piece.standsAt = claim.loc + data.loc;
            piece.standsTurned = data.orient.Normalised;
            root.SetPlace(piece.standsAt, piece.standsTurned);
        }, scene: Scenes.Kept);
        piece!.StateUpdated(data.state);
        return piece;
    }

    internal void Update(ClaimObjectData data)
    {
        health = data.health;
        maxHealth = data.maxHealth;
        solo = data.solo;
        Status = data.status;
        attackable = data.attackable;
        repairable = data.repairable;
        currentTime = data.currentBuildTime;
        totalTime = data.totalBuildTime;
        timeSpeed = data.timeSpeed;
        lastBuildTimeUpdate = data.lastBuildTimeUpdate;
    }

    internal void Update(ClaimObjectNews news)
    {
        health = news.Health;
        maxHealth = news.MaxHealth;
        solo = news.IsSolo;
        Status = news.Status;
        complete = news.IsComplete;
        finalStage = news.IsFinalStage;
        currentTime = news.Built;
        totalTime = news.Total;
        timeSpeed = news.Speed;
        lastBuildTimeUpdate = Clock.Time;
        itemReqs = news.Needs;
    }

    /// <summary>Puts it where the server has it, even out of the hand of whoever moves it.</summary>
    internal void StandAt(Vector3 position, Quaternion rotation)
    {
        standsAt = position;
        standsTurned = rotation.Normalised;
        if (WorldBuilderInterface.Instance?.currentReticle != Object) ReturnToPlace();
    }

    /// <summary>Undoes a move that the server has not taken.</summary>
    public void ReturnToPlace() => Object.SetPlace(standsAt, standsTurned);

    /// <summary>Whether something that fills a box would stand in it. To touch is enough.</summary>
    internal bool Blocks(Bounds box)
    {
        if (blockingVolume is { } volume) return volume.Transformed(Object.ToWorld).Overlaps(box);
        foreach (var solid in solids ??= Object.GetAllInChildren<Collider>())
            if (solid.Exists() && solid.Bounds.Overlaps(box)) return true;
        return false;
    }
}
