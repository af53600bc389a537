using System.Text.RegularExpressions;
using Brightfen;

namespace Selvane;

/// <summary>One slider for each shape that a new character's body has, and below them those for its parts and its colours.</summary>
public sealed partial class ModularCharacterDnaPanel : CanvasPart
{
    public ModularCharacterSlider shapeSliderPrefab = null!;
    public ModularCharacterColor shapeColorPrefab = null!;
    /// <summary>Colours can be mixed where both are set.</summary>
    public SelvanePicker? ColorPickerPrefab;
    public SceneObject? pickerLoc;
    /// <summary>The properties for which there are sliders and colours, each followed by their names in the same order.</summary>
    public List<string> dnaSliders = [], dnaSlidersNames = [], dnaColors = [], dnaColorNames = [];
    /// <summary>For the shapes of the head, or for all others.</summary>
    public bool headPanel;

    readonly List<ModularCharacterSlider> createdSliders = [];

    protected override void OnStarted()
    {
        foreach (var (dna, name) in dnaSliders.Zip(dnaSlidersNames)) AddSlider(dna, name).Assign();
        foreach (var (dna, name) in dnaColors.Zip(dnaColorNames)) AddColour(dna, name);
    }

    /// <summary>None for a body without shapes.</summary>
    public void ShowShapesOf(MorphShapesManager? body)
    {
        if (body is null) ClearExistingSliders();
        else CreateMorphShapeSliders(body);
    }

    public void CreateMorphShapeSliders(MorphShapesManager manager)
    {
        ClearExistingSliders();
        foreach (var mesh in manager.morphShapeObjects)
        {
            foreach (var shape in mesh.morphShapeValues.Where(shape => shape.isVisible && shape.isHeadItem == headPanel))
            {
                var made = AddSlider("BlendShape", shape.displayName);
                made.morphObjName = mesh.objectName;
                made.Object.Index = createdSliders.Count;
                // The range first, or the slider would cut the value to the one that it had.
                made.SetRange(shape.minAllowedValue, shape.maxAllowedValue);
                made.Show(shape.currentShapeValue);
                made.Assign();
                createdSliders.Add(made);
            }
        }
    }

    public void ClearExistingSliders()
    {
        foreach (var slider in createdSliders) slider.Live()?.Object.Destroy();
        createdSliders.Clear();
    }

    ModularCharacterSlider AddSlider(string dna, string name)
    {
        var made = shapeSliderPrefab.Object.Copy(Object).Get<ModularCharacterSlider>()!;
        made.dna = dna;
        made.Label = name;
        made.label.Text = InWords(name);
        return made;
    }

    /// <summary>"Jaw width" for "JawWidth".</summary>
    static string InWords(string name) => Humps().Replace(name, static hump => " " + hump.Value.ToLowerInvariant());

    [GeneratedRegex("(?<=[a-z])[A-Z]")]
    private static partial Regex Humps();

    void AddColour(string dna, string name)
    {
        var made = shapeColorPrefab.Object.Copy(Object).Get<ModularCharacterColor>()!;
        made.dna = dna;
        made.label.Text = Translations.Say(name);
        if (ColorPickerPrefab is { } template && pickerLoc is { } place)
        {
            var picker = template.Object.Copy(place);
            picker.Active = false;
            made.picker = picker.Get<SelvanePicker>()!.picker;
            made.pickerCanvas = picker;
        }
        made.Assign();
    }
}
