namespace Selvane;

/// <summary>The way in which an ability is aimed.</summary>
public enum TargetType { Ground, All, AoE, Group, Location, Single_Target }

/// <summary>The people that an ability may strike.</summary>
public enum TargetSubType { Enemy, Friendly, Friendly_Or_Enemy, Self, All }
