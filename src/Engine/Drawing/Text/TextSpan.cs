namespace Diya;

/// <summary>A tag's change for a part of a text. A later span wins over an earlier one that it lies in.</summary>
readonly record struct TextSpan(int Start, int End, TextTag Tag, Colour Colour = default, float Size = 0, string? Name = null);

enum TextTag : byte { Bold, Italic, Underline, Colour, Opacity, Size, Link, Picture }
