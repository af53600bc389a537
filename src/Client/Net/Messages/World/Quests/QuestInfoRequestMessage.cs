/*
 * Asks about quests by naming a target and nothing more.
 */
namespace Selvane;

public sealed class QuestInfoRequestMessage() : TargetMessage(WorldMessageType.QuestInfoRequest);
