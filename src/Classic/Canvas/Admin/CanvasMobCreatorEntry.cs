namespace Selvane;

/// <summary>Something that a click gives to the spawn, or takes from it.</summary>
public sealed class CanvasMobCreatorEntry : CanvasPart
{
    public CanvasLabel nameText = null!;

    Action<int> clicked = static _ => { };
    int id = -1;

    public void SetEntryDetails(SpawnOption option, Action<int> clicked)
    {
        id = option.Id;
        this.clicked = clicked;
        nameText.Plain = option.ToString();
    }

    public void EntryClicked() => clicked(id);
}
