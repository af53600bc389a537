/*
 * Repaints the inventory window's pictures and fonts from the theme, finding its parts by object
 * name. OnCreated fills theme and then calls ApplyVelmoorSkin; Dress does the single panels, while
 * loops over all the children take the buttons and labels. A name that isn't found is passed over,
 * so a renamed object keeps its old look without any message.
 */
using Selvane;

namespace Qel;

// What the window wears.
public sealed partial class VelmoorInventoryResponsiveController
{
    static readonly string[] buttonNames = ["CloseButton", "AutoSortButton", "ExpandButton", "StorageButton", "FilterButton", "SortButton"];

    public VelmoorUITheme? theme;

    void ApplyVelmoorSkin()
    {
        if (theme is null) return;
        Dress("Backdrop", theme.panelBackground, new(0.82f, 0.84f, 0.88f, 0.96f));
        foreach (var pane in (string[])["EquipPane", "ItemsPane"]) Dress(pane, theme.panelBackground, new(0.66f, 0.68f, 0.72f, 0.84f));
        Dress("Header", theme.headerPlate, new(0.76f, 0.78f, 0.82f, 0.94f));
        // Dress assigns a null picture too, so a theme without one for the field has to be caught
        // here.
        if (theme.inputField is { } field) Dress("SearchField", field, Colour.White);
        // The button's target picture is preferred to one on the button itself. Without a
        // secondary picture in the theme the old one stays.
        foreach (var button in Object.GetAllInChildren<CanvasButton>(inactive: true).Where(static button => buttonNames.Contains(button.Name)))
            if ((button.Target as CanvasPicture ?? button.Get<CanvasPicture>()) is { } ground)
                ground.Picture = theme.buttonSecondary ?? ground.Picture;
        GetInChildren<InventoryTabManager>(inactive: true)?.ConfigureNoirSkin(theme);

        foreach (var label in Object.GetAllInChildren<CanvasLabel>(inactive: true))
        {
            var isHead = label.Name.Contains("Title", StringComparison.OrdinalIgnoreCase)
                || label.Name.Contains("Header", StringComparison.OrdinalIgnoreCase);
            // A null or empty font leaves the label with its own.
            if ((isHead ? theme.displayFont : theme.bodyFont) is { Length: > 0 } font) label.Font = font;
        }
        Object.FindFirst("HeaderCrown")?.Active = false;
    }

    void Dress(string part, Picture? picture, Colour tint)
    {
        if (Object.FindFirst(part)?.Get<CanvasPicture>() is { } ground) (ground.Picture, ground.Colour) = (picture, tint);
    }
}
