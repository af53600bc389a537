/*
 * Keeps the chosen tribe and path in step with the back end. A click goes through Select, which
 * tells the back end first, then reads its ids back and rebuilds the buttons and texts in each
 * bound document. RestoreChoice hands over the kept ids before it reads back. The definitions are
 * looked up anew at each use, so Race and Class are null as long as their ids are not among them.
 */
using Selvane;

namespace Qel;

// The tribe and the path.
public sealed partial class QelCharacterCreationUI
{
    const int NoChoice = CharacterSelectionCreationManager.NoChoice;
    const string NoDefinitions = "Character definitions are not available yet.";

    /// <summary>Kept from one opening of the screen to the next.</summary>
    int raceId = NoChoice, classId = NoChoice;

    static SelvanePrefabManager? Cache => SelvanePrefabManager.Instance;
    static Dictionary<int, RaceData> Races => Cache?.GetRaceData() ?? [];
    RaceData? Race => Races.GetValueOrDefault(raceId);
    ClassData? Class => Race?.classList.GetValueOrDefault(classId);

    /// <summary>The back end begins anew each time, so it is told what the screen has kept: else it would forge somebody else.</summary>
    void RestoreChoice()
    {
        // The tribe goes first, since a path is looked up within it. aspectId is compared only
        // afterwards, so whatever the first call does to it is still put right.
        TryBackEnd(backEnd =>
        {
            if (Race is not null && backEnd.raceId != raceId) backEnd.SetCharacterRace(raceId);
            if (Class is not null && backEnd.aspectId != classId) backEnd.SetCharacterClass(classId);
        });
        SynchronizeSelectionIds();
    }

    void SelectRace(int id) => Select(backEnd => backEnd.SetCharacterRace(id));

    void SelectClass(int id) => Select(backEnd => backEnd.SetCharacterClass(id));

    void Select(Action<CharacterSelectionCreationManager> choose)
    {
        // A false from TryBackEnd leaves both the kept ids and the buttons as they were.
        if (forgeAttemptInProgress || !TryBackEnd(choose)) return;
        SynchronizeSelectionIds();
        // The buttons are made anew; whoever chose by keyboard goes on from the same one.
        var focused = KeyboardFocus.Element?.Name;
        RebuildChoices();
        // The names hold the ids, as in "qel_cc_tribeChoice_3", so the new button is found by the
        // name of the old one. Only the first document is searched.
        if (focused is { Length: > 0 }) boundRoots.FirstOrDefault()?.root.Find(focused)?.Focus();
    }

    void SynchronizeSelectionIds()
    {
        if (Races.Count == 0) ShowError(NoDefinitions);
        // This must come before the next line, where Race already reads the new raceId to find the
        // paths on offer.
        raceId = OfferedOrFirst(manager.Live()?.raceId, Races);
        classId = OfferedOrFirst(manager.Live()?.aspectId, Race?.classList ?? []);
    }

    /// <summary>
    /// With 2, 5 and 7 on offer, 5 stays 5, while 9 or null gives the lowest, 2. With nothing on
    /// offer it gives NoChoice.
    /// </summary>
    static int OfferedOrFirst<T>(int? chosen, Dictionary<int, T> offered) =>
        chosen is { } id && offered.ContainsKey(id) ? id : offered.Keys.Order().FirstOrDefault(NoChoice);

    void RebuildChoices()
    {
        foreach (var bound in boundRoots)
        {
            bound.ClearChoices();
            foreach (var id in Races.Keys.Order()) bound.tribeContainer?.Add(TribeChoice(id));
            foreach (var id in Race?.classList.Keys.Order() ?? Enumerable.Empty<int>()) bound.classContainer?.Add(PathChoice(id));
            bound.tribeName?.Plain = Race?.name ?? "";
            bound.tribeDetail?.Plain = QelLocalize.T(Race?.description ?? "");
            bound.className?.Plain = Class?.name ?? "";
            bound.classDetail?.Plain = QelLocalize.T(Class?.description ?? "");
        }
        // The lens, the visage, the ledger and the stations all depend on the choice, so they are
        // brought up to date once the documents are filled.
        visageZoom.Live()?.tribeName = Race?.name ?? "";
        ShowVisage();
        ApplyLedger();
        ApplyStation();
    }

    Button TribeChoice(int id) =>
        ChoiceButton.Portrait($"qel_cc_tribeChoice_{id}", Races[id].name, Cache?.GetRaceIconByID(id), id == raceId, () => SelectRace(id));

    /// <summary>
    /// RebuildChoices takes the ids from Race's own classList, so neither Race nor the entry can be
    /// missing here.
    /// </summary>
    Button PathChoice(int id) =>
        ChoiceButton.Emblem($"qel_cc_classChoice_{id}", Race!.classList[id].name, EmblemOf(id), id == classId, () => SelectClass(id));

    /// <summary>
    /// Null for a path that the chosen tribe does not offer, NoChoice among them; the icon is then
    /// emptied.
    /// </summary>
    Picture? EmblemOf(int path) =>
        Race?.classList.GetValueOrDefault(path) is { } offered ? QelJobIcons.Background(offered.name, Cache?.GetClassIconByID(raceId, path)) : null;
}
