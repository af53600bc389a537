namespace Brightfen;

/// <summary>
/// The shapes that make one face and figure differ from another. A value that is set on one shape goes on to its twin in the other
/// direction and to the same shape of every other mesh, so that skin and clothes give way together.
/// </summary>
public sealed partial class MorphShapesManager : Component
{
    public List<MorphShapeGameObject> morphShapeObjects = [];

    /// <summary>How the names of a body's own shapes begin, and those of the shapes that go along with them.</summary>
    public string blendShapePrimaryPrefix = "Morph_", blendShapeMatchPrefix = "Follow_";

    /// <summary>How the names of a shape and of its twin end.</summary>
    public (string Plus, string Minus) plusMinus = ("Plus", "Minus");

    /// <summary>Scales what <see cref="TriggerMorphShape"/> shows.</summary>
    public float globalModifier = 1;

    /// <summary>The shapes' values when the body first appeared, by mesh and shape.</summary>
    public Dictionary<string, float> initialBlendShapeValues = [];

    public MorphShapeHolder? morphShapeHolder;

    IEnumerable<(MorphShapeGameObject Mesh, MorphShapeValue Shape)> AllShapes =>
        morphShapeObjects.SelectMany(mesh => mesh.morphShapeValues, (mesh, shape) => (mesh, shape));

    protected override void OnEnabled()
    {
        BuildMorphShapeMatchList();
        SaveInitialBlendShapeValues();
    }

    // The lists still speak of the original's meshes.
    protected override void OnCopied(Component original)
    {
        var twins = original.Object.Tree().Zip(Object.Tree()).ToDictionary();
        initialBlendShapeValues = new(initialBlendShapeValues);
        morphShapeObjects = morphShapeObjects.ConvertAll(mesh =>
        {
            var twin = mesh.gameObjectRef is { } place ? twins.GetValueOrDefault(place) : null;
            var shapes = mesh.morphShapeValues.ConvertAll(shape => shape with { controlledShapes = [.. shape.controlledShapes] });
            return mesh with { gameObjectRef = twin, meshRenderer = twin?.Get<SkinRenderer>(), morphShapeValues = shapes };
        });
    }

    /// <summary>Lists the shapes of all meshes that are switched on.</summary>
    public void InitializeMorphShapes()
    {
        morphShapeObjects.Clear();
        foreach (var skin in Object.SwitchedOn<SkinRenderer>())
        {
            if (skin.Mesh is not { } mesh) continue;
            List<MorphShapeValue> shapes = [.. mesh.Morphs.Select((shape, index) => Describe(shape.Name, morphShapeObjects.Count, index))];
            morphShapeObjects.Add(new()
            {
                objectName = skin.Name,
                gameObjectRef = skin.Object,
                meshRenderer = skin,
                morphShapeValues = shapes,
                numVisibleShapes = shapes.Count(shape => shape.isVisible),
            });
        }
    }

    MorphShapeValue Describe(string name, int meshIndex, int shapeIndex)
    {
        var isTwin = name.Contains(plusMinus.Minus);
        var lowest = isTwin || name.Contains(plusMinus.Plus) ? -100 : 0;
        var readable = GetHumanReadableName(name);
        return new()
        {
            name = name,
            completeName = name,
            displayName = readable,
            activationName = readable,
            parentObjectIndex = meshIndex,
            shapeIndex = shapeIndex,
            isVisible = !isTwin,
            isNegativeShape = isTwin,
            minShapeValue = lowest,
            minAllowedValue = lowest,
        };
    }

    /// <summary>"JawWidth" for "Morph_JawWidthPlus" and for "Follow_JawWidthMinus"; empty for a name with neither prefix.</summary>
    public string GetHumanReadableName(string blendShapeName) =>
        blendShapeName.Contains(blendShapePrimaryPrefix) || blendShapeName.Contains(blendShapeMatchPrefix)
            ? blendShapeName[(blendShapeName.LastIndexOf('_') + 1)..].Replace(plusMinus.Plus, "").Replace(plusMinus.Minus, "")
            : "";

    public MorphShapeGameObject? GetMorphShapeGameObject(string name)
    {
        var mesh = FindMesh(name);
        if (mesh is null) Log.Warning(MeshNotFound(name), this);
        return mesh;
    }

    /// <summary>A mesh and its visible shape of a readable name; neither, unless both are there.</summary>
    public (MorphShapeGameObject? Mesh, MorphShapeValue? Shape) TryGetMorphData(string objectName, string triggerName)
    {
        var mesh = GetMorphShapeGameObject(objectName);
        var found = mesh?.morphShapeValues.Find(shape => shape.isVisible && shape.activationName == triggerName);
        return found is null ? default : (mesh, found);
    }

    /// <summary>Takes a new value from a slider.</summary>
    public void UpdateMorphShapeValue(string blendShapeName, float newValue, string objectName)
    {
        var mesh = GetMorphShapeGameObject(objectName);
        if (mesh?.morphShapeValues.Find(shape => shape.activationName == blendShapeName) is not { } shape) return;
        shape.previousValue = shape.currentShapeValue;
        shape.currentShapeValue = newValue;
        TriggerMorphShape(mesh, shape, triggerAutoMatches: true);
    }

    /// <summary>Shows the values that the lists hold.</summary>
    public void SetMorphShapeValues()
    {
        foreach (var (mesh, shape) in AllShapes)
            if (mesh.numVisibleShapes > 0 && shape is { isVisible: true, isControlledByOther: false })
                TriggerMorphShape(mesh, shape, triggerAutoMatches: true);
    }

    /// <summary>Shows a shape's value. Shapes under its control follow only in <see cref="UpdateMorphShape"/>, whatever is asked here.</summary>
    public void TriggerMorphShape(MorphShapeGameObject mesh, MorphShapeValue shape, bool triggerAutoMatches, bool triggerUserMatches = false)
    {
        if (SetWeight(mesh, shape, GlobalModifiedValue(shape.currentShapeValue)) && triggerAutoMatches)
            TriggerMorphShapeAutoMatches(shape.activationName, shape.currentShapeValue);
    }

    public void TriggerMorphShapeAutoMatches(string triggerName, float value)
    {
        foreach (var (mesh, shape) in AllShapes)
        {
            if (shape.activationName != triggerName) continue;
            shape.currentShapeValue = shape.isNegativeShape ? -value : value;
            TriggerMorphShape(mesh, shape, triggerAutoMatches: false);
        }
    }

    public float GlobalModifiedValue(float value) => globalModifier * value;

    public void SaveInitialBlendShapeValues()
    {
        foreach (var (mesh, shape) in AllShapes) initialBlendShapeValues.TryAdd(StartKey(mesh, shape), shape.currentShapeValue);
    }

    /// <summary>Puts the shapes of these readable names back to what they were when the body first appeared.</summary>
    public void ResetBlendShapesToInitialValues(List<string> blendShapeNames)
    {
        foreach (var (mesh, shape) in AllShapes)
        {
            if (!blendShapeNames.Contains(shape.activationName)) continue;
            if (!initialBlendShapeValues.TryGetValue(StartKey(mesh, shape), out var start)) continue;
            shape.currentShapeValue = start;
            UpdateMorphShape(mesh, shape, start);
        }
    }

    MorphShapeGameObject? FindMesh(string name) => morphShapeObjects.Find(mesh => mesh.objectName == name);

    static string MeshNotFound(string name) => "MorphShapeObject not found: " + name;

    static string StartKey(MorphShapeGameObject mesh, MorphShapeValue shape) => $"{mesh.objectName}_{shape.name}";

    static bool SetWeight(MorphShapeGameObject mesh, MorphShapeValue shape, float weight) =>
        mesh.gameObjectRef.Exists() && mesh.meshRenderer.Live() is { } skin && skin.SetMorph(shape.completeName, weight);
}
