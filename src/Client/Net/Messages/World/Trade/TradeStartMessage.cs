/*
 * Adds only the TradeStart type to TargetMessage, which carries the object id.
 */
namespace Selvane;

public sealed class TradeStartMessage() : TargetMessage(WorldMessageType.TradeStart);
