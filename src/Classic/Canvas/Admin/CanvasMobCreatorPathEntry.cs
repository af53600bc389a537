namespace Selvane;

/// <summary>A stop of the walk that is being drawn, which a click takes away.</summary>
public sealed class CanvasMobCreatorPathEntry : CanvasPart
{
    public CanvasLabel nameText = null!;

    Action clicked = static () => { };

    public void SetEntryDetails(PatrolPoint point, Action<PatrolPoint> clicked)
    {
        this.clicked = () => clicked(point);
        nameText.Text = SpawnForm.Text(point);
    }

    public void EntryClicked() => clicked();
}
