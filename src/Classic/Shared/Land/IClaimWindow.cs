namespace Selvane;

/// <summary>A window for land, as its <see cref="ClaimDesk"/> sees it.</summary>
public interface IClaimWindow
{
    bool IsOpen { get; }
    void Hide();

    /// <summary>Shows anew what the desk says.</summary>
    void Paint();

    /// <summary>Empties those material slots whose item is not among those for the selected piece.</summary>
    void ReturnMaterials();
}
