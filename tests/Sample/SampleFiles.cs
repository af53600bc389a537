namespace Sample;

/// <summary>The game's own layouts and sheets lie in content/ and need none of this.</summary>
static class SampleFiles
{
    [OnLoad(StartStep.BeforeFirstScene)]
    static void Add()
    {
        Resources.Add("notes", StyleSheet.Parse(Read("notes.css"), "notes.css"));
        Resources.Add("notes", Layout.Parse(Read("notes.xml"), "notes.xml"));
        Resources.Add("coffer", Layout.Parse(Read("coffer.xml"), "coffer.xml"));
    }

    static string Read(string file)
    {
        using var reader = new StreamReader(typeof(SampleFiles).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
