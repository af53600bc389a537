using Brightfen.Selvane;

namespace Qel;

/// <summary>
/// Of the pieces of a category only one shows. Putting one on takes its neighbour off; taking the last one off brings back the hair or the head
/// that the character was made with.
/// </summary>
public sealed class ModularAutoDisabler : Component
{
    /// <summary>Without one, nothing happens.</summary>
    public string category = "Hair";
    /// <summary>The one of the character, when not set.</summary>
    public ModularCustomizationManager? manager;

    /// <summary>It goes because another came, so nothing is brought back.</summary>
    bool isQueuedForDisable;

    // Nothing is switched while the engine is about to switch something.

    public void QueueSafeSetActive(SceneObject? target, bool state)
    {
        if (target is not { Destroyed: false } || target.Active == state) return;
        isQueuedForDisable = true;
        Engine.Later(() =>
        {
            target.Live()?.Active = state;
            isQueuedForDisable = false;
        });
    }

    public void QueueSafeSetActive(bool state) => QueueSafeSetActive(Object, state);

    public bool HasOtherActiveOfSameCategory(SceneObject parent) => Others(parent).Any();

    protected override void OnCreated() => manager ??= GetInParents<ModularCustomizationManager>();

    protected override void OnEnabled()
    {
        if (category.Length == 0 || Object.Parent is not { } parent) return;
        foreach (var other in Others(parent)) other.QueueSafeSetActive(false);
    }

    protected override void OnDisabled()
    {
        // When the whole character disappears, nothing was taken off.
        if (category.Length == 0 || isQueuedForDisable || Object.Parent is not { ActiveInTree: true } parent) return;
        if (!HasOtherActiveOfSameCategory(parent)) Engine.Later(() => BringBack(parent));
    }

    void BringBack(SceneObject parent)
    {
        if (parent.Destroyed || manager.Live() is not { } body || HasOtherActiveOfSameCategory(parent)) return;
        SceneObject?[] own = category switch { "Hair" => [body.ActiveHair], "Head" or "Face" => [.. body.ActiveHead ?? []], _ => [] };
        foreach (var piece in own) QueueSafeSetActive(piece, true);
    }

    IEnumerable<ModularAutoDisabler> Others(SceneObject parent) =>
        from piece in parent.Children
        where piece.Active && piece != Object && piece.Get<ModularAutoDisabler>()?.category == category
        select piece.Get<ModularAutoDisabler>();
}
