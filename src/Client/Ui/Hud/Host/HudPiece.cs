using Selvane;

namespace Qel;

/// <summary>A piece of the HUD on a panel of its own. There is one of it; it shows and works only while the HUD is displayed.</summary>
public abstract class HudPiece<T> : ListeningComponent where T : HudPiece<T>
{
    Element? screen;

    public static T? Instance { get => field.Live(); private set; }

    protected abstract string DuplicateWarning { get; }

    /// <summary>Finds its elements, and begins to listen.</summary>
    protected abstract void Bind(Element screen, Wiring wiring);

    /// <summary>Each frame in which it is seen.</summary>
    protected abstract void Tick();

    protected sealed override void OnCreated()
    {
        if ((Instance ??= (T)this) == this) return;
        Log.Warning(DuplicateWarning, this);
        Get<Document>()?.Enabled = false;
        Enabled = false;
    }

    protected sealed override void Listen(Wiring wiring)
    {
        var root = Get<Document>()?.Root;
        root?.IgnoresPointer = true;
        screen = root?.Find("Screen");
        if (screen is null)
        {
            Log.Error($"{typeof(T).Name} has no layout with a \"Screen\".", this);
            return;
        }
        screen.Displayed = false;
        wiring.AtEnd(() => screen.Displayed = false);
        Bind(screen, wiring);
    }

    protected sealed override void OnFrame()
    {
        if (screen is null) return;
        screen.Displayed = QelHudSystem.Instance is { IsDisplayed: true };
        if (screen.Displayed) Tick();
    }
}
