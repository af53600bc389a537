namespace Selvane;

/// <summary>The master server's answer to a login or a new account.</summary>
public enum LoginStatus
{
    InvalidPassword = 0,
    Success = 1,
    AlreadyLoggedIn = 2,
    ServerError = 3,
    NoAccess = 4,
    Banned = 5,
    UsernameUsed = 6,
    EmailUsed = 7,
    DatabaseError = 8,
    SubscriptionExpired = 9,
    ServerMaintenance = 10,
}
