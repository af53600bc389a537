using SkiaSharp;

/// <summary>The pictures that the README shows are the tour's own, under the same names.</summary>
static class ReadmePictures
{
    const int Quality = 85;

    /// <summary>Makes each JPEG in a folder anew whose picture the tour has just taken.</summary>
    public static void Renew(string folder, Route route, Report[] reports)
    {
        foreach (var name in reports.SelectMany(report => report.Pictures).Select(picture => picture.Name))
        {
            var file = Path.Combine(folder, name + ".jpg");
            if (!File.Exists(file)) continue;
            using var picture = SKBitmap.Decode(route.PathOf(name));
            using var jpeg = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
            File.WriteAllBytes(file, jpeg.ToArray());
            Console.WriteLine($"renewed {file}");
        }
    }
}
