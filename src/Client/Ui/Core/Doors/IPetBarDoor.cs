namespace Qel;

/// <summary>The bar that lists the player's pets.</summary>
public interface IPetBarDoor
{
    /// <summary>Whether a pet of that profile is out.</summary>
    bool IsPetProfileActive(int profile);
}
