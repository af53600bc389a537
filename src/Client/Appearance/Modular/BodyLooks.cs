/*
 * Carries a character's stored looks over to its modular body. One table ties the name of a
 * property to its change handler and to an action that checks the value's form and hands it to the
 * body. Apply runs the whole table at once from any source of values; Follow registers the
 * handlers with a node, and each change then comes through Receive, which runs the one entry
 * concerned. The node and the table in use are set together by Follow and cleared together by
 * StopReceiving, which has to be called when the body no longer follows its character.
 */
using Selvane;
using static Brightfen.Selvane.ModularCustomizationManager;

namespace Brightfen.Selvane;

/// <summary>The properties in which a character's looks travel, and what each does to its body.</summary>
sealed class BodyLooks(ModularCustomizationManager body)
{
    /// <summary>A value of the wrong form is passed over.</summary>
    sealed record LookProperty(string Name, PropertyChangeEventHandler Handler, Action<EncodedValue> Apply);

    /// <summary>
    /// Null exactly when nothing is followed; Receive then does nothing.
    /// </summary>
    SelvaneNode? followed;
    /// <summary>
    /// The table as it was registered. It is kept because removal needs the same names and handlers
    /// that registration was given, even if the body's names have been set otherwise since.
    /// </summary>
    LookProperty[] received = [];

    /// <summary>The order matters: colours win over those that materials bring along, and one's own shapes over a preset.</summary>
    LookProperty[] All() =>
    [
        new(body.hairPropertyName, HandleHairChange, Index(body.UpdateHairModel)),
        new(body.EyeMaterialPropertyName, HandleEyeMaterialChange, Index(body.UpdateEyeMaterial)),
        new(body.SkinMaterialPropertyName, HandleSkinMaterialChange, Index(body.UpdateSkinMaterial)),
        new(body.MouthMaterialPropertyName, HandleMouthMaterialChange, Index(body.UpdateMouthMaterial)),
        new(body.HairMaterialPropertyName, HandleHairMaterialChange, Index(body.UpdateHairMaterial)),
        new(body.beardPropertyName, HandleBeardChange, Index(body.UpdateBeardModel)),
        new(body.mouthPropertyName, HandleMouthChange, Index(body.UpdateMouthModel)),
        new(body.eyesPropertyName, HandleEyesChange, Index(body.UpdateEyeModel)),
        new(body.earsPropertyName, HandleEarsChange, Index(body.UpdateEarModel)),
        new(body.tuskPropertyName, HandleTusksChange, Index(body.UpdateTuskModel)),
        new(body.eyebrowPropertyName, HandleEyebrowChange, Index(body.UpdateEyebrowModel)),
        new(body.headPropertyName, HandleHeadChange, Parts(BodyType.Head)),
        new(body.faceTexPropertyName, HandleFaceChange, Parts(BodyType.Face)),
        new(body.handsPropertyName, HandleHandsChange, Parts(BodyType.Hands)),
        new(body.lowerArmsPropertyName, HandleLowerArmsChange, Parts(BodyType.LowerArms)),
        new(body.upperArmsPropertyName, HandleUpperArmsChange, Parts(BodyType.Upperarms)),
        new(body.torsoPropertyName, HandleTorsoChange, Parts(BodyType.Torso)),
        new(body.hipsPropertyName, HandleHipsChange, Parts(BodyType.Hips)),
        new(body.lowerLegsPropertyName, HandleLowerLegsChange, Parts(BodyType.LowerLegs)),
        new(body.feetPropertyName, HandleFeetChange, Parts(BodyType.Feet)),
        new(body.blendshapePresetValue, HandleBlendShapePresetChange, Index(body.UpdateBlendShapePresets)),
        new(body.modularBlendShapes, HandleBlendShapesChange, Text(body.UpdateBlendShapes)),
        new(body.bodyColorPropertyName, HandleBodyColorChange, Tone(body.UpdateBodyColor)),
        new(body.scarColorPropertyName, HandleScarColorChange, Tone(body.UpdateBodyScarColor)),
        new(body.mouthColorPropertyName, HandleMouthColorChange, Tone(body.UpdateMouthColor)),
        new(body.hairColorPropertyName, HandleHairColorChange, Tone(body.UpdateHairColor)),
        new(body.stubbleColorPropertyName, HandleStubbleColorChange, Tone(body.UpdateStubbleColor)),
        new(body.bodyArtColorPropertyName, HandleBodyArtColorChange, Tone(body.UpdateBodyArtColor)),
        new(body.eyeColorPropertyName, HandleEyeColorChange, Tone(body.UpdateEyeColor)),
        new(body.helmetColorPropertyName, HandleHelmetColorChange, Dyes(BodyType.Helmet)),
        new(body.torsoColorPropertyName, HandleTorsoColorChange, Dyes(BodyType.Torso)),
        new(body.upperArmsColorPropertyName, HandleUpperArmsColorChange, Dyes(BodyType.Upperarms)),
        new(body.lowerArmsColorPropertyName, HandleLowerArmsColorChange, Dyes(BodyType.LowerArms)),
        new(body.hipsColorPropertyName, HandleHipsColorChange, Dyes(BodyType.Hips)),
        new(body.handsColorPropertyName, HandleHandsColorChange, Dyes(BodyType.Hands)),
        new(body.lowerLegsColorPropertyName, HandleLowerLegsColorChange, Dyes(BodyType.LowerLegs)),
        new(body.feetColorPropertyName, HandleFeetColorChange, Dyes(BodyType.Feet)),
    ];

    /// <summary>Gives the body what a character has stored. What it has no value for stays as it is.</summary>
    public void Apply(Func<string, EncodedValue> valueOf)
    {
        // The table is built anew here, so the names are those that the body holds at this moment,
        // and this works without Follow having been called.
        foreach (var property in All()) property.Apply(valueOf(property.Name));
    }

    /// <summary>Gives the body its own tones of beard and brows, and its faith: only characters that have chosen them have these.</summary>
    public void ApplyChosenTones(Func<string, EncodedValue> valueOf)
    {
        // These three properties have no entry of their own in the table, so neither Apply nor
        // Follow brings them to the body; a later change shows when this method is called again.
        var beard = valueOf(body.beardColorPropertyName);
        var brows = valueOf(body.eyeBrowColorPropertyName);
        // One stored tone is enough to part the colours, and it happens before either is set. With
        // brows stored and no beard, the colours are parted, the beard's tone is passed over and
        // the brows get theirs.
        if (!beard.IsNull || !brows.IsNull) body.PartHairColours();
        // Tone gives back an action, which is called on the spot; so these values pass the same
        // checks as those in the table.
        Tone(body.UpdateBeardColor)(beard);
        Tone(body.UpdateEyebrowColor)(brows);
        Text(body.SetFaith)(valueOf(body.faithPropertyName));
    }

    /// <summary>From now on the body changes with its character, also while it is hidden.</summary>
    public void Follow(SelvaneNode node)
    {
        // This has to come before the two fields are overwritten, as it needs the old node and the
        // old table to take the handlers back. Following twice, even the same node, thus leaves
        // one set of handlers.
        StopReceiving();
        received = All();
        followed = node;
        // Nothing is applied here; for the values that the node already has, Apply is needed as
        // well.
        foreach (var property in received) node.RegisterObjectPropertyChangeHandler(property.Name, property.Handler);
    }

    public void StopReceiving()
    {
        // With nothing followed the table is empty and the loop does not run, so this may be
        // called at any time and more than once.
        foreach (var property in received) followed?.RemoveObjectPropertyChangeHandler(property.Name, property.Handler);
        followed = null;
        received = [];
    }

    /// <summary>
    /// Any whole number goes through, zero and negative ones too; whether there is a model or
    /// material of that index is left to the body's method.
    /// </summary>
    static Action<EncodedValue> Index(Action<int> apply) => value =>
    {
        if (value.Is(out int index)) apply(index);
    };

    /// <summary>
    /// The text is handed on as it stands. Tone and Dyes build on this and read it further, while
    /// for body parts, shapes and faith the body's method gets it unread.
    /// </summary>
    static Action<EncodedValue> Text(Action<string> apply) => value =>
    {
        if (value.Is(out string? text)) apply(text);
    };

    /// <summary>
    /// "255,204,174,255" calls the body with red 255, green 204, blue 174 and alpha 255.
    /// "255,204,174" has no fourth number and "300,0,0,255" has one that does not fit a byte, so
    /// both leave the colour as it was.
    /// </summary>
    static Action<EncodedValue> Tone(Action<ByteColour> apply) => Text(text =>
    {
        if (ColourText.Read(text) is { } colour) apply(colour);
    });

    /// <summary>
    /// The region is bound when the table is built, so one method of the body serves all these
    /// entries.
    /// </summary>
    Action<EncodedValue> Parts(BodyType region) => Text(names => body.UpdateBodyModel(names, region));

    Action<EncodedValue> Dyes(BodyType region) => Text(text =>
    {
        // Slots are set one by one in the order of the text:
        // "_Color_Primary:62,107,158,255@_Color_Secondary:1,2" sets the first and passes over the
        // second, which has too few numbers. If a slot is named twice, the later colour is set
        // last.
        foreach (var (slot, colour) in ColourText.ReadSlots(text)) body.UpdateShaderColor(colour, slot, region);
    });

    /// <summary>
    /// Finds the entry by name and reads the value afresh from the followed node, not from the
    /// event's arguments. The first entry of that name is taken, so the names in the table must
    /// differ for each handler to reach its own. One entry is applied alone; the order of the table
    /// counts in Apply.
    /// </summary>
    void Receive(string name)
    {
        if (followed is { } node) Array.Find(received, property => property.Name == name)?.Apply(node.GetProperty(name));
    }

    /// <summary>
    /// The pattern for all handlers below: if the hair property becomes 3, Receive finds its entry,
    /// whose action calls UpdateHairModel with 3. The name is read from the body again at this
    /// point and must still equal the one that Follow registered, or no entry is found and nothing
    /// changes.
    /// </summary>
    void HandleHairChange(object sender, PropertyChangeEventArgs args) => Receive(body.hairPropertyName);
    void HandleEyeMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(body.EyeMaterialPropertyName);
    void HandleSkinMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(body.SkinMaterialPropertyName);
    void HandleMouthMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(body.MouthMaterialPropertyName);
    void HandleHairMaterialChange(object sender, PropertyChangeEventArgs args) => Receive(body.HairMaterialPropertyName);
    void HandleBeardChange(object sender, PropertyChangeEventArgs args) => Receive(body.beardPropertyName);
    void HandleMouthChange(object sender, PropertyChangeEventArgs args) => Receive(body.mouthPropertyName);
    void HandleEyesChange(object sender, PropertyChangeEventArgs args) => Receive(body.eyesPropertyName);
    void HandleEarsChange(object sender, PropertyChangeEventArgs args) => Receive(body.earsPropertyName);
    void HandleTusksChange(object sender, PropertyChangeEventArgs args) => Receive(body.tuskPropertyName);
    void HandleEyebrowChange(object sender, PropertyChangeEventArgs args) => Receive(body.eyebrowPropertyName);
    void HandleHeadChange(object sender, PropertyChangeEventArgs args) => Receive(body.headPropertyName);
    /// <summary>
    /// Despite the name of its property, the face is treated like the other parts: its text goes to
    /// UpdateBodyModel with the region Face.
    /// </summary>
    void HandleFaceChange(object sender, PropertyChangeEventArgs args) => Receive(body.faceTexPropertyName);
    void HandleHandsChange(object sender, PropertyChangeEventArgs args) => Receive(body.handsPropertyName);
    void HandleLowerArmsChange(object sender, PropertyChangeEventArgs args) => Receive(body.lowerArmsPropertyName);
    void HandleUpperArmsChange(object sender, PropertyChangeEventArgs args) => Receive(body.upperArmsPropertyName);
    void HandleTorsoChange(object sender, PropertyChangeEventArgs args) => Receive(body.torsoPropertyName);
    void HandleHipsChange(object sender, PropertyChangeEventArgs args) => Receive(body.hipsPropertyName);
    void HandleLowerLegsChange(object sender, PropertyChangeEventArgs args) => Receive(body.lowerLegsPropertyName);
    void HandleFeetChange(object sender, PropertyChangeEventArgs args) => Receive(body.feetPropertyName);
    /// <summary>
    /// blendshapePresetValue and modularBlendShapes hold names of properties, not values. The
    /// preset arrives as a number, one's own shapes as text.
    /// </summary>
    void HandleBlendShapePresetChange(object sender, PropertyChangeEventArgs args) => Receive(body.blendshapePresetValue);
    void HandleBlendShapesChange(object sender, PropertyChangeEventArgs args) => Receive(body.modularBlendShapes);
    /// <summary>
    /// From here to the eyes the property is one colour for the whole feature, read by Tone.
    /// </summary>
    void HandleBodyColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.bodyColorPropertyName);
    void HandleScarColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.scarColorPropertyName);
    void HandleMouthColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.mouthColorPropertyName);
    void HandleHairColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.hairColorPropertyName);
    void HandleStubbleColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.stubbleColorPropertyName);
    void HandleBodyArtColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.bodyArtColorPropertyName);
    void HandleEyeColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.eyeColorPropertyName);
    /// <summary>
    /// From here on the property is a list of slots with colours for one region, read by Dyes. The
    /// helmet has its dyes in the table, but no entry for a model.
    /// </summary>
    void HandleHelmetColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.helmetColorPropertyName);
    void HandleTorsoColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.torsoColorPropertyName);
    void HandleUpperArmsColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.upperArmsColorPropertyName);
    void HandleLowerArmsColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.lowerArmsColorPropertyName);
    void HandleHipsColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.hipsColorPropertyName);
    void HandleHandsColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.handsColorPropertyName);
    void HandleLowerLegsColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.lowerLegsColorPropertyName);
    void HandleFeetColorChange(object sender, PropertyChangeEventArgs args) => Receive(body.feetColorPropertyName);
}
