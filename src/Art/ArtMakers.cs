namespace Diya.Art;

/// <summary>
/// Stands for this assembly where a program lists those that the game is made of: without it, none of the templates in here would be found.
/// </summary>
public static class ArtMakers { }
