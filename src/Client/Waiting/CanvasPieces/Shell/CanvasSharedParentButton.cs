namespace Selvane;

/// <summary>Opens one page of a shared frame, by a button or by a key. No played scene has it.</summary>
public sealed class CanvasSharedParentButton : Component
{
    public SceneObject? targetFrame;
    public Key toggleKey;
    public string toggleKeyAction = "";

    public void ShowFrame() => targetFrame.Live()?.Active = true;

    protected override void OnFrame()
    {
        if (!SelvaneInputSystemManager.Instance.ButtonWasPressed(toggleKey, toggleKeyAction) || ClientAPI.UIHasFocus()) return;
        if (targetFrame.Live() is { } frame) frame.Active = !frame.Active;
    }
}
