namespace Selvane;

// The shapes stay until a message clears them.
public sealed partial class DebugDynamidNavMesh
{
    /// <summary>Each is one metre across, the capsule two high.</summary>
    public Template? box, sphere, capsule;

    readonly List<SceneObject> objects = [];

    void HandleNMMessage(ReplyReader reply)
    {
        var clears = reply.Need<bool>("clear");
        Log.Info($"HandleNMMessage clear={clears}");
        if (clears) Clear();
        string? missing = null;
        // Counts are the server's word; the message cannot hold more shapes than entries.
        var left = reply.Values.Count;
        foreach (var group in reply.Rows("num"))
        {
            for (var shape = 0; shape < reply.Int($"o{group}num") && left-- > 0; shape++)
            {
                if (!reply.Has($"t{group}_{shape}")) missing ??= $"{group}_{shape}";
                else if (MakeShape(reply, $"{group}_{shape}") is { } made) objects.Add(made);
            }
        }
        if (missing is not null) Log.Warning($"missing t{missing}");
    }

    void Clear()
    {
        foreach (var shape in objects) shape.Live()?.Destroy();
        objects.Clear();
    }

    SceneObject? MakeShape(ReplyReader reply, string name) => reply.Text("t" + name) switch
    {
        "Box" => MakeBox(reply, "p" + name),
        "Sphere" => Make(sphere, reply.NeedPoint("p" + name), Quaternion.Identity, Vector3.One * reply.Need<float>("r" + name)),
        "Capsule" => MakeCapsule(reply.NeedPoint("p" + name, "0"), reply.NeedPoint("p" + name, "1"), reply.Need<float>("r" + name)),
        _ => null,
    };

    /// <summary>Its three further points lead from its centre to the middles of its top, its side and its front.</summary>
    SceneObject? MakeBox(ReplyReader reply, string key)
    {
        var top = reply.NeedPoint(key, "0");
        var side = reply.NeedPoint(key, "1");
        var front = reply.NeedPoint(key, "2");
        return Make(box, reply.NeedPoint(key), Quaternion.Look(front, top), new Vector3(side.Length, top.Length, front.Length) * 2);
    }

    SceneObject? MakeCapsule(Vector3 from, Vector3 to, float radius) =>
        Make(capsule, (from + to) / 2, Quaternion.FromTo(up, to - from), new(radius * 2, Vector3.Distance(from, to) / 2, radius * 2));

    static SceneObject? Make(Template? look, Vector3 centre, Quaternion turn, Vector3 size)
    {
        var shape = look?.Make(centre, turn);
        shape?.LocalScale = size;
        return shape;
    }
}
