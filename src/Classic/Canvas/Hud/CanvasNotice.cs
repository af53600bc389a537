namespace Selvane;

/// <summary>A line over the world that leaves by itself.</summary>
[Needs(typeof(CanvasGroup))]
public abstract class CanvasNotice : ListeningComponent
{
    const double Seconds = 4;

    public CanvasLabel? text, RichText;

    double stopDisplay;

    /// <summary>The text is not read as markup: players' names are in it.</summary>
    public void Show(string message)
    {
        text?.Plain = message;
        RichText?.Plain = message;
        Get<CanvasGroup>()!.Shown = true;
        stopDisplay = Clock.Time + Seconds;
    }

    public void Hide() => Get<CanvasGroup>()!.Shown = false;

    protected override void OnCreated()
    {
        RichText ??= Get<CanvasLabel>();
        Hide();
    }

    protected override void OnFrame()
    {
        if (Clock.Time > stopDisplay && Get<CanvasGroup>()!.Shown) Hide();
    }
}
