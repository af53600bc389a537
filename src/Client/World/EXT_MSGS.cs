namespace Selvane;

/// <summary>Extension messages with which a server tells the player something.</summary>
public static class EXT_MSGS
{
    public const string ERROR_MESSAGE = "error_message";
    public const string ERROR_ABILITY = "ability_error";
    public const string ANNOUNCEMENT = "announcement";
    public const string ANNOUNCEMENT_SPECIAL = "announcement_special";
}
