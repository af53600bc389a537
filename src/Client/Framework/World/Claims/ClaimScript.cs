/*
 * Keeps the object's scale and position in step with its server node while enabled, and announces
 * its name when it starts and is destroyed.
 */
namespace Selvane;

/// <summary>Shows how far a claim reaches, as an object of the server whose size and place it follows.</summary>
public sealed class ClaimScript : Component
{
    PropertyWatch? watch;

    [Notice]
    public void ObjectNodeReady()
    {
        // The notice may come after enabling has already made a watch; that one must end before
        // its field is overwritten.
        watch?.End();
        if (Get<SelvaneNode>() is not { } node) return;
        watch = new(node);
        watch.Follow("scale", value =>
        {
            // A value of another type, or not finite, leaves the last size standing.
            if (value.Is(out Vector3 scale) && scale.IsFinite) Object.LocalScale = scale;
        });
        watch.Follow("loc", value =>
        {
            if (value.Is(out Vector3 place) && place.IsFinite) Object.Position = place;
        });
    }

    protected override void OnEnabled() => ObjectNodeReady();
    protected override void OnDisabled() => watch?.End();
    protected override void OnStarted() => SelvaneEventSystem.DispatchEvent(EVENTS.CLAIM_ADDED, Object.Name);
    protected override void OnDestroyed() => SelvaneEventSystem.DispatchEvent(WorldBuilder.ClaimRemovedEvent, Object.Name);
}
