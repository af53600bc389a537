namespace Selvane;

/// <summary>Messages of the master server's datagram service.</summary>
public enum MasterMessageType { Resolve, Chat, ResolveResponse }
