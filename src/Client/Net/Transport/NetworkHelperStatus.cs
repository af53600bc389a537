namespace Selvane;

/// <summary>How a connection or a request of the login road ended.</summary>
public enum NetworkHelperStatus
{
    Success = 0,
    LoginFailure = 1,
    NoAccessFailure = 2,
    BannedFailure = 3,
    SubscriptionExpiredFailure = 4,
    WorldConnectFailure = 5,
    MasterConnectFailure = 6,
    WorldTcpConnectFailure = 7,
    MasterTcpConnectFailure = 8,
    WorldResolveSuccess = 9,
    WorldResolveFailure = 10,
    WorldResolveChecking = 11,
    UsernameUsed = 12,
    EmailUsed = 13,
    Standalone = 14,
    UnsupportedClientVersion = 15,
    Unknown = 16,
    WorldEnterFailure = 17,
    ServerMaintenance = 18,
    WorldEnterQueue = 19,
}
