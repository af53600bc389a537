namespace Selvane;

// How objects come into the world: first they are announced, then their looks are told, and when it is their turn they get a body.
public sealed partial class SelvaneWorldManager
{
    /// <summary>An object that has no body yet.</summary>
    public sealed record ObjectStub(string name, ObjectNodeType objectType, bool followTerrain, Vector3 position, Quaternion rotation,
        Vector3 direction, long lastInterp);

    readonly Dictionary<long, ObjectStub> objectStubs = [];
    /// <summary>Objects that wait for a body, the first come first.</summary>
    readonly List<ModelInfoMessage> modelsToLoad = [];
    /// <summary>Models that the server has named in vain; each is logged once.</summary>
    readonly HashSet<string> missingModels = [];

    public ObjectStub? GetObjectStub(long oid)
    {
        lock (objectStubs) return objectStubs.GetValueOrDefault(oid);
    }

    public void AddObjectStub(long oid, string name, Vector3 location, Vector3 direction, long lastInterp,
        Quaternion orientation, Vector3 scale, ObjectNodeType objectType, bool followTerrain)
    {
        SelvaneLogger.LogDebugMessage($"In AddObjectStub - oid: {oid}; name: {name}; objType: {objectType}, followTerrain: {followTerrain}, location: {location}, orient: {orientation} and direction: {direction}");
        var stub = new ObjectStub(name, objectType, followTerrain, location, orientation, direction, lastInterp);
        lock (objectStubs) objectStubs[oid] = stub;
        GetObjectNode(oid)?.Appear(stub);
        if (oid == playerId) PlayerStubInitialized = true;
        leaving.Remove(oid);
    }

    void HandleNewObject(NewObjectMessage message)
    {
        if (message.Name.Contains("_ign_") && SelvaneClient.Instance is { IgnoreProps: true }) return;
        AddObjectStub(message.ObjectId, message.Name, message.Location, message.Direction, message.LastInterp, message.Orientation,
            message.ScaleFactor, message.ObjectType, message.FollowTerrain);
    }

    void HandleModelInfo(ModelInfoMessage message)
    {
        SelvaneLogger.LogDebugMessage($"Got the looks of {message.Oid}");
        AddObject(message, createNode: true);
    }

    /// <summary>
    /// Makes the node of an object whose looks have been told; the player gets a body at once, all others when it is their turn.
    /// Without <paramref name="createNode"/> that is now.
    /// </summary>
    public void AddObject(ModelInfoMessage message, bool createNode)
    {
        var oid = message.Oid;
        if (message.ModelInfo is not [var mesh, ..]) throw new InvalidDataException($"The object {oid} has no looks.");
        SelvaneLogger.LogDebugMessage($"In AddObject - oid: {oid}; model: {mesh.MeshFile}");
        if (GetObjectStub(oid) is not { } stub) return;
        var node = GetObjectNode(oid);
        var isNew = createNode && node is null;
        if (isNew)
        {
            node = NewObjectNode(oid, stub.objectType, stub.name, stub.followTerrain);
            lock (nodeDictionary) nodeDictionary[oid] = node;
        }
        if (isNew || node is { SceneObject: null }) node!.Appear(stub);
        if (createNode && !(isNew && oid == playerId)) modelsToLoad.Add(message);
        else if (node is not null) Embody(node, mesh, stub.name);
        if (node is { CreatedGo: true }) node.Looks = message;
    }

    /// <summary>
    /// Gives another body to those whose body went with its scene. That happens when the player is sent on while a scene comes in: it shows
    /// for a moment, and who was meant for the next one gets a body in it.
    /// </summary>
    internal void RenewLostBodies()
    {
        SelvaneObjectNode[] lost;
        lock (nodeDictionary) lost = [.. nodeDictionary.Values.Where(LostItsBody)];
        RemoveNodes(lost);
        modelsToLoad.AddRange(lost.Select(node => node.Looks).OfType<ModelInfoMessage>());

        bool LostItsBody(SelvaneObjectNode node) => node is { CreatedGo: true, SceneObject: null } && node != Player && !leaving.Contains(node.Oid);
    }

    /// <summary>Makes the node that fits a kind of object.</summary>
    public SelvaneObjectNode NewObjectNode(long oid, ObjectNodeType objectType, string name, bool followTerrain)
    {
        SelvaneLogger.LogDebugMessage($"NewObjectNode oid {oid}, objectType {objectType}, name {name}");
        SelvaneObjectNode node = objectType switch
        {
            ObjectNodeType.Prop or ObjectNodeType.Item => new SelvaneObjectNode(oid, name, objectType, this),
            ObjectNodeType.Npc or ObjectNodeType.User when Player is null && oid == playerId => new SelvanePlayer(oid, name, this),
            ObjectNodeType.Npc or ObjectNodeType.User => new SelvaneMobNode(oid, name, this, objectType),
            _ => throw new InvalidDataException($"{name} is of the unknown kind {objectType}."),
        };
        node.FollowTerrain = followTerrain;
        return node;
    }

    /// <summary>Gives a node the body in which it appears, where it is now.</summary>
    void Embody(SelvaneObjectNode node, MeshInfo looks, string name)
    {
        // Not where it was announced: it may have moved since.
        if (MakeBody(node, looks.MeshFile, name, node.Position, node.Orientation) is not { } body)
        {
            SelvaneLogger.LogError($"nodeObject is null break : {node.Oid}");
            return;
        }
        if (node is SelvaneMobNode) Looks.BringToLife(body, isPlayer: node is SelvanePlayer);
        node.SceneObject = body;
        node.CreatedGo = true;
        if (node is SelvanePlayer player && node.Oid == playerId) SetPlayer(player);
        ObjectAdded?.Invoke(this, node);
        node.SetProperty("displayID", looks.DisplayID);
    }

    SceneObject? MakeBody(SelvaneObjectNode node, string model, string name, Vector3 position, Quaternion rotation)
    {
        var client = SelvaneClient.Instance;
        SceneObject? body;
        if (client?.resourceManager is { } elsewhere)
        {
            var file = model.LastIndexOf('/') + 1;
            body = elsewhere.LoadAsset(node, model[..file], model[file..])?.Make(position, rotation);
        }
        else if (model.Length > 0)
        {
            body = FindModel(model)?.Make(position, rotation);
        }
        else
        {
            body = client?.DefaultObject?.Copy(position, rotation) ?? new(name) { Position = position };
        }
        body?.Name = name;
        return body;
    }

    /// <summary>The template that the server names. The name is only looked up, so it cannot lead out of the game's resources.</summary>
    Template? FindModel(string model)
    {
        if (Resources.Load<Template>(model) is { } template) return template;
        if (!missingModels.Add(model)) return Resources.Load<Template>(Looks.ExampleCharacter);
        if (Resources.Has(model))
            Log.Warning($"Failed to load prefab: {model} object not Game Object Type. Different files in resources can't have same name");
        else Log.Warning($"Could not find prefab: {model}");
        return Resources.Load<Template>(Looks.ExampleCharacter);
    }
}
