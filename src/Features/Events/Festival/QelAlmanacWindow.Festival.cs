namespace Qel;

// While there is a festival, the almanac wears it.
public sealed partial class QelAlmanacWindow
{
    string themeOn = "";

    void BuildFestival() => Festival.AddEmbers(Need("alz_fx"));

    void ApplyTheme()
    {
        // The ground is painted anew in the light of the night, or of the day.
        if (themeOn != QelEventFeed.Theme) QelWindowGround.Release(Need("alz_paint"));
        themeOn = QelEventFeed.Theme;
        Need("Screen").Classes.Set("al--hw", themeOn == "halloween");
        Need("alz_fest").Displayed = Need("alz_hwglow").Displayed = themeOn.Length > 0;
        if (themeOn.Length > 0) EachMinute(PaintFest);
    }

    void PaintFest()
    {
        Need<Label>("alz_fest_t").Plain = QelLocalize.T(Festival.Name);
        Need<Label>("alz_fest_s").Plain = QelLocalize.T(Festival.Line);
    }
}
