namespace Selvane;

/// <summary>A window of the framework, on the object of its document.</summary>
public abstract class UISelvaneWindowBase : Component
{
    internal const float Front = 50, Back = 20;

    /// <summary>While shown, the Escape key closes it.</summary>
    public bool hideOnEscKey;
    /// <summary>While shown, the mouse is for windows and does not turn the view.</summary>
    public bool hideCursorOnHide = true;

    public Document? uiDocument => field ??= Get<Document>();
    public bool IsVisible { get; private set; }

    public virtual void Show()
    {
        if (SelvaneSettings.Instance is { } settings)
        {
            settings.OpenDocumentWindow(this);
            if (hideOnEscKey) settings.OpenDocumentWindowEscKey(this);
            if (hideCursorOnHide) settings.OpenWindow(this);
        }
        IsVisible = true;
        uiDocument?.Order = Front;
        SelvaneSettings.Instance?.WindowOnTop = this;
    }

    public virtual void Hide()
    {
        if (SelvaneSettings.Instance is { } settings)
        {
            settings.CloseDocumentWindow(this);
            if (hideOnEscKey) settings.CloseDocumentWindowEscKey(this);
            if (hideCursorOnHide) settings.CloseWindow(this);
        }
        IsVisible = false;
        uiDocument?.Order = Back;
    }
}
