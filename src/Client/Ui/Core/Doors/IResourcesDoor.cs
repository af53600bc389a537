namespace Qel;

/// <summary>The missions and yields of the mines.</summary>
public interface IResourcesDoor : IDoor
{
    /// <summary>How many rewards wait.</summary>
    int Claimable { get; }

    /// <param name="page">"veins", "herbs", "missions", "refinery", "alchemy" or "picks".</param>
    void OpenOn(string page);
}
