/*
 * Lists the requests to join the ashram, lets the player choose one, and offers to admit or
 * decline it. Enter asks the server for the list; Paint shows what Src holds by then, and Bar
 * describes the chosen petition. A click changes selPet and asks the desk for a repaint, so the
 * plate's highlight and the bar both follow from that one field. Paint has to run before Bar,
 * since it drops a choice that is no longer listed.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The room of those who ask to join the house.</summary>
sealed class PetitionsRoom : IGuildRoom
{
    const int LongestMessage = 120;

    readonly GuildDesk desk;
    readonly KeyedList<int, QelGuildApplication> petitions;
    /// <summary>The chosen petition.</summary>
    int? selPet;

    public PetitionsRoom(Element page, GuildDesk desk)
    {
        this.desk = desk;
        petitions = new(page, "guild/petition", static petition => petition.id, BindPetition)
        {
            SelectedClass = null,
            Clicked = (petition, click) =>
            {
                // A repeated click would toggle the choice straight back, so it is passed over.
                if (click.IsRepeated) return;
                QelUIAudio.Tick();
                selPet = selPet == petition.id ? null : petition.id;
                desk.PaintSoon();
            },
        };
    }

    GuildSource Src => desk.Src;

    public void Enter() => Src.RequestApplications();

    /// <summary>False when none was chosen.</summary>
    public bool Deselect()
    {
        var had = selPet is not null;
        selPet = null;
        return had;
    }

    public RoomSign Paint()
    {
        var all = Src.Applications;
        // The chosen petition may have been answered since the last paint. The choice is cleared
        // before Show because BindPetition compares the plate with selPet; a null selPet matches
        // no id.
        if (!all.Any(petition => petition.id == selPet)) selPet = null;
        petitions.Show(all);
        return all.Count == 0
            ? new("NO ONE HAS PETITIONED", "No one has petitioned this ashram. Open the register from the roster so players can find you.")
            : new($"{InWords.Counted(all.Count, "PETITION")}{Dot}TAP ONE FOR THE VERBS");
    }

    static string LevelOf(QelGuildApplication petition) => QelLevel.Text(petition.level, upper: true);

    static string MessageOf(QelGuildApplication petition) =>
        petition.message.Length > 0 ? $"\"{petition.message.Clipped(LongestMessage)}\"" : "No message.";

    void BindPetition(Element plate, QelGuildApplication petition)
    {
        plate.Classes.Set("gl__plate--on", petition.id == selPet);
        plate.Need<Label>("name").Plain = petition.name.ToUpperInvariant();
        plate.Need<Label>("facts").Plain = QelLocalize.T(Joined(
            LevelOf(petition), petition.race.ToUpperInvariant(), petition.aclass.ToUpperInvariant(), petition.created.ToUpperInvariant()));
        plate.Need<Label>("message").Plain = MessageOf(petition);
    }

    public RoomBar Bar()
    {
        var all = Src.Applications;
        return all.FirstOrDefault(petition => petition.id == selPet) is { } chosen
            ? new(Joined(LevelOf(chosen), chosen.race.ToUpperInvariant()), MessageOf(chosen), VerbsFor(chosen))
            {
                Title = chosen.name.ToUpperInvariant(), IsSomebody = true,
            }
            : new(all.Count == 0 ? "NO PETITIONS" : InWords.Counted(all.Count, "PETITION"),
                all.Count == 0 ? "No one has asked to join." : "Tap a petition to admit or decline.", []);
    }

    IEnumerable<Verb> VerbsFor(QelGuildApplication petition)
    {
        // Copied for the callbacks, which run later than this paint. IsAnswered looks the id up
        // afresh in Src whenever it is asked.
        var id = petition.id;
        var name = petition.name;
        var applicant = petition.applicantOid;
        yield return new("DECLINE", () =>
        {
            Src.Decline(id);
            desk.StartFlight("DECLINE", $"Declining {name}...", IsAnswered, "The petition was declined.");
        }, desk.BusyReason);
        yield return new("ADMIT", () =>
        {
            Src.Accept(id);
            // Admission counts as done once the petition has gone and the applicant stands among
            // the members; a petition that has merely gone could also have been declined.
            desk.StartFlight("ACCEPT", $"Admitting {name}...",
                () => IsAnswered() && Src.Member(applicant) is not null, "Admitted to the ashram.");
        }, desk.BusyReason, Verb.Bright);

        bool IsAnswered() => !Src.Applications.Any(one => one.id == id);
    }
}
