namespace Qel;

/// <summary>The models that some statuses bring along. They are downloaded, and one that fails is not tried again.</summary>
public static class StatusCompanions
{
    public const string ShieldCompanion = "QEL/Companions/Dodod1";

    /// <summary>The lift is in metres.</summary>
    static readonly Dictionary<int, (string Address, float Size, float Lift)> byStatus = new() { [2560] = (ShieldCompanion, 0.5f, 1.15f) };
    /// <summary>The status draws a shield of its own.</summary>
    static readonly HashSet<string> CompanionHide = ["Shield", "Edge"];
    static readonly Dictionary<string, Template?> s_companions = [];

    public static void SpawnCompanion(int effectId, SceneObject handle)
    {
        if (!byStatus.TryGetValue(effectId, out var wanted) || Load(wanted.Address) is not { } template) return;
        var companion = template.Make(handle.Position + Vector3.Up * wanted.Lift, Quaternion.Identity, handle);
        companion.LocalScale = Vector3.One * (wanted.Size / MathF.Max(0.01f, handle.Scale.X));
        foreach (var emitter in companion.GetAllInChildren<ParticleEmitter>(inactive: true))
            if (CompanionHide.Contains(emitter.Name)) emitter.Object.Active = false;
    }

    static Template? Load(string address)
    {
        if (s_companions.TryGetValue(address, out var known)) return known;
        // A load would wait for the scene, which waits for this frame to end.
        if (QelSceneLoadOp.ActivationHeld) return null;
        try
        {
            return s_companions[address] = Resources.Load<Template>(address) ?? Bundles.LoadNow<Template>(address);
        }
        catch (Exception failure)
        {
            Log.Warning($"[Qel Dodod] companion {address}", failure);
            return s_companions[address] = null;
        }
    }
}
