namespace Qel;

/// <summary>How the party shares its loot, beside the frames of its members.</summary>
public interface ILootRulesDoor : IDoor;
