namespace Brightfen;

/// <summary>One skinned mesh of a body, with its shapes in the mesh's order.</summary>
public sealed record MorphShapeGameObject
{
    /// <summary>The mesh's name in texts and for sliders.</summary>
    public string objectName = "";
    public SceneObject? gameObjectRef;
    public SkinRenderer? meshRenderer;
    public int numVisibleShapes;
    public List<MorphShapeValue> morphShapeValues = [];
}

/// <summary>One shape of one mesh.</summary>
public sealed record MorphShapeValue
{
    /// <summary>Its name in the mesh, such as "Morph_JawWidthPlus".</summary>
    public string name = "", completeName = "";

    /// <summary>"JawWidth": all shapes of a body that share it move together.</summary>
    public string activationName = "", displayName = "";

    /// <summary>Where it stands in the manager's lists.</summary>
    public int parentObjectIndex, shapeIndex;

    /// <summary>It gets a slider, and is written into the body's text.</summary>
    public bool isVisible = true;

    /// <summary>Its slider is with those of the face.</summary>
    public bool isHeadItem;

    /// <summary>The twin that goes the other way: it gets the negated value.</summary>
    public bool isNegativeShape;

    public float currentShapeValue, previousValue;

    /// <summary>Its range when it controls others.</summary>
    public float minShapeValue = -100, maxShapeValue = 100;

    /// <summary>The range of its slider, and of what a controlling shape makes of it.</summary>
    public float minAllowedValue = -100, maxAllowedValue = 100;

    public bool isControlledByOther;
    public int controllerObjectIndex, controllerValueIndex;
    public List<ControlledShape> controlledShapes = [];
}

/// <summary>Where a shape stands that another one controls.</summary>
public sealed record ControlledShape(int objectIndex, int valueIndex);

/// <summary>A shape that may be put under another's control.</summary>
public sealed record MorphShapeMatchList(string name, int objectIndex, int valueIndex);

/// <summary>The builds of several creatures that share one body.</summary>
public sealed class MorphShapeHolder
{
    public List<MorphShapeItem> blendShapeItem = [];
}

public sealed record MorphShapeItem(long BlendShapeMobID, string BlendShapeValue);
