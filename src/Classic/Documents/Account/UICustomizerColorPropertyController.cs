/*
 * Builds a titled row of colour swatches from a comma-separated text, keeps the selected colour
 * and reports changes through an event. The setters for names and colours only store what they
 * get; UpdateData, which also runs on load, makes the layout once and the swatches anew each time.
 * Clicks and random draws both end in SetColor, which updates the preview, the mark on the swatch
 * and, if asked, the listeners.
 */
namespace Selvane;

/// <summary>A row of colours with a title, for what a new character can have in several of them.</summary>
public class UICustomizerColorPropertyController : Element
{
    const string DefaultColours = "FFFFFF,B0B0B0,3C3C3C,1F0303,EED48C,EE8E2A,E06018,E5150A,F75DFF,B2098E,1EAFD9,003DFF,49D996,60B72F";

    readonly List<(Element Swatch, Colour Colour)> colours = [];
    Label? title;
    Element? preview, swatches;

    /// <summary>
    /// One handler on the whole row serves the swatches, so UpdateData can replace them without
    /// wiring each new one.
    /// </summary>
    public UICustomizerColorPropertyController() => On<PointerUp>(Pick);

    public event Action<Colour, string>? OnSelectedColorChanged;

    public string LabelClassSheet { get; set; } = "CustomizerProperty__displayTitle";
    /// <summary>Six hexadecimal digits for each, with commas between them.</summary>
    public string ColorsString { get; set; } = DefaultColours;
    /// <summary>A term to translate.</summary>
    public string DisplayName { get; private set; } = "Color";
    /// <summary>Told with every change.</summary>
    public string PropertyName { get; private set; } = "";
    public Colour SelectedColor { get; private set; }

    public void SetDisplayName(string text) => DisplayName = text;
    public void SetPropertyName(string text) => PropertyName = text;

    /// <summary>Shown with the next <see cref="UpdateData"/>.</summary>
    public void SetColorsList(IEnumerable<ByteColour>? list) =>
        ColorsString = string.Join(',', (list ?? []).Select(colour => $"{colour.R:X2}{colour.G:X2}{colour.B:X2}"));

    /// <inheritdoc cref="SetColorsList(IEnumerable{ByteColour})"/>
    public void SetColorsList(IEnumerable<Colour>? list) => SetColorsList(list?.Select(ByteColour.From));

    /// <summary>
    /// SelectedColor and the preview stay as they were, but the new swatches carry no chosen mark
    /// until SetColor runs again.
    /// </summary>
    public void UpdateData()
    {
        createBaseLayout();
        createColorElements();
        title!.Text = Translations.Say(DisplayName);
    }

    /// <summary>
    /// The colour need not be in the row: it is then selected and reported all the same, with no
    /// swatch marked. Before the layout exists it is only stored, and reported if asked.
    /// </summary>
    public void SetColor(Colour colour, bool notify)
    {
        SelectedColor = colour;
        preview?.Style.BackgroundColour = colour;
        foreach (var (swatch, own) in colours) swatch.Classes.Set("CustomizerProperty__chosen", own == colour);
        if (notify) OnSelectedColorChanged?.Invoke(colour, PropertyName);
    }

    public void SetRandomColor()
    {
        // The upper bound is never drawn, so the 14 default colours give places 0 to 13.
        if (colours.Count > 0) SetColor(colours[Chance.Range(0, colours.Count)].Colour, notify: true);
    }

    public virtual List<Colour> GetDefaultColorList() => Parse(DefaultColours);

    protected override void OnLoaded() => UpdateData();

    void Pick(PointerUp release)
    {
        // Without a match Find returns a default tuple, whose Swatch is null. That is the case for
        // a release on the preview or between the swatches.
        var found = colours.Find(entry => entry.Swatch == release.Target);
        if (found.Swatch is not null) SetColor(found.Colour, notify: true);
    }

    void createBaseLayout()
    {
        // The title doubles as the sign that the layout is done. LabelClassSheet therefore counts
        // only until then, and only for a label that is made here.
        if (title is not null) return;
        if ((title = Find<Label>("display-title")) is null)
            Add(title = new() { Name = "display-title", Classes = { LabelClassSheet }, IgnoresPointer = true });
        var container = Part(this, "container");
        preview = Part(container, "selected-color");
        swatches = Part(container, "container-colors");
    }

    static Element Part(Element parent, string name)
    {
        // An element that the layout already has under this name is used as it is.
        if (parent.Find(name) is { } given) return given;
        var part = new Element { Name = name, Classes = { "CustomizerProperty__" + name } };
        parent.Add(part);
        return part;
    }

    void createColorElements()
    {
        swatches!.Clear();
        colours.Clear();
        foreach (var (place, colour) in Parse(ColorsString).Index())
        {
            var swatch = new Element { Name = $"color-item-{place}", Classes = { "CustomizerProperty__swatch" } };
            swatch.Style.BackgroundColour = colour;
            colours.Add((swatch, colour));
            swatches.Add(swatch);
        }
    }

    /// <summary>Reads a list of colours. Anything else shows as white.</summary>
    static List<Colour> Parse(string list) =>
        [.. list.Split(',').Select(static text => Colour.TryParse("#" + text, out var colour) ? colour : Colour.White)];
}
