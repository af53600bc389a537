namespace Selvane;

/// <summary>Messages of the account login; never on the wire.</summary>
public enum MasterTcpMessageType { Login, LoginResponse }
