namespace Diya.Art; public static class ArtMakers { }
