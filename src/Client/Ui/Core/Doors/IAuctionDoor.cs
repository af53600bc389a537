namespace Qel;

/// <summary>The auction house, which an auctioneer opens.</summary>
public interface IAuctionDoor : IDoor;
