/*
 * Keeps what one menu row stands for and writes its label as a fold mark followed by the
 * translated name. Setup has to come first, since it stores the name, the parent row and the
 * callback that the other methods use. A click only reports the stored category, value and path to
 * that callback; folding is shown through SetupMark.
 */
namespace Selvane;

public delegate void MenuResponse(string category, string value, string nested);

/// <summary>One row of a tree of categories that can be folded.</summary>
public sealed class CanvasMenuSlot : CanvasPart
{
    const string Collapsed = "<sprite=0>", Expanded = "<sprite=1>";

    public new CanvasLabel? Name;
    public int leftMarginPer = 15;
    public Colour selectedColor = new(0, 1, 0), defaultColor = Colour.White;

    /// <summary>The owner's number for the row.</summary>
    public int id;

    public bool hasChildren;
    public CanvasMenuSlot? slotparent;

    string value = "", category = "", baseName = "", nested = "";
    MenuResponse? response;

    /// <summary>The path of the row.</summary>
    public string getNested => nested;

    public void Setup(string name, int nest, string category, string value, MenuResponse? func, string nested, int id, bool hasChildren,
        CanvasMenuSlot? slotparent)
    {
        baseName = name;
        this.category = category;
        this.value = value;
        this.nested = nested;
        response = func;
        this.id = id;
        this.hasChildren = hasChildren;
        this.slotparent = slotparent;
        // The indent grows with depth: at nest 2 and the default 15, the left margin is 30.
        Name?.Margin = new(nest * leftMarginPer, 0, 0, 0);
        Write(hasChildren ? Collapsed : "");
    }

    public void SetupMark(bool show)
    {
        if (hasChildren) Write(show ? Expanded : Collapsed);
    }

    /// <summary>
    /// Marks the parent row, not this one, as expanded; a row without a living parent changes
    /// nothing.
    /// </summary>
    public void Show() => slotparent.Live()?.SetupMark(true);
    public void Click() => response?.Invoke(category, value, nested);
    public void Selected(bool v) => Name?.Colour = v ? selectedColor : defaultColor;

    void Write(string mark) => Name?.Text = mark + Translations.Say(baseName);
}
