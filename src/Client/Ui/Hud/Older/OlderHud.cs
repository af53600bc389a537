namespace Qel;

/// <summary>
/// The older HUD. Its canvas is at work and never drawn: what players see and press is a copy of it in a document, which modules fill.
/// </summary>
sealed class OlderHud : QelHudController
{
    SceneObject canvas = null!;

    /// <summary>The root of this HUD, for its modules and all other pieces.</summary>
    public Element? Hud { get; private set; }

    public bool Shown
    {
        set
        {
            // The canvas hears keys.
            canvas.Active = value;
            Hud?.Displayed = value;
        }
    }

    private protected override Element? Root => Hud;

    public static OlderHud Make(SceneObject host, float order)
    {
        var owner = new SceneObject("Qel Older HUD", host);
        WindowPanel.Show(owner, "hud/older", "Older HUD", order);
        return owner.Add<OlderHud>();
    }

    protected override void OnCreated()
    {
        canvas = Resources.Load<Template>("canvas/old-hud")!.Make(Object);
        Hud = Get<Document>()!.Root!.Need("QEL_HUD");
    }

    protected override void OnFrame()
    {
        if (canvas.Active) base.OnFrame();
    }

    private protected override QelHudModule[] Build(Element root)
    {
        var hud = new QelHudContext(root, canvas);
        return
        [
            new QelHudVitalsModule(hud), new QelHudTargetModule(hud), new QelHudPartyModule(hud), new QelHudCurrencyModule(hud),
            new QelHudActionBarModule(hud), new QelHudStatusModule(hud), new QelHudMenuModule(hud), new QelHudJoystickModule(root),
            new QelHudEffectsModule(hud), new QelKalaTimerHud(root),
            // When all the others have claimed what is theirs.
            new QelHudCanvasModule(hud),
        ];
    }
}
