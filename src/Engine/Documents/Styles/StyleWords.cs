namespace Diya;

// The words that style properties take. In style sheets they are written with hyphens: RowReverse is row-reverse.

public enum Placement : byte { Relative, Absolute }
public enum Display : byte { Flex, None }
public enum Visibility : byte { Visible, Hidden }
public enum Overflow : byte { Visible, Hidden }
public enum FlexDirection : byte { Column, Row, ColumnReverse, RowReverse }
public enum FlexWrap : byte { Nowrap, Wrap }

/// <summary>Where children stand across the direction they follow one another in. Auto is for one child: as its parent says.</summary>
public enum Align : byte { Auto, FlexStart, Center, FlexEnd, Stretch }

/// <summary>Where children stand along the direction they follow one another in.</summary>
public enum Justify : byte { FlexStart, Center, FlexEnd, SpaceBetween, SpaceAround, SpaceEvenly }

public enum WhiteSpace : byte { Normal, Nowrap }
public enum TextOverflow : byte { Clip, Ellipsis }
public enum FontSlant : byte { Normal, Italic }
public enum Figures : byte { Normal, TabularNums }
public enum BackgroundRepeat : byte { NoRepeat, Repeat, RepeatX, RepeatY }
