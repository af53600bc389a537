namespace Qel;

// How the host comes and goes.
public sealed partial class QelWindowSystem
{
    [StandsIn(Setups.Game, Made.InEachScene)]
    internal static void Build(SceneObject owner)
    {
        owner.Add<Document>(static document =>
        {
            document.Panel = WindowPanel.Shared;
            document.TakeOwnPanel("Catalogue", SortingOrder);
        });
        // Players have better windows for all of these, so neither the dock nor the game's keys lead here.
        owner.Add<QelWindowSystem>(static host =>
        {
            host.sharedStyleSheets = [Resources.Load<StyleSheet>("kit"), Resources.Load<StyleSheet>("catalogue")];
            host.showDock = false;
            if (QelDesktopMode.On) host.dockKey = Key.None;
        });
        owner.Add<QelWindowInput>();
        owner.Add<QelAshramHallBinder>();
        owner.Add<QelFellowshipBinder>();
        owner.Add<QelSandsBinder>();
        owner.Add<QelChronicleBinder>();
        owner.Add<QelDialogueBinder>();
        owner.Add<QelScrollBinder>();
        owner.Add<QelVaultsBinder>();
        owner.Add<QelVesselBinder>();
        owner.Add<QelVellumarBinder>();
        owner.Add<QelPatronsSealBinder>();
#if DEBUG
        owner.Add<QelWindowAudit>();
#endif
    }

    protected override void OnCreated()
    {
        document = Get<Document>();
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        document?.Enabled = false;
        Enabled = false;
        Log.Warning("[QEL Windows] duplicate host retired; first instance remains authoritative.", this);
    }

    protected override void OnEnabled()
    {
        BuildLayer();
        foreach (var binder in Object.GetAll<QelWindowBinder>()) RegisterBinder(binder);
        QelPanelInput.EnsureInputPath(document, "[QEL Windows]");
    }

    protected override void OnFrame()
    {
        document?.Root?.Displayed = IsDisplayed;
        if (IsDisplayed && Router.Take(dockKey)) ToggleDock();
    }

    protected override void OnDisabled()
    {
        foreach (var binder in binders.Values) binder.Detach();
        binders.Clear();
        views.Clear();
        openOrder.Clear();
        dockButtons.Clear();
        layer?.RemoveFromParent();
        layer = null;
        dock = null;
    }

    void BuildLayer()
    {
        if (document?.Root is not { } root) return;
        root.IgnoresPointer = true;
        root.Style.Grow = 1;
        root.Displayed = false;
        foreach (var sheet in sharedStyleSheets.OfType<StyleSheet>().Except(root.Sheets).ToArray()) root.AddSheet(sheet);
        layer = new() { Name = "QelWindowLayer", Classes = { "qel-layer" }, IgnoresPointer = true };
        root.Add(layer);
        BuildDock(layer);
    }
}
