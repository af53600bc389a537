using Brightfen;
using Brightfen.Selvane;

namespace Selvane;

// Choosing what a new character is. Race, class and gender always fit together, and the preview shows them.
public partial class CharacterSelectionCreationManager
{
    public const int NoChoice = NewCharacter.NoChoice;

    public CreationState creationState;
    public string characterName = "";
    /// <summary>The server calls a class an aspect.</summary>
    public int raceId = NoChoice, aspectId = NoChoice, genderId = NoChoice;
    /// <summary>The place of the portrait among those on offer.</summary>
    public int portrait = NoChoice;
    /// <summary>The shapes of the creation's preview, if it has any.</summary>
    public MorphShapesManager? morphShapesManager;

    public int CurrentRaceId => raceId;
    public int CurrentAspectId => aspectId;
    public int CurrentGenderId => genderId;

    static Dictionary<int, RaceData>? Races => SelvanePrefabManager.Instance?.GetRaceData();
    public NewCharacter Wishes => new(characterName, raceId, aspectId, genderId, portrait);

    /// <summary>Begins with the first race. Class and gender stay from the last time, as far as it offers them.</summary>
    public virtual void StartCharacterCreation()
    {
        Show(selectUI, false);
        Show(createUI, true);
        enterUI.Live()?.Active = false;
        characterName = "";
        SetCharacterRace(KeptOrFirst(NoChoice, Races?.Keys.Order()));
        creationState = CreationState.Body;
        loginState = LoginState.CharacterCreate;
        stageCreationStarted?.Invoke();
    }

    public virtual void SetCharacterRace(int raceId)
    {
        this.raceId = raceId;
        aspectId = KeptOrFirst(aspectId, Wishes.Race?.classList.Keys.Order());
        genderId = KeptOrFirst(genderId, Wishes.Class?.genderList.Keys.Order());
        ResetModel();
    }

    /// <summary>Chooses a class. If it lacks the chosen gender, the one that the server named first takes its place, whatever its id.</summary>
    public virtual void SetCharacterClass(int classId)
    {
        aspectId = classId;
        genderId = KeptOrFirst(genderId, Wishes.Class?.genderList.Keys);
        ResetModel();
    }

    public virtual void SetCharacterGender(int genderId)
    {
        this.genderId = genderId;
        ResetModel();
    }

    public void SetCharacterName(string name) => characterName = name;

    public virtual void CancelCharacterCreation()
    {
        DestroyPreview();
        StartCharacterSelection();
        ZoomCameraOut();
    }

    static int KeptOrFirst(int chosen, IEnumerable<int>? offered) =>
        offered is null ? NoChoice : offered.Contains(chosen) ? chosen : offered.FirstOrDefault(NoChoice);

    /// <summary>A new body, with the looks that its template gives it.</summary>
    void ResetModel()
    {
        MakePreview();
        uiChoiceChanged?.Invoke();
    }

    void MakePreview()
    {
        DestroyPreview();
        morphShapesManager = null;
        if (Wishes.Gender is not { } gender || spawnPosition.Live() is not { } point
            || CharacterFigure.ModelAt(gender.prefab) is not { } model) return;
        character = CharacterFigure.MakeUnder(point, model);
        if (character.Get<ModularCustomizationManager>() is not { } body) return;
        morphShapesManager = character.Get<MorphShapesManager>();
        FitControlsTo(body);
    }
}
