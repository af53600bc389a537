/*
 * Adds nothing to the target, which is the whole request.
 */
namespace Selvane;

public sealed class QuestConcludeRequestMessage() : TargetMessage(WorldMessageType.QuestConcludeRequest);
