using Qel;

namespace Selvane;

/// <summary>A line over the world that leaves by itself.</summary>
[Needs(typeof(CanvasGroup))]
public abstract class CanvasNotice : ListeningComponent
{
    public CanvasLabel? text, RichText;

    /// <summary>In seconds.</summary>
    public float displayTime = 4;

    double stopDisplay;

    /// <summary>The text is not read as markup: players' names are in it.</summary>
    public void Show(string message)
    {
        text?.Plain = QelLocalize.T(message);
        RichText?.Plain = QelLocalize.T(message);
        Get<CanvasGroup>()!.Shown = true;
        stopDisplay = Clock.Time + displayTime;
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
