/*
 * Keeps a body in step with its node while the properties change. ObjectNodeReady drops any
 * earlier registration, registers a handler for each entry of LookProperties and then applies the
 * values already stored. Afterwards a change runs from its Handle method to Receive, which finds
 * the entry by name and applies the node's present value. The fields followed and received belong
 * together: both are set on registering and cleared by StopReceiving.
 */
using Selvane;

namespace Brightfen.Selvane;

// A body in the world follows its character's properties until it is destroyed, also while it is hidden.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// Null while nothing is followed, and Receive then ignores whatever arrives.
    /// </summary>
    SelvaneNode? followed;
    /// <summary>
    /// Exactly the entries that were registered, kept so that the same names and handlers can be
    /// removed again.
    /// </summary>
    LookProperty[] received = [];

    [Notice]
    public void ObjectNodeReady()
    {
        // Without a node the method returns before StopReceiving, so an earlier registration stays
        // in place.
        if (Get<SelvaneNode>() is not { } node) return;
        // A second call would otherwise register the handlers twice, or leave them on the former
        // node.
        StopReceiving();
        received = LookProperties();
        followed = node;
        foreach (var property in received) node.RegisterObjectPropertyChangeHandler(property.Name, property.Handler);
        // Most characters have chosen only a few of these, which is no reason for warnings.
        ApplyAppearance(name => node.PropertyExists(name) ? node.GetProperty(name) : default);
    }

    void StopReceiving()
    {
        // Removal needs both fields, so they are cleared only after it. A repeated call finds an
        // empty array and does nothing.
        foreach (var property in received) followed?.RemoveObjectPropertyChangeHandler(property.Name, property.Handler);
        followed = null;
        received = [];
    }

    void Receive(string name)
    {
        // The value is read from the node and not from the event. A change of hair, for example,
        // arrives as "HairModel", and the entry of that name gets node.GetProperty("HairModel"). A
        // name without an entry is ignored, so the name fields must not be altered while a node is
        // followed.
        if (followed is { } node) Array.Find(received, property => property.Name == name)?.Apply(node.GetProperty(name));
    }

    /// <summary>
    /// The handlers differ only in the name they pass on and use neither sender nor args. Being
    /// named methods, they can be removed with an equal delegate, which a newly written lambda
    /// would not allow.
    /// </summary>
    void HandleHairChange(object sender, PropertyChangeEventArgs args) => Receive(hairPropertyName);
    /// <summary>
    /// Material, model and colour of the eyes are three properties with a handler each, and one
    /// change applies only its own. The same goes for mouth and hair.
    /// </summary>
    void HandleEyeMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(EyeMaterialPropertyName);
    void HandleSkinMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(SkinMaterialPropertyName);
    void HandleMouthMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(MouthMaterialPropertyName);
    void HandleHairMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(HairMaterialPropertyName);
    void HandleBeardChange(object sender, PropertyChangeEventArgs args) => Receive(beardPropertyName);
    void HandleMouthChange(object sender, PropertyChangeEventArgs args) => Receive(mouthPropertyName);
    void HandleEyesChange(object sender, PropertyChangeEventArgs args) => Receive(eyesPropertyName);
    void HandleEarsChange(object sender, PropertyChangeEventArgs args) => Receive(earsPropertyName);
    void HandleTusksChange(object sender, PropertyChangeEventArgs args) => Receive(tuskPropertyName);
    void HandleEyebrowChange(object sender, PropertyChangeEventArgs args) => Receive(eyebrowPropertyName);
    void HandleHeadChange(object sender, PropertyChangeEventArgs args) => Receive(headPropertyName);
    void HandleFaceChange(object sender, PropertyChangeEventArgs args) => Receive(faceTexPropertyName);
    void HandleHandsChange(object sender, PropertyChangeEventArgs args) => Receive(handsPropertyName);
    void HandleLowerArmsChange(object sender, PropertyChangeEventArgs args) => Receive(lowerArmsPropertyName);
    void HandleUpperArmsChange(object sender, PropertyChangeEventArgs args) => Receive(upperArmsPropertyName);
    void HandleTorsoChange(object sender, PropertyChangeEventArgs args) => Receive(torsoPropertyName);
    void HandleHipsChange(object sender, PropertyChangeEventArgs args) => Receive(hipsPropertyName);
    void HandleLowerLegsChange(object sender, PropertyChangeEventArgs args) => Receive(lowerLegsPropertyName);
    void HandleFeetChange(object sender, PropertyChangeEventArgs args) => Receive(feetPropertyName);
    void HandleBlendShapePresetChange(object sender, PropertyChangeEventArgs args) => Receive(blendshapePresetValue);
    void HandleBlendShapesChange(object sender, PropertyChangeEventArgs args) => Receive(modularBlendShapes);
    /// <summary>
    /// UpdateSkinMaterial and its like set the active colour to that of the new material, so a
    /// colour has to be applied after the material it belongs to.
    /// </summary>
    void HandleBodyColorChange(object sender, PropertyChangeEventArgs args) => Receive(bodyColorPropertyName);
    void HandleScarColorChange(object sender, PropertyChangeEventArgs args) => Receive(scarColorPropertyName);
    void HandleMouthColorChange(object sender, PropertyChangeEventArgs args) => Receive(mouthColorPropertyName);
    void HandleHairColorChange(object sender, PropertyChangeEventArgs args) => Receive(hairColorPropertyName);
    void HandleStubbleColorChange(object sender, PropertyChangeEventArgs args) => Receive(stubbleColorPropertyName);
    void HandleBodyArtColorChange(object sender, PropertyChangeEventArgs args) => Receive(bodyArtColorPropertyName);
    void HandleEyeColorChange(object sender, PropertyChangeEventArgs args) => Receive(eyeColorPropertyName);
    void HandleHelmetColorChange(object sender, PropertyChangeEventArgs args) => Receive(helmetColorPropertyName);
    void HandleTorsoColorChange(object sender, PropertyChangeEventArgs args) => Receive(torsoColorPropertyName);
    void HandleUpperArmsColorChange(object sender, PropertyChangeEventArgs args) => Receive(upperArmsColorPropertyName);
    void HandleLowerArmsColorChange(object sender, PropertyChangeEventArgs args) => Receive(lowerArmsColorPropertyName);
    void HandleHipsColorChange(object sender, PropertyChangeEventArgs args) => Receive(hipsColorPropertyName);
    void HandleHandsColorChange(object sender, PropertyChangeEventArgs args) => Receive(handsColorPropertyName);
    void HandleLowerLegsColorChange(object sender, PropertyChangeEventArgs args) => Receive(lowerLegsColorPropertyName);
    void HandleFeetColorChange(object sender, PropertyChangeEventArgs args) => Receive(feetColorPropertyName);
}
