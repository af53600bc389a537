namespace Selvane;

/// <summary>The start scene's only duty: to make the downloadable content ready and open the first real scene. No played scene has it.</summary>
public sealed class LoadingSceneManager : Component
{
    public string firstSceneName = "";
    /// <summary>In seconds.</summary>
    public float delayBeforeLoad = 1;

    protected override void OnStarted() => StartRoutine(LoadFirstSceneAsync());

    IEnumerator<Wait?> LoadFirstSceneAsync()
    {
        yield return Wait.Task(Bundles.Start().Task);
        yield return Wait.Seconds(delayBeforeLoad);
        Qel.QelSceneLoad.LoadAsync(firstSceneName);
    }
}
