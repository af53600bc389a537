using System.Text.Json.Serialization;

namespace Selvane;

public sealed class CombatSettings
{
    // The stats that a health bar shows.
    public string healthStat = "health", healthMaxStat = "health-max";
    // What the animation of someone who is hit, or is not, goes by.
    public string CriticAnimTriggerProperty = "Critic", EvadedAnimTriggerProperty = "Evaded", DodgedAnimTriggerProperty = "Dodged",
        BlockedAnimTriggerProperty = "Blocked", ParriedAnimTriggerProperty = "Parried";
    /// <summary>In degrees from the player's view.</summary>
    public float angleToAutoSelectSingleTarget = 30;
}

public sealed class AbilitySettings
{
    /// <summary>On what the mark of an area stands.</summary>
    [JsonConverter(typeof(LayerNames))]
    public int aoeMarkerLayerMask;
}
