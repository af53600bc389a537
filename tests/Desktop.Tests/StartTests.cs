namespace Tests;

public class StartTests
{
    [Fact]
    public void The_client_starts_and_stops() => Play(async game => await game.Frames(3), new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });
}
