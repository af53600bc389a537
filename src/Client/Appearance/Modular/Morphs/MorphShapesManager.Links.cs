namespace Brightfen;

// Shapes that are controlled by others: a belt that widens with the belly.
public sealed partial class MorphShapesManager
{
    /// <summary>Controlled shapes follow their controller.</summary>
    public bool limitRespect = true;

    /// <summary>Scales what <see cref="UpdateMorphShape"/> sets.</summary>
    public float globalMultiplier = 1;

    /// <summary>The shapes that may be put under control, their names, and the one that a tool has picked.</summary>
    public List<MorphShapeMatchList> matchList = [];
    public string[]? matchListNames;
    public int matchListIndex;

    public void BuildMorphShapeMatchList()
    {
        matchList.Clear();
        matchListIndex = 0;
        foreach (var (meshIndex, mesh) in morphShapeObjects.Index())
        {
            if (mesh.numVisibleShapes == 0 || mesh.gameObjectRef.Live() is not { } place) continue;
            foreach (var (shapeIndex, shape) in mesh.morphShapeValues.Index())
                if (shape is { isVisible: true, controlledShapes: [] })
                    matchList.Add(new($"{place.Name} {shape.activationName}", meshIndex, shapeIndex));
        }
        matchListNames = [.. matchList.Select(match => match.name)];
    }

    /// <summary>Puts a shape under another's control. One that controls others is refused, so no chain ever closes into a ring.</summary>
    public void SetMatchShape(MorphShapeValue controller, MorphShapeMatchList match)
    {
        var target = morphShapeObjects[match.objectIndex].morphShapeValues[match.valueIndex];
        if (ReferenceEquals(target, controller) || target.controlledShapes.Count > 0) return;
        controller.controlledShapes.Add(new(match.objectIndex, match.valueIndex));
        target.isControlledByOther = true;
        target.controllerObjectIndex = controller.parentObjectIndex;
        target.controllerValueIndex = controller.shapeIndex;
        TriggerMorphShape(morphShapeObjects[controller.parentObjectIndex], controller, triggerAutoMatches: true);
    }

    /// <summary>Sets one shape of one mesh, and those under its control.</summary>
    public void UpdateMorphShape(MorphShapeGameObject mesh, MorphShapeValue shape, float newValue)
    {
        var value = globalMultiplier * newValue;
        if (!SetWeight(mesh, shape, value)) return;
        shape.currentShapeValue = value;
        if (limitRespect) TriggerLinkedShapes(mesh, shape);
    }

    public void TriggerLinkedShapes(MorphShapeGameObject mesh, MorphShapeValue shape)
    {
        foreach (var (objectIndex, valueIndex) in shape.controlledShapes)
        {
            var controlledMesh = morphShapeObjects[objectIndex];
            var controlled = controlledMesh.morphShapeValues[valueIndex];
            UpdateMorphShape(controlledMesh, controlled, CalculateControlledShapeValue(shape, controlled));
        }
    }

    /// <summary>As far through its allowed range as the controller is through its own.</summary>
    public float CalculateControlledShapeValue(MorphShapeValue controlling, MorphShapeValue controlled)
    {
        var span = controlling.maxShapeValue - controlling.minShapeValue;
        var share = span == 0 ? 0 : (controlling.currentShapeValue - controlling.minShapeValue) / span;
        return Maths.LerpUnclamped(controlled.minAllowedValue, controlled.maxAllowedValue, share);
    }
}
