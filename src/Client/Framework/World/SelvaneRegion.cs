namespace Selvane;

public enum SelvaneRegionType { Water, Dismount, Teleport, ApplyEffect, StartQuest, CompleteTask, PvP, Sanctuary }

/// <summary>Marks a part of a scene, given by the colliders on and below its object, as special.</summary>
public sealed class SelvaneRegion : Component
{
    public int id;
    public SelvaneRegionType regionType;
    public int pvpMode;
    public int actionID = -1;
    public string actionData1 = "", actionData2 = "", actionData3 = "";
}
