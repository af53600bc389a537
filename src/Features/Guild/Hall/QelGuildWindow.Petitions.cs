/*
 * Lets the window list those who ask to join, mark one as chosen and offer the answers to it.
 * BuildPetitions has to run first, as it creates the list that PaintPetitions fills. A click moves
 * selPet and requests a paint; BindPetition and PetitionBar then both read that field.
 */
using Selvane;

namespace Qel;

// Those who ask to join the house.
public sealed partial class QelGuildWindow
{
    KeyedList<int, QelGuildApplication> petitions = null!;
    /// <summary>The chosen petition.</summary>
    int? selPet;

    void BuildPetitions() => petitions = new(parts["gl_petitions"], "guild/petition", static petition => petition.id, BindPetition)
    {
        SelectedClass = null,
        Clicked = (petition, _) =>
        {
            QelUIAudio.Tick();
            selPet = selPet == petition.id ? null : petition.id;
            PaintSoon();
        },
    };

    void PaintPetitions()
    {
        var all = Src.Applications;
        // Drops a choice whose petition has left the list, before Show binds the plates against
        // it.
        if (!all.Any(petition => petition.id == selPet)) selPet = null;
        RStat(all.Count == 0 ? "NO ONE HAS PETITIONED" : $"{InWords.Counted(all.Count, "PETITION")}{Dot}TAP ONE FOR THE VERBS");
        petitions.Show(all);
        Empty(all.Count > 0 ? null : "No one has petitioned this ashram. Open the register from the roster so players can find you.");
    }

    static string LevelOf(QelGuildApplication petition) => QelLevel.Text(petition.level, upper: true);

    static string MessageOf(QelGuildApplication petition) =>
        petition.message.Length > 0 ? $"\"{petition.message.Clipped(MessageCap)}\"" : "No message.";

    void BindPetition(Element plate, QelGuildApplication petition)
    {
        plate.Classes.Set("gl__plate--on", petition.id == selPet);
        plate.Need<Label>("name").Plain = petition.name.ToUpperInvariant();
        plate.Need<Label>("facts").Plain = Joined(
            LevelOf(petition), petition.race.ToUpperInvariant(), petition.aclass.ToUpperInvariant(), petition.created.ToUpperInvariant());
        plate.Need<Label>("message").Plain = MessageOf(petition);
    }

    Bar PetitionBar()
    {
        var all = Src.Applications;
        // With nothing chosen selPet is null and equals no id, so the bar falls back to the count
        // and a hint.
        return all.FirstOrDefault(petition => petition.id == selPet) is { } chosen
            ? new(chosen.name.ToUpperInvariant(), Joined(LevelOf(chosen), chosen.race.ToUpperInvariant()),
                MessageOf(chosen), PetitionVerbs(chosen), IsSomebody: true)
            : new(RoomNames[(int)Room.Petitions].Name, all.Count == 0 ? "NO PETITIONS" : InWords.Counted(all.Count, "PETITION"),
                all.Count == 0 ? "No one has asked to join." : "Tap a petition to admit or decline.", []);
    }

    IEnumerable<Verb> PetitionVerbs(QelGuildApplication petition)
    {
        // The callbacks keep these values, since by the time the server answers the petition is
        // expected to be gone from Src.
        var id = petition.id;
        var name = petition.name;
        var applicant = petition.applicantOid;
        yield return new("DECLINE", () =>
        {
            Src.Decline(id);
            StartFlight("DECLINE", $"Declining {name}...", IsAnswered, "The petition was declined.");
        }, BusyReason);
        yield return new("ADMIT", () =>
        {
            Src.Accept(id);
            // Waits for two things: the petition has left the list and the applicant is found
            // among the members. Declining needs just the first.
            StartFlight("ACCEPT", $"Admitting {name}...", () => IsAnswered() && Src.Member(applicant) is not null, "Admitted to the ashram.");
        }, BusyReason, Verb.Bright);

        bool IsAnswered() => !Src.Applications.Any(one => one.id == id);
    }
}
