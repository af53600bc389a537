namespace Selvane;

/// <summary>A display that a body shows now, with what is needed to take it off again.</summary>
public sealed class ActiveEquipmentDisplay(EquipmentDisplay equipDisplay, string slot)
{
    public readonly EquipmentDisplay equipDisplay = equipDisplay;
    public readonly string slot = slot;

    /// <summary>The model that was made for it, if it is an attached one.</summary>
    public SceneObject? attachedObject;

    /// <summary>Where it hangs: the slot's name while it is held, <see cref="RestSocket"/> while it is put away.</summary>
    public string? socket;

    /// <summary>The material that it replaced.</summary>
    public Material? baseMaterial;

    /// <summary>It has hidden what its display names of hair, beard and eyebrows.</summary>
    public bool coversHead;

    public string RestSocket => "rest_" + slot;
    public bool IsInHand => socket == slot;
    public bool IsAtRest => socket == RestSocket;
}
