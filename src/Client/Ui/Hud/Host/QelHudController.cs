namespace Qel;

/// <summary>Builds the modules of the HUD in the host's root, ticks them, and takes them down when that root goes.</summary>
public sealed class QelHudController : Component
{
    const float ShortestTick = 0.02f;

    readonly List<QelHudModule> modules = [];
    QelHudSystem? system;
    Element? hud;
    double tickAt;

    /// <summary>In seconds.</summary>
    public float tickInterval = 0.05f;

    protected override void OnCreated() => system = Get<QelHudSystem>();

    protected override void OnDisabled() => TearDown();

    protected override void OnFrame()
    {
        if (system?.Root is not { } root) return;
        if (root != hud) Build(root);

        var now = Clock.UnscaledTime;
        if (now < tickAt) return;
        tickAt = now + MathF.Max(tickInterval, ShortestTick);
        foreach (var module in modules) module.SafeTick(now);
    }

    void Build(Element root)
    {
        TearDown();
        hud = root;
        var (bar, painter) = (Bind<QelHudW7Skillbar>(), Bind<QelHudW7Driver>());
        painter.olderBars = QelHudSystem.useW7Hud ? null : new();
        if (Get<QelHudW7MoveBridge>() is null) Add<QelHudW7MoveBridge>();

        modules.AddRange(new QelHudW7BridgeModule(painter), new QelHudW7ChakraModule(root), new QelHudW7SkillsModule(root, bar, painter));
        modules.Add(new QelKalaTimerHud(root));
        if (!QelHudSystem.useW7Hud) modules.AddRange(
            new QelHudVitalsModule(root), new QelHudTargetModule(root), new QelHudMenuModule(root), new QelHudCurrencyModule(root), new QelHudStatusModule(root));
        foreach (var module in modules) module.SafeAttach();
        Log.Info("[QEL HUD] W7 mode: driver visuals bound, Selvane bridge attached.");
    }

    T Bind<T>() where T : Component, new()
    {
        if (Get<T>() is not { } piece) return Add<T>();
        // It finds its elements when it is enabled.
        piece.Enabled = false;
        piece.Enabled = true;
        return piece;
    }

    void TearDown()
    {
        foreach (var module in modules) module.Detach();
        modules.Clear();
        hud = null;
    }
}
