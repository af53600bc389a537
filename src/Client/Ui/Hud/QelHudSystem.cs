using Selvane;

namespace Qel;

/// <summary>The host of the HUD. It knows when the world is ready to be played, and whether the HUD is to be seen.</summary>
[StandsIn(Setups.Game, Made.InEachScene)]
public sealed class QelHudSystem : ListeningComponent
{
    const float ProbeEvery = 0.5f;
    /// <summary>Seconds after which a player counts as arrived in a scene that no loader announces.</summary>
    const float DirectSceneWait = 3;

    readonly HashSet<string> suppressors = [];
    bool loadEnded;
    double probeAt, playerSince = -1;

    public static QelHudSystem? Instance { get => field.Live(); private set; }

    /// <summary>The player's own switch for the whole UI.</summary>
    public bool visible { get; private set; } = true;

    public bool WorldReady { get; private set; }
    public bool IsDisplayed => WorldReady && visible && suppressors.Count == 0;

    /// <summary>One of the things that <see cref="IsDisplayed"/> is made of has changed.</summary>
    public event Action? DisplayChanged;

    /// <summary>Hides the HUD under a name, or takes that name back. Names are not counted: one taking back is enough.</summary>
    public void SetSuppressor(string name, bool on)
    {
        if (on ? suppressors.Add(name) : suppressors.Remove(name)) DisplayChanged?.Invoke();
    }

    public bool SuppressedOnlyBy(string name) => suppressors.Count == 1 && suppressors.Contains(name);

    public void SetVisible(bool on)
    {
        visible = on;
        DisplayChanged?.Invoke();
    }

    protected override void OnCreated()
    {
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        Log.Warning("[QEL HUD] duplicate host retired; first instance remains authoritative.", this);
        Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        // It is made when the player has come, which may be after the news that the scene is there.
        loadEnded = SelvaneClient.Instance is { WorldManager.SceneInLoading: false };
        ApplyWorldGate();
        wiring.Event(EVENTS.LOADING_SCENE_END, () => (loadEnded, probeAt) = (true, 0));
        wiring.Event(EVENTS.LOADING_SCENE_START, () =>
        {
            (loadEnded, probeAt, playerSince) = (false, 0, -1);
            SetWorldReady(false);
        });
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < probeAt) return;
        probeAt = Clock.UnscaledTime + ProbeEvery;
        ApplyWorldGate();
    }

    void ApplyWorldGate()
    {
        var hasPlayer = QelSafeClient.HasPlayer;
        if (!hasPlayer) playerSince = -1;
        else if (playerSince < 0) playerSince = Clock.UnscaledTime;
        SetWorldReady(hasPlayer && !QelSceneLoaderUI.WorldUiBlocked && (loadEnded || Clock.UnscaledTime - playerSince > DirectSceneWait));
    }

    void SetWorldReady(bool ready)
    {
        if (ready == WorldReady) return;
        if (ready) Log.Info($"[QEL HUD] world ready (loader hidden; {(loadEnded ? "LOADING_SCENE_END" : "direct-scene fallback")}) — HUD shown.");
        WorldReady = ready;
        DisplayChanged?.Invoke();
    }
}
