using Qel;

namespace Selvane;

/// <summary>Frees a character who is caught in the scenery, and counts the seconds until it can do so again.</summary>
public sealed class CanvasUnstuckButton : CanvasPart
{
    public CanvasButton? unstuckButton;
    public CanvasPicture? cooldownFill;
    public CanvasLabel? cooldownText;

    public void OnUnstuckButtonClicked()
    {
        GetInParents<CanvasWindowBase>()?.Hide();
        UnstuckCast.Instance?.Begin();
    }

    protected override void OnFrame()
    {
        if (UnstuckCast.Instance is not { } cast || !Box.IsShown) return;
        unstuckButton?.Interactable = cast.CanBegin;
        cooldownFill?.FillAmount = cast.ShareLeft;
        cooldownText?.Text = cast.State == Unstuck.Ready ? "" : $"{MathF.Ceiling(cast.SecondsLeft)}s";
    }
}
