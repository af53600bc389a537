namespace Qel;

/// <summary>A staged effect, as it lies in its file. An <see cref="OndaraFxEffect"/> plays it.</summary>
public sealed class OndaraFxDefinition
{
    /// <summary>The key of the look tables and the stage overrides, in any case.</summary>
    public string name = "";
    public string displayName = "";
    /// <summary>Set for what decorates a map rather than a character.</summary>
    public string mapKey = "";
    public string group = "";
    public string sourceFile = "";
    /// <summary>Of one cycle, in seconds; without one, the cycle lasts until the last stage ends.</summary>
    public float duration;
    /// <summary>A stage's place in this list also picks its assets.</summary>
    public List<OndaraFxStage> stages = [];

    /// <summary>A copy in another colour; this one, which many may share, stays as it is.</summary>
    public OndaraFxDefinition Tinted(Colour tint)
    {
        var copy = (OndaraFxDefinition)MemberwiseClone();
        copy.stages = stages.ConvertAll(stage => stage.Tinted(tint));
        return copy;
    }

    bool isChecked;

    /// <summary>Cuts away what could not be played, once, with one line in the log. Definitions can be downloaded.</summary>
    public void Check(IReadOnlyList<OndaraFxModelData?> models)
    {
        if (isChecked) return;
        isChecked = true;
        name ??= "";
        mapKey ??= "";
        sourceFile ??= "";
        stages ??= [];
        List<string> faults = [];
        if (!float.IsFinite(duration))
        {
            duration = 0;
            faults.Add("its duration is no number");
        }
        for (var i = 0; i < stages.Count; i++)
        {
            if ((stages[i] ??= new()).Mend() is { } fault) faults.Add($"stage {i} {fault}");
            if (models.ElementAtOrDefault(i)?.Mend() is { } flaw) faults.Add($"the model of stage {i} {flaw}");
        }
        if (faults.Count > 0) Log.Warning($"[OFX] {name} is malformed and was cut: {string.Join("; ", faults)}");
    }
}
