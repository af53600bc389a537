namespace Selvane;

/// <summary>The meaning of the pointer's picture. An error is the same thing, out of range.</summary>
public enum CursorState
{
    resourceNode, Cast, Cast_Error, Speak, Speak_Error, Attack, Attack_Error, Loot, Loot_Error, Skin, Skin_Error, Socket, Socket_Error,
    Default, Look, None,
}

public enum ItemPickupButton { Left, Right }
