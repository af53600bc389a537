namespace Selvane;

/// <summary>How far the player has come on the way to a character.</summary>
public enum LoginState
{
    Login = 0,
    Register = 1,
    Authenticating = 2,
    CharacterSelect = 3,
    CharacterCreate = 4,
}
