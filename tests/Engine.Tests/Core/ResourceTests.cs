/*
 * Tests how Resources makes, caches and releases objects. The makers number what they make, so the
 * number in a name tells whether an object came from the cache or was made anew.
 */
using System.Runtime.CompilerServices;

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
        // Case, prefix and ending make no difference; the number is still 1, so nothing new was
        // made.
        Assert.Equal("Music/Lake 1", Resources.Load<Tune>("Assets/Resources/music/lake.ogg")!.Name);
        Assert.Null(Resources.Load<Tune>("Music/none"));
        // An object of another type than the one asked for counts as not found.
        Assert.Null(Resources.Load<Template>("Music/Lake"));
        Assert.Null(Resources.Load<Tune>("../../etc/passwd"));
        Assert.Single(Resources.LoadAll<Tune>("Music"));
        Resources.Unload(Resources.Load<Tune>("Music/Lake"));
        Assert.Equal("Music/Lake 2", Resources.Load<Tune>("Music/Lake")!.Name);
        return Task.CompletedTask;
    });

    [Fact]
    public void What_nobody_holds_is_let_go_and_comes_back() => Play(game =>
    {
        var made = 0;
        Resources.AddMaker("Music/", path => new Tune($"{path} {++made}"));
        // An object added by hand stays though nobody holds it, and goes before the maker of the
        // same prefix.
        Resources.Add("Music/Own", new Tune("Own"));
        var held = Resources.Load<Tune>("Music/Held");
        Hear("Music/Lake");
        Resources.UnloadUnused();
        Assert.Same(held, Resources.Load<Tune>("Music/Held"));
        Assert.Equal("Own", Resources.Load<Tune>("Music/Own")!.Name);
        // Held was 1 and Lake 2, so a 3 shows that Lake was let go and made again.
        Assert.Equal("Music/Lake 3", Resources.Load<Tune>("Music/Lake")!.Name);
        return Task.CompletedTask;
    });

    /// <summary>
    /// Inlined, the call could leave a reference to the tune on the caller's stack and keep it from
    /// being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Hear(string path) => Assert.NotNull(Resources.Load<Tune>(path));
}
