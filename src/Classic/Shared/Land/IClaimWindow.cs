namespace Selvane;

/// <summary>What <see cref="ClaimDesk"/> needs of the window that shows it.</summary>
public interface IClaimWindow
{
    bool IsOpen { get; }
    void Hide();

    /// <summary>Shows anew what the desk says.</summary>
    void Paint();

    /// <summary>Empties those material slots whose item is not among those for the selected piece.</summary>
    void ReturnMaterials();
}
