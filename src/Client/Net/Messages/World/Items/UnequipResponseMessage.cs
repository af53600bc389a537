/*
 * Parses exactly as EquipResponseMessage does, under its own type.
 */
namespace Selvane;

public sealed class UnequipResponseMessage() : EquipResponseMessage(WorldMessageType.UnequipResponse);
