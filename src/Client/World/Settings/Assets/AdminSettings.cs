namespace Selvane;

/// <summary>A place to which game masters can go.</summary>
public sealed class QmAdminLocation
{
    public string _name = "";
    public Vector3 _loc;

    public string Name => _name;
    public Vector3 Loc => _loc;
}

/// <summary>The places of one scene.</summary>
public sealed class QmAdminPanelSettings
{
    public string _instanceName = "";
    public List<QmAdminLocation> _locs = [];

    public string InstanceName => _instanceName;
    public List<QmAdminLocation> Loc => _locs;
}

/// <summary>A way to restart the servers: what players are told, when, and how long before.</summary>
public sealed class QmAdminRestart
{
    public string _name = "", _message = "", _schedule = "";
    public int _CountdownTime;

    public string Name => _name;
    public string Message => _message;
    public string Schedule => _schedule;
    public int CountdownTime => _CountdownTime;
}
