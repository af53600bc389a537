namespace Selvane;

/// <summary>Brings the quest log to the front when it is pressed.</summary>
public sealed class CanvasQuestReadPanel : CanvasPart, IPressable
{
    public SceneObject? questLogPanel;

    public void OnPointerDown(CanvasPointer pointer)
    {
        if (questLogPanel.Live() is { } panel) SelvaneUIUtility.BringToFront(panel);
    }
}
