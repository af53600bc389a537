using Qel;

namespace Selvane;

/// <summary>An item, a currency, a skill or a kind of weather in the administrators' chooser.</summary>
public sealed class CanvasAdminChooseEntry : CanvasPart
{
    public CanvasLabel text = null!;
    public CanvasPicture icon = null!;

    Action entryClicked = static () => { };

    public void SetEntryDetails(CatalogEntry entry, Picture? image, Action<CatalogEntry> entryClicked)
    {
        this.entryClicked = () => entryClicked(entry);
        text.Plain = $"{entry.Name}  #{entry.IdText}";
        icon.Picture = image;
    }

    public void EntryClicked() => entryClicked();
}
