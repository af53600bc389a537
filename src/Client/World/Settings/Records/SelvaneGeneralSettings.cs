using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>Where a dodge leads.</summary>
public enum DodgeDirectionEnum { CharacterDirection, CameraForward, CameraBackward }

public sealed class SelvaneGeneralSettings
{
    public bool freeCamera;
    /// <summary>The name of the player's language; null until one was chosen.</summary>
    public string? language;
    public float sensitivityMouse = 0.035f;
    public float sensitivityWheelMouse = -1;
    public bool showHelmet = true;
    /// <summary>Remembers name and password for the next login.</summary>
    public bool saveCredential;
    public bool showTitle = true;
    public bool showPvpTitle = true;
    public bool invertMouse;
    [JsonConverter(typeof(NumberOf<DodgeDirectionEnum>))]
    public DodgeDirectionEnum dodgeDirection;
    /// <summary>Items on the ground are picked up by themselves from this quality on.</summary>
    public int autoLootGroundMinQuality = 5;
}
