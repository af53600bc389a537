namespace Selvane;

// The models of traps, which the server may announce before their objects.
public sealed partial class Abilities
{
    // In seconds.
    const float TrapRetry = 0.5f, TrapPatience = 30;

    void HandleTrap(ReplyReader reply) =>
        StartRoutine(MakeTrap(reply.Need<OID>("oid").ToLong(), reply.Need<Vector3>("point"), reply.Need<string>("model")));

    static IEnumerable<Wait?> MakeTrap(long oid, Vector3 point, string model)
    {
        var wasThere = false;
        for (var waited = 0f; waited < TrapPatience; waited += TrapRetry)
        {
            yield return Wait.Seconds(TrapRetry);
            var node = ClientAPI.GetObjectNode(oid);
            if (node is null && wasThere) yield break;
            wasThere = node is not null;
            if (node is not { CreatedGo: true, SceneObject: { } body }) continue;
            LoadModel(model, $"Trap model {model}", "ExampleCharacter")?.Make(point, Quaternion.Identity, body);
            yield break;
        }
    }

    /// <summary>A template is only looked up by its name, so no name from the server leads to a file.</summary>
    static Template? LoadModel(string path, string what, string fallback)
    {
        if (Resources.Load<Template>(path) is { } model) return model;
        SelvaneLogger.LogError($"Could not find prefab: {what}");
        return Resources.Load<Template>(fallback);
    }
}
