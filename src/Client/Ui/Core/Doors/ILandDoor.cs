namespace Qel;

/// <summary>The window of the claim that the player stands on, with all that can be built there.</summary>
public interface ILandDoor : IDoor
{
    /// <summary>A piece has found its new place: ends the editing of it.</summary>
    void SaveObjectChanges();
}
