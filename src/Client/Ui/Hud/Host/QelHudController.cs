/*
 * Keeps a set of HUD modules in step with the root element they were built for. OnFrame compares
 * the current Root with the one in hud; when it is another, it tears the old modules down, builds
 * new ones and attaches them. After that it ticks them all together at tickInterval. While Root is
 * null the modules are neither ticked nor torn down, but switching the component off takes them
 * down.
 */
namespace Qel;

/// <summary>Builds the modules of a HUD in its root, ticks them, and takes them down when that root goes.</summary>
public class QelHudController : Component
{
    const float ShortestTick = 0.02f;

    readonly List<QelHudModule> modules = [];
    Element? hud;
    double tickAt;

    /// <summary>In seconds.</summary>
    public float tickInterval = 0.05f;

    private protected virtual Element? Root => Get<QelHudSystem>()?.OwnRoot;

    protected override void OnDisabled() => TearDown();

    protected override void OnFrame()
    {
        if (Root is not { } root) return;
        if (root != hud)
        {
            TearDown();
            hud = root;
            modules.AddRange(Build(root));
            // Attached only after the whole set is built. One that fails is caught in SafeAttach,
            // and the rest still attach.
            foreach (var module in modules) module.SafeAttach();
        }
        var now = Clock.UnscaledTime;
        if (now < tickAt) return;
        // An interval of zero or less still gives at most 50 ticks a second.
        tickAt = now + MathF.Max(tickInterval, ShortestTick);
        foreach (var module in modules) module.SafeTick(now);
    }

    private protected virtual QelHudModule[] Build(Element root)
    {
        // Bound before the modules are made, since these are handed the two components.
        var bar = Bind<QelHudW7Skillbar>();
        var painter = Bind<QelHudW7Driver>();
        if (Get<QelHudW7MoveBridge>() is null) Add<QelHudW7MoveBridge>();
        Log.Info("[QEL HUD] W7 mode: driver visuals bound, Selvane bridge attached.");
        return
        [
            new QelHudW7BridgeModule(painter), new QelHudW7ChakraModule(root), new QelHudW7SkillsModule(root, bar, painter),
            new QelKalaTimerHud(root),
        ];
    }

    /// <summary>
    /// A component that is already there is switched off and on, so that it looks up its elements
    /// in the new root; a missing one is added.
    /// </summary>
    T Bind<T>() where T : Component, new()
    {
        if (Get<T>() is not { } piece) return Add<T>();
        // It finds its elements when it is enabled.
        piece.Enabled = false;
        piece.Enabled = true;
        return piece;
    }

    /// <summary>
    /// Forgetting hud is what makes the next OnFrame build again, also for the same root after the
    /// component was switched off and on.
    /// </summary>
    void TearDown()
    {
        foreach (var module in modules) module.Detach();
        modules.Clear();
        hud = null;
    }
}
