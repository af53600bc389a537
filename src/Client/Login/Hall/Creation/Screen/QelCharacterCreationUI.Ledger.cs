namespace Qel;

// What has been chosen so far.
public sealed partial class QelCharacterCreationUI
{
    const string Unset = "—";
    /// <summary>With more letters than this, a name is shown in smaller type.</summary>
    const int LongName = 10;

    /// <summary>One entry of the ledger. Its label and its icon have its name, with "Label" and "Icon" behind it.</summary>
    sealed class LedgerToken(Element screen, string name)
    {
        readonly Element? token = screen.Find(name), icon = screen.Find(name + "Icon");
        readonly Label? label = screen.Find<Label>(name + "Label");

        public void Show(string text, Picture? picture = null)
        {
            token?.Classes.Set("qel-cc-token--set", text.Length > 0);
            label?.Plain = text.Length > 0 ? text : Unset;
            icon?.Style.BackgroundImage = picture;
        }
    }

    void ApplyLedger()
    {
        var tribe = Race?.name ?? "";
        var job = Class?.name ?? "";
        var name = CurrentName;
        foreach (var bound in boundRoots)
        {
            bound.ledgerTribe.Show(tribe, Cache?.GetRaceIconByID(raceId));
            bound.ledgerJob.Show(job, EmblemOf(classId));
            bound.ledgerName.Show(name.Length >= MinNameLength ? name : "");
            bound.classHeroIcon?.Style.BackgroundImage = EmblemOf(classId);
            bound.namePreview?.Plain = name.Length > 0 ? name.ToUpperInvariant() : Unset;
            bound.namePreview?.Classes.Set("qel-cc-name--long", name.Length > LongName);
            bound.namePreviewMeta?.Plain = string.Join("   ·   ", [.. Fact("TRIBE", tribe), .. Fact("JOB", job)]);
        }
    }

    static string[] Fact(string label, string value) => value.Length > 0 ? [$"{QelLocalize.T(label)}  {value.ToUpperInvariant()}"] : [];
}
