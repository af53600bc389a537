namespace Realm;

/// <summary>A race with one of the classes that it offers: what a character can be born as.</summary>
sealed record Lineage(Definition Race, Definition Class)
{
    public Definition[] Genders => Race.Parts("genders");

    public static IEnumerable<Lineage> AllIn(DefinitionBook book) =>
        from race in book["races"]
        from offered in race.Links("classes", "classes")
        select new Lineage(race, book.Find("classes", offered)!);

    public string ModelOf(Definition gender) => $"{gender.Text("body")}/{Class.Text("clothes")}";
}
