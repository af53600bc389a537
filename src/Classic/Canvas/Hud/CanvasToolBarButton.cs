using Qel;

namespace Selvane;

/// <summary>Opens and closes one of the windows. Without that window it is not there.</summary>
public sealed class CanvasToolBarButton : CanvasPart
{
    /// <summary>The name of its object.</summary>
    public string window = "";

    /// <summary>The action of <see cref="SelvaneKeySettings"/> whose main key the hint names.</summary>
    public string binding = "";
    public CanvasLabel? keyText;

    Key shown;

    /// <summary>Read in every frame, so it is looked up once.</summary>
    SelvaneKeyDefinition? Keys => field ??= binding.Length > 0 ? SelvaneSettings.Instance?.GetKeySettings()[binding] : null;

    IDoor? Window => field ??= Scenes.Find("Canvas")?.FindFirst(window)?.Get<CanvasWindowBase>() ?? OwnWindows.For(window);

    public void Toggle()
    {
        // The second click of a double one would take it back.
        Router.CountOnce();
        Window?.Toggle();
        GetInParents<CanvasFrameMenu>()?.Close();
    }

    protected override void OnStarted() => Object.Active = Window is not null;

    protected override void OnFrame()
    {
        if (Keys is not { key: var key } || key == shown) return;
        shown = key;
        keyText?.Text = $"{key}".ToUpperInvariant();
    }
}
