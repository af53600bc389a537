namespace Selvane;

/// <summary>
/// Fades a model in when it appears and out before it is removed.
/// While it sneaks it is see-through; the player's own is not seen at all.
/// </summary>
public sealed class SelvaneMobStealth : Fade
{
    /// <summary>Properties that somebody was found to lack; each is named once.</summary>
    static readonly HashSet<string> missed = [];

    /// <summary>The property that is 1 or more while it sneaks.</summary>
    public string stealthParam = "stealth";
    public float stealthAlpha = 0.6f;

    /// <summary>Otherwise a value of the shader is stepped, such as how far the model has dissolved.</summary>
    public bool useSpawnAlphaColor = true, useDespawnAlphaColor = true;
    public string shaderSpawnParam = "", shaderDespawnParam = "";

    // Where each fade ends.
    public float spawnAlpha = 1, despawnAlpha;
    public float shaderSpawnParamValue = 1, shaderDespawnParamValue;

    /// <summary>In seconds.</summary>
    public float spawnTime = 2, despawnTime = 2;
    public int spawnTickNum = 60, despawnTickNum = 60;

    public Template? spawnCoordEffect, despawnCoordEffect;

    SelvaneNode? node;
    int stealth;
    bool started, _despawn;

    /// <summary>Where the running fades are heading; they look at it anew with every step.</summary>
    float destAlfa, destParamValue;

    protected override bool IsHidden => stealth >= 1 && node?.IsPlayer() is true;

    float SteadyAlpha => stealth >= 1 ? stealthAlpha : 1;

    [Notice]
    public void ObjectNodeReady()
    {
        node?.RemoveObjectPropertyChangeHandler(stealthParam, StealthHandler);
        node = Get<SelvaneNode>();
        node?.RegisterObjectPropertyChangeHandler(stealthParam, StealthHandler);
        if (useSpawnAlphaColor && Scenes.Active.Name != ClientAPI.Instance?.characterSceneName) Alpha = 0;
        destAlfa = ReadStealth() ? SteadyAlpha : spawnAlpha;
        destParamValue = shaderSpawnParamValue;
        Play(spawnCoordEffect);
        StartRoutine(DelayObjSpawn());
    }

    [Notice]
    public void despawn()
    {
        _despawn = true;
        destAlfa = despawnAlpha;
        destParamValue = shaderDespawnParamValue;
        StartRoutine(DelayObjDespawn());
        Play(despawnCoordEffect);
    }

    // Hiding a body ends its routines. It must not stay half seen when it is shown again.
    protected override void OnDisabled()
    {
        if (!started && !_despawn && node is not null) Alpha = destAlfa;
    }

    protected override void OnDestroyed() => node?.RemoveObjectPropertyChangeHandler(stealthParam, StealthHandler);

    void StealthHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        if (!_despawn && ReadStealth()) Alpha = destAlfa = SteadyAlpha;
    }

    /// <summary>False when the server says nothing of it.</summary>
    bool ReadStealth()
    {
        if (node?.PropertyExists(stealthParam) is not true) return false;
        stealth = node.GetProperty(stealthParam).ToInt();
        return true;
    }

    IEnumerable<Wait?> DelayObjSpawn()
    {
        foreach (var wait in Ticks(spawnTime, spawnTickNum, useSpawnAlphaColor, shaderSpawnParam)) yield return wait;
        started = true;
        if (_despawn) yield break;
        if (node is null) SelvaneLogger.LogError("Node and renderers is null", this);
        else if (ReadStealth()) Alpha = SteadyAlpha;
        else if (missed.Add(stealthParam)) SelvaneLogger.LogWarning($"{stealthParam} is not defined", this);
    }

    IEnumerable<Wait?> DelayObjDespawn() => Ticks(despawnTime, despawnTickNum, useDespawnAlphaColor, shaderDespawnParam);

    IEnumerable<Wait?> Ticks(float seconds, int ticks, bool byAlpha, string parameter) => Steps(ticks - 1, seconds / ticks, left =>
    {
        if (byAlpha) Alpha = left == 1 ? destAlfa : Alpha + (destAlfa - Alpha) / left;
        else if (parameter.Length > 0) StepParameter(parameter, left);
    });

    void StepParameter(ShaderProperty parameter, int left)
    {
        foreach (var renderer in Renderers())
        {
            if (renderer.Material is not { } material || !material.Has(parameter)) continue;
            var value = renderer.Overrides.Has(parameter) ? renderer.Overrides.Float(parameter) : material.Float(parameter);
            renderer.Overrides.Set(parameter, value + (destParamValue - value) / left);
        }
    }

    void Play(Template? effect)
    {
        if (effect is null || node is null) return;
        CoordinatedEffectSystem.ExecuteCoordinatedEffect(effect.Name, new() { ["ceId"] = -1L, ["sourceOID"] = OID.fromLong(node.Oid) });
    }
}
