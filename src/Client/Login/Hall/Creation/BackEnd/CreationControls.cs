namespace Selvane;

/// <summary>A slider of a creation screen: it picks one of a body's parts by its index, or sets one of its shapes.</summary>
public interface ICreationSlider
{
    /// <summary>The part of the looks that it changes, such as "Hair" or "BlendShape".</summary>
    string dna { get; }

    /// <summary>For a shape: its name, and the mesh that has it.</summary>
    string Label { get; }
    string morphObjName { get; }

    event Action<float> Changed;

    void SetRange(float lowest, float highest);

    /// <summary>Moves it without a word to whoever listens.</summary>
    void Show(float value);
}

/// <summary>A panel of a creation screen for one of a body's colours: a row of swatches, and perhaps a picker.</summary>
public interface ICreationColourPanel
{
    /// <summary>The part of the looks that it colours, such as "SkinColor".</summary>
    string dna { get; }

    /// <summary>Never raised by a panel without a picker.</summary>
    event Action<Colour> Picked;

    void ShowInPicker(Colour colour);

    /// <summary>Swatches that are left over are hidden.</summary>
    void ShowSwatches(IReadOnlyList<ByteColour> palette);
}

/// <summary>A picker for the dyes of clothes.</summary>
public interface IDyePicker
{
    /// <summary>From 0: hips, torso, hands, lower legs, upper arms, lower arms, feet.</summary>
    int CurrentBodyPart { get; }
}
