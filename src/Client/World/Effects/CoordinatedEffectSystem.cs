using Qel;

namespace Selvane;

/// <summary>
/// Starts effects by name, for the server and for features, and keeps the running ones by the id that they were started with, so that they
/// can be cancelled. No id has two of them: a new start cuts the old effect short. Those with the id -1 are not kept.
/// </summary>
public sealed class CoordinatedEffectSystem : Component
{
    const long Untracked = -1;

    /// <summary>The running effects. Also the lock for itself.</summary>
    static readonly Dictionary<long, SceneObject> effectList = [];
    static readonly Dictionary<string, CoordinatedEffect> effectRegistry = [];

    /// <summary>Starts the effect, or ends it when there is a property "cancel". Its id is the property "ceId".</summary>
    public static void ExecuteCoordinatedEffect(string effectName, Dictionary<string, EncodedValue> props)
    {
        SelvaneLogger.LogDebugMessage(
            $"Executing effect with name: {effectName}\n [ {string.Concat(props.Select(entry => $" ; {entry.Key} => {entry.Value}"))}");
        var ceId = (long)props["ceId"];
        var elsewhere = SelvaneClient.Instance?.resourceManager.Live();
        if (props.ContainsKey("cancel"))
        {
            // Effects from elsewhere take themselves away.
            End(ceId, destroy: elsewhere is null, required: elsewhere is null);
        }
        else if ((elsewhere is null ? FindTemplate(effectName) : FindTemplate(effectName, props, elsewhere)) is { } template)
        {
            End(ceId, destroy: true, required: false);
            Start(template, ceId, props);
        }
        SelvaneLogger.LogDebugMessage($"ExecuteCoordinatedEffect end {effectName}");
    }

    public static void RemoveCoordinatedEffect(long ceId)
    {
        lock (effectList) effectList.Remove(ceId);
    }

    public static void RegisterCoordinatedEffect(string name, CoordinatedEffect effect)
    {
        effectRegistry[name] = effect;
        SelvaneLogger.LogInfoMessage($"Registered coordinated effect: {name}");
    }

    public static void UnregisterCoordinatedEffect(string name) => effectRegistry.Remove(name);

    /// <summary>A name is that of a template among the game's effects, or the path of an old template file.</summary>
    static Template? FindTemplate(string name)
    {
        var path = name.Contains(".prefab", StringComparison.Ordinal) ? Resources.Clean(name) : "Content/CoordinatedEffects/" + name;
        SelvaneLogger.LogDebugMessage($"Executing effect with filename: {path}");
        return QelCoordLibrary.Resolve(path);
    }

    static Template? FindTemplate(string name, Dictionary<string, EncodedValue> props, SelvaneResourceManager elsewhere)
    {
        SelvaneLogger.LogDebugMessage("Loading coordinated effect from external resource manager");
        var file = name.LastIndexOf('/') + 1;
        return elsewhere.LoadAsset(props, name[..file], name[file..]);
    }

    static void Start(Template template, long ceId, Dictionary<string, EncodedValue> props)
    {
        var effect = template.Make(Vector3.Zero, Quaternion.Identity);
        SelvaneLogger.LogDebugMessage($"About to execute matching coord effect {template.Name} {effect}");
        foreach (var part in effect.GetAll<CoordinatedEffect>()) part.id = ceId;
        effect.Send(nameof(CoordinatedEffect.Execute), props);
        if (ceId == Untracked || effect.Destroyed) return;
        lock (effectList) effectList[ceId] = effect;
    }

    static void End(long ceId, bool destroy, bool required)
    {
        lock (effectList)
        {
            if (!effectList.Remove(ceId, out var running) || running.Destroyed) return;
            // It goes only at the end of the frame, and must not take along what is started under its id until then.
            foreach (var part in running.GetAll<CoordinatedEffect>()) part.id = Untracked;
            running.Send(nameof(CoordinatedEffect.CancelCoordEffect), required: required);
            if (destroy) running.Destroy();
        }
    }
}
