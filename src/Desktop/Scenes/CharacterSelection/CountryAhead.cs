using Selvane;

namespace Qel;

/// <summary>
/// Raises the country in which the chosen character stands while its player still looks around in the hall, so that the way there is short.
/// </summary>
sealed class CountryAhead : Component
{
    /// <summary>The first map of a character that has never been anywhere.</summary>
    const string Home = "Qel_MainWorld";

    /// <summary>The milliseconds of each frame that it may take: the hall must not stutter.</summary>
    const double MostMs = 10;

    protected override void OnStarted() => StartRoutine(Raise());

    static IEnumerable<Wait?> Raise()
    {
        // What the player has come to see goes first.
        yield return Wait.Until(static () => CharacterSelectionCreationManager.Instance?.characterSelected is not null && Screen.IsComplete);
        var finished = "";
        while (true)
        {
            if (CharacterSelectionCreationManager.Instance?.characterSelected is { } chosen)
            {
                var scene = chosen.Text("instanceName") is { Length: > 0 } last ? last : Home;
                if (scene != finished && !MapScene.WorkAhead(scene, MostMs)) finished = scene;
            }
            yield return null;
        }
    }
}
