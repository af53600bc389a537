namespace Qel;

/// <summary>How the book and the tracker both speak of quests.</summary>
static class QuestWords
{
    public static string Deed(QuestObjective o) => (!o.IsKill ? "Collect " : o.count == 1 ? "Defeat " : "Slay ") + o.name;

    public static string Tally(int have, QuestObjective o) => $"{have:N0} / {o.count:N0}";

    /// <summary>The mark of a foe that has no portrait.</summary>
    public static string FoeMark(QuestDef q, QuestObjective o) => q.boss && o.count == 1 ? "boss" : "kill";

    public static string Capitals(QuestDef q) => RichText.Escape(q.title.ToUpperInvariant());

    public static string OpeningLevel(QuestDef q) => QelLevel.Text(QelQuestBook.OpensAt(q), upper: true);

    extension(Element element)
    {
        /// <summary>Leaves only the chosen one on of the classes that begin with a prefix.</summary>
        public void WearOneOf(string prefix, ReadOnlySpan<string> endings, string? chosen)
        {
            foreach (var ending in endings) element.Classes.Set(prefix + ending, ending == chosen);
        }

        /// <summary>Writes into the label of a class, which takes no room while it has nothing to say.</summary>
        public void Write(string labelClass, string text)
        {
            var label = (Label)element.FindByClass(labelClass)!;
            label.Text = RichText.Escape(text);
            label.Displayed = text.Length > 0;
        }
    }
}
