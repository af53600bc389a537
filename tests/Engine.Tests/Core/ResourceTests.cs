namespace Tests.Core;

public class ResourceTests
{
    sealed record Tune(string Name);

    [Fact]
    public void Resources_are_found_by_path_and_made_once() => Play(game =>
    {
        var made = 0;
        Resources.AddMaker("Music/", path => path.EndsWith("none") ? null : new Tune($"{path} {++made}"));
        Assert.Equal("Music/Lake 1", Resources.Load<Tune>("Music/Lake")!.Name);
        Assert.Equal("Music/Lake 1", Resources.Load<Tune>("Assets/Resources/music/lake.ogg")!.Name);
        Assert.Null(Resources.Load<Tune>("Music/none"));
        Assert.Null(Resources.Load<Template>("Music/Lake"));
        Assert.Null(Resources.Load<Tune>("../../etc/passwd"));
        Assert.Single(Resources.LoadAll<Tune>("Music"));
        Resources.Unload(Resources.Load<Tune>("Music/Lake"));
        Assert.Equal("Music/Lake 2", Resources.Load<Tune>("Music/Lake")!.Name);
        return Task.CompletedTask;
    });
}
