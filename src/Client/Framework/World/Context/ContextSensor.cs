using Qel;

namespace Selvane;

/// <summary>
/// Puts a prompt over everything near the player that can be used. Holding the key uses the one that is pointed at, else the nearest.
/// </summary>
public abstract partial class ContextSensor : ListeningComponent
{
    /// <summary>In metres: how far things have prompts, and how far the hand reaches.</summary>
    public float maxRadiusSensor = 12, maxDistanceNearby = 4;
    /// <summary>In seconds: between two looks around, and from one use to the next.</summary>
    public float secondsToCheck = 0.25f, interactCooldownTime = 2;
    public int targetLayers = Layers.Mask("Default", "Targetable", "Loot");

    readonly Dictionary<ContextInfo, IContextPrompt> contextObjects = [];
    readonly List<Collider> sensed = [];
    IContextPrompt? closestContext;
    bool keybindDown, interacted;
    float lastInteractTime;
    double lastInteractActivatedTime = double.NegativeInfinity, nextLook;

    /// <summary>The object that the key would be used on.</summary>
    public ContextInfo? Focused => closestContext?.contextInfo.Live();

    static Key ActionKey => SelvaneSettings.Instance?.GetKeySettings().action.key ?? Key.None;
    static bool IsWindowOpen => SelvaneSettings.Instance is { } settings && settings.isWindowOpened() || QelPortalWindow.IsShowing;

    /// <summary>The set-up's own look of one.</summary>
    protected abstract IContextPrompt MakePrompt(ContextInfo info);

    protected override void Listen(Wiring wiring) => wiring.AtEnd(() =>
    {
        foreach (var prompt in contextObjects.Values) prompt.Delete();
        contextObjects.Clear();
        closestContext = null;
    });

    protected override void OnFrame()
    {
        if (Clock.Time >= nextLook)
        {
            nextLook = Clock.Time + secondsToCheck;
            if (QelSafeClient.Player?.SceneObject.Live() is { } body && Camera.Main is { } eye) LookAround(body, eye);
        }
        Hold();
    }

    // After camera and bodies have moved.
    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } eye) return;
        foreach (var (info, prompt) in contextObjects)
        {
            if (!info.Exists() || IsWindowOpen) prompt.Hide();
            else prompt.Place(eye, prompt == closestContext ? ShareDone(info) : null);
        }
    }

    /// <summary>The progress of the work at a door, or else of the time for which the key is held.</summary>
    float ShareDone(ContextInfo info) => info.Get<QelDoor>() is { IsLocalCast: true } door ? door.OpeningProgress
        : Maths.Clamp01(lastInteractTime / MathF.Max(info.interactTime, 0.01f));

    void LookAround(SceneObject body, Camera eye)
    {
        sensed.Clear();
        // A portal's reach is nothing that one could point at.
        Physics.InSphere(body.Position, maxRadiusSensor, sensed, targetLayers | Layers.Mask(Layers.IgnoreRays));
        var near = sensed.Where(collider => collider.Object != body)
            .Select(collider => ContextInfo.Of(collider.Object)).OfType<ContextInfo>().ToHashSet();
        foreach (var gone in contextObjects.Keys.Where(info => !near.Contains(info)).ToArray())
        {
            contextObjects[gone].Delete();
            contextObjects.Remove(gone);
        }
        foreach (var info in near)
        {
            if (!contextObjects.TryGetValue(info, out var prompt)) prompt = contextObjects[info] = MakePrompt(info);
            prompt.UpdateContext(ActionKey);
        }
        var ray = eye.ScreenRay(SelvaneInputSystemManager.Instance.ScreenPoint);
        var pointed = Physics.Ray(ray, out var hit, maxRadiusSensor + Vector3.Distance(eye.Object.Position, body.Position), targetLayers)
            ? ContextInfo.Of(hit.Object)
            : null;
        closestContext = contextObjects.Values
            .Select(prompt => (Prompt: prompt, Distance: Vector3.Distance(body.Position, prompt.contextInfo.getPointPosition())))
            .Where(found => found.Distance <= maxDistanceNearby && !found.Prompt.contextInfo.hideInteract)
            .OrderBy(found => found.Prompt.contextInfo == pointed ? 0 : found.Distance)
            .FirstOrDefault().Prompt;
        if (closestContext is null) lastInteractTime = 0;
    }

    /// <summary>Follows the key: one press uses one thing, and for the next it is let go and a while has passed.</summary>
    void Hold()
    {
        if (SelvaneSettings.Instance?.GetKeySettings().action is not { } keys) return;
        if (Router.Take(keys.key) || Router.Take(keys.altKey)) keybindDown = true;
        else if (keybindDown && !Input.IsHeld(keys.key) && !Input.IsHeld(keys.altKey)) keybindDown = false;

        if (!keybindDown)
        {
            lastInteractTime = MathF.Max(0, lastInteractTime - Clock.Step);
            if (interacted && Clock.Time - lastInteractActivatedTime > interactCooldownTime) (interacted, lastInteractTime) = (false, 0);
        }
        else if (!interacted && Focused is { } info)
        {
            lastInteractTime += Clock.Step;
            if (lastInteractTime < info.interactTime) return;
            lastInteractTime = 0;
            interacted = true;
            lastInteractActivatedTime = Clock.Time;
            Interact(info);
        }
    }
}
