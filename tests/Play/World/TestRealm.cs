using Realm;

namespace Tests;

/// <summary>For tests that open a realm themselves.</summary>
public static class TestRealm
{
    /// <summary>A new folder, quick passwords, and refusals that fail the test.</summary>
    public static RealmOptions Options() => new()
    {
        DataFolder = Directory.CreateTempSubdirectory("qel-realm-").FullName,
        PasswordRounds = 1,
        Refused = reason => Log.Error($"The realm refuses: {reason}"),
    };
}
