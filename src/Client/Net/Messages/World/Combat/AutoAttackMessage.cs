/*
 * Takes its fields and their wire order from CombatMessage, adding just the type.
 */
namespace Selvane;

public sealed class AutoAttackMessage() : CombatMessage(WorldMessageType.AutoAttack);
