namespace Selvane;

/// <summary>What an ability is aimed at.</summary>
public enum TargetType { Ground, All, AoE, Group, Location, Single_Target }

/// <summary>Whom an ability may strike.</summary>
public enum TargetSubType { Enemy, Friendly, Friendly_Or_Enemy, Self, All }
