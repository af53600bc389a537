namespace Brightfen;

// Builds as texts: those of characters, of presets, and of gear that reshapes its wearer.
public sealed partial class MorphShapesManager
{
    public void LoadRangeFile(string rangeFile) => ImportMorphFromTextAsset(rangeFile);

    /// <summary>Takes over the ranges and values of a text, as far as the body has its shapes. False when it is no such text.</summary>
    public bool ImportMorphFromTextAsset(string text)
    {
        if (!MorphText.HasHeader(text))
        {
            Log.Warning("Invalid file format for morph shape data.", this);
            return false;
        }
        var complaints = new List<string>();
        var isBroken = false;
        foreach (var entry in MorphText.Entries(text))
        {
            if (entry.Numbers is { } numbers)
            {
                Import(entry, numbers, complaints);
                continue;
            }
            complaints.Add($"Invalid format for range or current amount values: {entry.Min}, {entry.Max}, {entry.Value}");
            isBroken = true;
        }
        // One entry in the log, however much is wrong: the text may be another player's.
        if (isBroken) Log.Error(string.Join('\n', complaints.Distinct()), this);
        else if (complaints.Count > 0) Log.Warning(string.Join('\n', complaints.Distinct()), this);
        return true;
    }

    void Import(MorphText.Entry entry, (float Min, float Max, float Value) numbers, List<string> complaints)
    {
        var trigger = TriggerOf(entry);
        var hasMesh = FindMesh(entry.Mesh) is not null;
        if (hasMesh && TryGetMorphData(entry.Mesh, trigger) is ({ } mesh, { } shape))
        {
            (shape.minAllowedValue, shape.maxAllowedValue, shape.currentShapeValue) = numbers;
            TriggerMorphShape(mesh, shape, triggerAutoMatches: true);
            return;
        }
        if (!hasMesh) complaints.Add(MeshNotFound(entry.Mesh));
        complaints.Add($"MorphShapeGameObject or MorphShapeValue not found for: {entry.Mesh}, {trigger}");
    }

    /// <summary>The body's build as a text. A value outside its allowed range is written as 0.</summary>
    public string ReturnMorphShapeDataString() => MorphText.Write(
        from entry in AllShapes
        let shape = entry.Shape
        where shape.isVisible
        let isAllowed = shape.currentShapeValue >= shape.minAllowedValue && shape.currentShapeValue <= shape.maxAllowedValue
        let value = isAllowed ? shape.currentShapeValue : 0
        select new MorphText.Entry(entry.Mesh.objectName, shape.completeName, shape.minAllowedValue, shape.maxAllowedValue, value));

    /// <summary>Undoes a text, as when gear is taken off.</summary>
    public void ParseAndResetBlendShapes(string dataString) =>
        ResetBlendShapesToInitialValues([.. MorphText.Entries(dataString).Select(TriggerOf).Distinct()]);

    string TriggerOf(MorphText.Entry entry) => entry.Shape.Replace(plusMinus.Plus, "").Replace(blendShapePrimaryPrefix, "");
}
