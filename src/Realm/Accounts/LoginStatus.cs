/*
 * Numbers the outcomes of login and account creation, from InvalidPassword at 0.
 */
namespace Realm;

public enum LoginStatus
{
    InvalidPassword,
    Success,
    AlreadyLoggedIn,
    ServerError,
    NoAccess,
    Banned,
    UsernameUsed,
    EmailUsed,
    DatabaseError,
    SubscriptionExpired,
    ServerMaintenance,
}
