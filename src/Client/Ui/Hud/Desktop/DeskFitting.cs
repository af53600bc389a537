using Selvane;
using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>Fits documents, camera and controller, which were made for fingers, to a desk.</summary>
sealed class DeskFitting
{
    const float ScanEvery = 1;
    const float WiderView = 1.2f, FartherZoom = 1.6f, NearestPlane = 0.2f;

    /// <summary>How the names of the panels end on which pieces of the HUD are shown.</summary>
    static readonly string[] HudPanels = ["(HUD)", "(Minimap)", "(QuestTracker)", "(Chat)", "(Cast Rail)", "(Veil)", "(Beckon)"];

    readonly StyleSheet? sheet = Resources.Load<StyleSheet>("UI/qel-desktop");
    /// <summary>Scenes share their settings, which must not grow again with each of them.</summary>
    readonly HashSet<CameraSettings> zoomed = [];
    SelvaneUniversalInput? tuned;
    double nextScan;

    static bool IsHudPanel(string name)
    {
        foreach (var ending in HudPanels)
            if (EndsIn(name, ending)) return true;
        return false;
    }

    static bool Unboxed(string name) => EndsIn(name, "(Tooltip)") || EndsIn(name, "(Vignette)");
    static bool EndsIn(string name, string ending) => name.EndsWith(ending, StringComparison.Ordinal);

    /// <summary>Has a window fitted soon, so that none shows its touch form for a moment.</summary>
    public void ScanSoon(Element root)
    {
        Mark(root);
        nextScan = 0;
    }

    /// <summary>Once a second.</summary>
    public void Scan()
    {
        if (Clock.UnscaledTime < nextScan) return;
        nextScan = Clock.UnscaledTime + ScanEvery;
        // The function keys are the skills'.
        QelHudSystem.Instance?.toggleKey = Key.None;
        for (var i = 0; i < Panel.TopDown.Count; i++)
        {
            var panel = Panel.TopDown[i];
            for (var j = 0; j < panel.Root.Children.Count; j++) Adopt(panel, panel.Root.Children[j]);
        }
    }

    void Adopt(Panel panel, Element root)
    {
        Mark(root);
        if (!panel.Name.StartsWith(WindowPanel.Name, StringComparison.Ordinal)) return;
        var isHud = IsHudPanel(panel.Name);
        panel.Scale = isHud ? 1 : EndsIn(panel.Name, "(Tooltip)") ? TooltipScale : WindowScale;
        if (!isHud && !Unboxed(panel.Name)) Letterbox.Adopt(root);
        if (!root.Displayed) return;
        // Its zone too, which would swallow the clicks on the ground behind it.
        (root.Find("hud_joy_zone") ?? root.Find("hud_joy"))?.Displayed = false;
        WindowDrag.Adopt(root.Find("iv_bar"), root.Find("iv_dock"));
    }

    void Mark(Element root)
    {
        if (root.Classes.Has(RootClass)) return;
        root.Classes.Add(RootClass);
        if (sheet is not null) root.AddSheet(sheet);
    }

    /// <summary>Once for the controller of each scene. Login and hall have none, and keep the views they were composed for.</summary>
    public void DesktopSettings()
    {
        if (Controller is not { CameraSettings: { } view, ControllerSettings: { } rules } controller || controller == tuned) return;
        tuned = controller;
        view.cameraFollowMouse = false;
        if (zoomed.Add(view)) view.cameraMaxDist *= FartherZoom;
        rules.allowClickMovement = false;
        rules.rotateCharacterToCameraView = false;
        rules.tabTargetKey = Key.None;
        if (controller.Get<Camera>() is not { } camera) return;
        camera.FieldOfView *= WiderView;
        camera.Near = MathF.Max(camera.Near, NearestPlane);
    }
}
