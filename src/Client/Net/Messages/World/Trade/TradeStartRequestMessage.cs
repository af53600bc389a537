/*
 * Adds only the TradeStartRequest type to TargetMessage, which carries the partner's id.
 */
namespace Selvane;

public sealed class TradeStartRequestMessage() : TargetMessage(WorldMessageType.TradeStartRequest);
