/*
 * Plays a clip when the pointer enters, presses or releases a registered element, or when a
 * registered toggle changes. OnCreated turns the template into a lookup by style class and a set
 * of defaults, and until it has done so registering does nothing. Registering picks an element's
 * sounds once and keeps them in subscriptions, where the pointer handlers find them again.
 */
using Qel;
using static Selvane.UIAudioTemplateRecord;

namespace Selvane;

/// <summary>Gives the elements of the framework's windows their sounds. The first one serves the whole run.</summary>
[Needs(typeof(SoundSource))]
public sealed class UISelvaneAudioManager : Component
{
    /// <summary>
    /// Read once in OnCreated, except for ToggleChanged, which is read at each change.
    /// </summary>
    public UIAudioTemplateRecord? sfxTemplate;

    readonly Dictionary<string, CAudioEvent> listofAudioEvents = [];
    /// <summary>
    /// Holds an element for as long as its three pointer handlers are attached. Toggles registered
    /// for their change alone are not in it.
    /// </summary>
    readonly Dictionary<Element, CAudioEvent> subscriptions = [];
    CAudioEvent defaults = new();
    SoundSource? audioSource;
    bool isInitialized, isSilentByDefault;

    public static UISelvaneAudioManager? Instance { get => field.Live(); private set; }

    public event Action<SoundClip>? Played;

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Keep();
        audioSource = Get<SoundSource>();
        if (sfxTemplate is not { } template)
        {
            Log.Error("Missing audio template reference!", this);
            return;
        }
        // If two entries name the same style class, the later one wins.
        foreach (var sounds in template.AudioEvents) listofAudioEvents[sounds.StyleClass] = sounds;
        defaults = new()
        {
            MouseEnterClip = template.ButtonMouseEnter, MouseDownClip = template.ButtonMouseDown, MouseUpClip = template.ButtonMouseUp,
        };
        isSilentByDefault = template is { ButtonMouseEnter: null, ButtonMouseDown: null, ButtonMouseUp: null };
        isInitialized = true;
    }

    public void RegisterSFX(Document document)
    {
        if (document.Root is { } root) RegisterTree(root);
    }

    public void UnregisterSFX(Document document)
    {
        if (document.Root is { } root) UnregisterTree(root);
    }

    /// <summary>Gives the way back, which still works when a disabled document has dropped the tree.</summary>
    public Action RegisterTree(Element root)
    {
        // The elements are typed as Element here, so even a toggle gets only pointer sounds. Its
        // change sound needs a call of the Toggle overload.
        foreach (var element in root.Descendants.Prepend(root)) RegisterSFX(element);
        return () => UnregisterTree(root);
    }

    void UnregisterTree(Element root)
    {
        foreach (var element in root.Descendants.Prepend(root)) UnregisterSFX(element);
    }

    /// <summary>The first of its classes that has sounds decides.</summary>
    public void RegisterSFX(Element? element)
    {
        if (!Accepts(element, "RegisterSFX failed! Element is null.")) return;
        // Registering again drops the old choice first, so classes changed since then count, and
        // an element that no longer has sounds loses its handlers.
        UnregisterSFX(element);
        var own = element.Classes.Select(listofAudioEvents.GetValueOrDefault).FirstOrDefault(sounds => sounds is not null);
        if (own is null && isSilentByDefault) return;
        subscriptions[element] = own ?? defaults;
        element.On<PointerEnter>(OnEnter);
        element.On<PointerDown>(OnDown, Way.Down);
        element.On<PointerUp>(OnUp);
    }

    /// <summary>
    /// Does nothing for an element that is not registered, so it may be called repeatedly. The
    /// handlers taken off have to match those that RegisterSFX attaches.
    /// </summary>
    public void UnregisterSFX(Element? element)
    {
        if (!Accepts(element, "UnregisterSFX failed! Element is null.") || !subscriptions.Remove(element)) return;
        element.Off<PointerEnter>(OnEnter);
        element.Off<PointerDown>(OnDown, Way.Down);
        element.Off<PointerUp>(OnUp);
    }

    public void RegisterSFX(Toggle? toggle)
    {
        if (!Accepts(toggle, "RegisterSFX failed! Toggle is null.")) return;
        // This picks the Toggle overload, so pointer sounds the toggle got as an element stay.
        UnregisterSFX(toggle);
        toggle.On<ValueChange<bool>>(OnToggled);
    }

    public void UnregisterSFX(Toggle? toggle)
    {
        if (Accepts(toggle, "UnregisterSFX failed! Toggle is null.")) toggle.Off<ValueChange<bool>>(OnToggled);
    }

    /// <summary>
    /// Before initialization it refuses everything without logging, even null.
    /// </summary>
    bool Accepts([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] Element? element, string whenMissing)
    {
        if (isInitialized && element is null) Log.Error(whenMissing, this);
        return isInitialized && element is not null;
    }

    /// <summary>
    /// Looks only at the element whose handler runs, with no search upwards as for a press.
    /// </summary>
    void OnEnter(PointerEnter entered) => Play(subscriptions.GetValueOrDefault(entered.Current!)?.MouseEnterClip);
    void OnDown(PointerDown press) => Play(SoundsOf(press)?.MouseDownClip);
    void OnUp(PointerUp release) => Play(SoundsOf(release)?.MouseUpClip);
    void OnToggled(ValueChange<bool> change) => Play(sfxTemplate!.ToggleChanged);

    /// <summary>
    /// A press passes every element above its target, and sounds at one alone: the nearest that has sounds of its own, or else the nearest of all.
    /// </summary>
    CAudioEvent? SoundsOf(UiEvent happened)
    {
        // Take a label with the defaults inside a button with sounds of its own. The walk notes
        // the label as nearest, goes on to the button and stops there, so only the button's
        // handler gets sounds. If the button had the defaults too, the label's handler would get
        // them.
        Element? nearest = null;
        for (var at = happened.Target; at is not null; at = at.Parent)
        {
            if (!subscriptions.TryGetValue(at, out var sounds)) continue;
            // Sounds of its own end the search even when their clip for this event is null, and
            // the press is then silent.
            if (sounds != defaults) return at == happened.Current ? sounds : null;
            nearest ??= at;
        }
        return nearest == happened.Current ? defaults : null;
    }

    void Play(SoundClip? clip)
    {
        if (clip is null) return;
        audioSource?.PlayOnce(clip);
        Played?.Invoke(clip);
    }

    /// <summary>
    /// No general button clips are given, so isSilentByDefault becomes true and only elements with
    /// one of these four classes get handlers.
    /// </summary>
    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner) => owner.Add<UISelvaneAudioManager>(static manager => manager.sfxTemplate = new()
    {
        AudioEvents = [Pressed("k-b", "confirm"), Pressed("k-tab", "move"), Pressed("k-tool", "tick"), Pressed("win__close", "tick")],
    });

    static CAudioEvent Pressed(string styleClass, string sound) =>
        new() { StyleClass = styleClass, MouseDownClip = Resources.Load<SoundClip>($"Sounds/{sound}") };
}
