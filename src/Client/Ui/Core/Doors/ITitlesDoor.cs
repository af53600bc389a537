namespace Qel;

/// <summary>The ledger of titles.</summary>
public interface ITitlesDoor : IDoor;
