namespace Diya;

/// <summary>
/// The components' part of a frame, from top to bottom: those of a step are called before those of the next, and within it whoever came first.
/// It holds for their first frames, for fixed steps, for frames and for late frames alike. Few need any but the usual one.
/// </summary>
public enum ComponentStep
{
    /// <summary>Sets what all others find.</summary>
    First,
    /// <summary>Walks that were begun for somebody notice that he has arrived, or that the player has taken over.</summary>
    Arrivals,
    /// <summary>Journeys go on from there: a walk that had ended unnoticed would pass for one that was called off.</summary>
    Journeys,
    /// <summary>All that don't say otherwise.</summary>
    Usual,
    /// <summary>Components that go by what the usual ones did in this frame, as a sign that hangs over somebody who may still turn.</summary>
    Followers,
    /// <summary>Keys that no window has taken.</summary>
    SpareKeys,
    /// <summary>Blows and effects that were held back until something arrives are shown in the frame in which it does.</summary>
    Landings,
    /// <summary>Cloth and trails, after all that moves a bone.</summary>
    Cloth,
    /// <summary>Effects that hang on a bone or face the camera: both stand where the picture will show them.</summary>
    Effects,
    /// <summary>Has the last word.</summary>
    Last,
}

/// <summary>Puts a component into another step than the usual one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(ComponentStep step) : Attribute
{
    public ComponentStep Step { get; } = step;
}
