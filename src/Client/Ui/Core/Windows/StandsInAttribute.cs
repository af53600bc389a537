namespace Qel;

/// <summary>When something that stands in a set-up is made, and with that how long it lives.</summary>
public enum Made
{
    /// <summary>
    /// With the first world scene. It is kept across scenes and destroyed when the character leaves, so its fields need no reset.
    /// </summary>
    WithTheStay,
    /// <summary>Anew in each world scene, once the player exists.</summary>
    InEachScene,
    AtTheLogin,
    /// <summary>In the scene of the account's characters.</summary>
    InTheHall,
}

/// <summary>
/// Names the set-ups of a window or a piece of the HUD, which then gets an object of its own; no file lists them. Where a document or fields
/// must be set first, a static method takes the mark and fills the object: <c>[StandsIn(Setups.Game)] static void Build(SceneObject owner)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, AllowMultiple = true, Inherited = false)]
public sealed class StandsInAttribute(Setups setups, Made made = Made.WithTheStay) : Attribute
{
    public Setups Setups { get; } = setups;
    public Made Made { get; } = made;
}
