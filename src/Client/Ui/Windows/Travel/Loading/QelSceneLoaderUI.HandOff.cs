namespace Qel;

// From the login into the hall there is no loading screen: the form leaves, and the hall is there.
public sealed partial class QelSceneLoaderUI
{
    public string loginSceneName = "Login";

    /// <summary>The time that the login's form takes to leave, in seconds.</summary>
    public float loginExitSeconds = 0.85f;

    /// <summary>Into black and out of it, in seconds. With 0 for the first, there is no dip.</summary>
    public float loginDipOutSeconds, loginDipInSeconds = 0.75f;

    Routine? handOff;

    bool IsTheWayToTheHall(string level) => HallHandOff.IsTheWay(loginSceneName, level);

    IEnumerable<Wait?> LoadCharacterSceneDirect(string level) =>
        HallHandOff.Go(level, loginExitSeconds, loginDipOutSeconds, loginDipInSeconds);
}
