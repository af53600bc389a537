using Brightfen.Selvane;
using Selvane;

namespace Qel;

// Hair and face.
public sealed partial class QelCharacterCreationUI
{
    /// <summary>How far chance may step through the hair, and through the faces.</summary>
    public int randomizeMaxSteps = 8;

    void HairPrevious() => StepVisage(static backEnd => backEnd.SwitchHairBack());
    void HairNext() => StepVisage(static backEnd => backEnd.SwitchHair());

    // A face comes with its head.
    void FacePrevious() => StepVisage(static backEnd => backEnd.SwitchHeadBack());
    void FaceNext() => StepVisage(static backEnd => backEnd.SwitchHead());

    void RandomizeVisage()
    {
        StepVisage(static backEnd => backEnd.SwitchHair(), times: Chance.Range(1, randomizeMaxSteps + 1));
        StepVisage(static backEnd => backEnd.SwitchHead(), times: Chance.Range(1, randomizeMaxSteps + 1));
    }

    void StepVisage(Action<CharacterSelectionCreationManager> step, int times = 1)
    {
        for (var taken = 0; taken < times && TryBackEnd(step); taken++) visageZoom.Live()?.Nudge();
        ShowVisage();
    }

    void ShowVisage()
    {
        var body = manager.Live()?.Character?.Get<ModularCustomizationManager>();
        foreach (var bound in boundRoots)
        {
            bound.hairLabel?.Text = StyleOf(body?.ActiveHair);
            bound.faceLabel?.Text = StyleOf(body?.ActiveHead?.FirstOrDefault());
        }
    }

    /// <summary>"Topknot" for the piece "Hair_Topknot". Looks have terms of their own, since a craft can be short of something too.</summary>
    static string StyleOf(SceneObject? piece) =>
        piece?.Name.Split('_')[^1] is { } style ? Translations.Find($"Looks/{style}") ?? style : Unset;
}
