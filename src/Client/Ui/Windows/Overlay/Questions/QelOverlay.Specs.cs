namespace Qel;

public sealed partial class QelOverlay
{
    /// <summary>The texts and rules of any kind of question. Texts that are left empty get the usual ones; none is read as markup.</summary>
    public abstract class QuestionSpec
    {
        public string? title, message, yes, no;

        /// <summary>The thing that is asked about: its picture, its name and a second line.</summary>
        public Picture? icon;
        public string? subject, meta;
        /// <summary>The subject has colours of its own; what others have written in it goes through <see cref="RichText.Escape"/>.</summary>
        public bool subjectIsMarkup;
        public Colour subjectColour = new(0.98f, 0.96f, 0.92f, 1);
    }

    public sealed class ConfirmSpec : QuestionSpec
    {
        public readonly record struct Line(string label, string? unit, int currencyId, long amount, bool strong, bool warn);

        /// <summary>The yes cannot be undone.</summary>
        public bool danger;
        /// <summary>Above 0, how long the yes must be held.</summary>
        public float holdSeconds;
        /// <summary>Above 0, how long it is shown before it counts as a no.</summary>
        public float seconds;
        /// <summary>Lines of money. Neighbours of the same label form a group.</summary>
        public readonly List<Line> ledger = [];

        public ConfirmSpec Money(string label, int currencyId, long amount, string? unit, bool strong = false, bool warn = false)
        {
            ledger.Add(new(label, unit, currencyId, amount, strong, warn));
            return this;
        }
    }

    public sealed class AmountSpec : QuestionSpec
    {
        public int min = 1, max = 1, value = 1;
        /// <summary>The chips offer quarters of this amount; below 1, of <see cref="max"/>.</summary>
        public int whole;
        public int step = 1;
        /// <summary>The step follows the size of the amount, as it suits money.</summary>
        public bool magnitudeSteps;
        /// <summary>A line below the controls, such as what the amount costs.</summary>
        public Func<int, string?>? note;
        /// <summary>Chips in place of the usual five.</summary>
        public (string Label, int Amount)[]? picks;
        /// <summary>The coin beside the number; below 0 there is none.</summary>
        public int currencyId = -1;
        public bool slider = true;

        /// <summary>Hears a no in place of the answer, for a question to which 0 is a yes like any other.</summary>
        public Action? cancelled;

        public AmountSpec()
        {
            title = "HOW MANY?";
            yes = "OK";
            no = "CANCEL";
        }
    }
}
