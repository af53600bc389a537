namespace Selvane;

/// <summary>Asks for the account's characters.</summary>
public sealed class WorldCharacterRequestMessage() : TokenRequestMessage(WorldTcpMessageType.SecureCharacterRequest);
