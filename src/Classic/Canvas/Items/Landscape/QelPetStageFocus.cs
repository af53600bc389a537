namespace Qel;

/// <summary>While the page that it lies on is open, the preview shows the pet.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class QelPetStageFocus : CanvasPart
{
    public VelmoorOptimizedCharacterPreview? preview;

    bool focused;

    protected override void OnLateFrame() => Focus(Get<CanvasGroup>()!.Opacity > 0.5f);
    protected override void OnDisabled() => Focus(false);

    void Focus(bool on)
    {
        if (on == focused) return;
        focused = on;
        preview?.SetPetFocus(on);
    }
}
