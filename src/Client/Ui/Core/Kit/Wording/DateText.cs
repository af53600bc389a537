using System.Globalization;

namespace Qel;

/// <summary>Dates as the player's language writes them, with its own months and in its own order.</summary>
public static class DateText
{
    static CultureInfo Culture
    {
        get
        {
            try
            {
                return CultureInfo.GetCultureInfo(QelLocalize.Languages[QelLocalize.CurrentIndex].Code);
            }
            // A system can be set up without any.
            catch (CultureNotFoundException)
            {
                return CultureInfo.InvariantCulture;
            }
        }
    }

    /// <summary>"5 MAR" in a format for English, else "5 de marzo" or "3月5日".</summary>
    public static string Day(DateTime date, string english) => Write(date, english, "M");

    /// <summary>"5 March 2027" in a format for English, else with whatever the language adds to a whole date.</summary>
    public static string Whole(DateTime date, string english) => Write(date, english, "D");

    /// <summary>"Mar 5, 2027" in a format for English, else in numbers: "5/3/2027".</summary>
    public static string Short(DateTime date, string english) => Write(date, english, "d");

    static string Write(DateTime date, string english, string other) =>
        QelLocalize.CurrentIndex == 0 ? date.ToString(english, CultureInfo.InvariantCulture) : date.ToString(other, Culture);
}
