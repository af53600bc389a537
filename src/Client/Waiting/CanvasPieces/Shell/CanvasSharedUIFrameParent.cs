namespace Selvane;

/// <summary>
/// One frame with one title bar for several pages. It shows while one of them is active, and the last one opened stays alone.
/// No played scene has it.
/// </summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasSharedUIFrameParent : CanvasPart
{
    public CanvasPanelTitleBar? titleBar;
    public List<CanvasSharedParentButton> childFrameButtons = [];

    int currentChild;
    bool showing;

    public void Show() => Get<CanvasGroup>()!.Shown = showing = true;

    public void Hide()
    {
        Get<CanvasGroup>()!.Shown = showing = false;
        foreach (var opener in childFrameButtons) opener.targetFrame.Live()?.Active = false;
    }

    protected override void OnStarted()
    {
        titleBar?.SetOnPanelClose(Hide);
        Hide();
    }

    protected override void OnFrame()
    {
        var wasShowing = showing;
        var isAnyOpen = false;
        for (var i = 0; i < childFrameButtons.Count; i++)
        {
            if (childFrameButtons[i].targetFrame.Live() is not { Active: true }) continue;
            isAnyOpen = true;
            if (!wasShowing || i == currentChild) continue;
            childFrameButtons[currentChild].targetFrame.Live()?.Active = false;
            currentChild = i;
        }
        if (isAnyOpen && !wasShowing) Show();
        else if (!isAnyOpen && wasShowing) Hide();
    }
}
