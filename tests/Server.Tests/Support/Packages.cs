/*
 * Makes worlds in memory as gzip-compressed tar archives and posts them to the server's web port.
 * Level and Region give the entries of a small world, and Pack joins any entries into an archive.
 * Upload wraps its bytes in a form, with the token that the server gave for a room.
 */
using System.Formats.Tar;
using System.IO.Compression;
using System.Text;

namespace Server.Tests;

/// <summary>Packs and uploads worlds.</summary>
public static class Packages
{
    public static readonly HttpClient Web = new(new SocketsHttpHandler { UseProxy = false });

    /// <summary>A world of 8 by 4 chunks, as far as the server can tell.</summary>
    public static readonly byte[] World = Pack(Level(), Region());

    public static TarEntry Level() => Entry("level.dat", [1, 2, 3]);

    public static TarEntry Region()
    {
        byte[] region = new byte[8192];
        // Entries take four bytes, 32 to a row. Byte 4 * 7 + 3 = 31 belongs to column 7 of row 0,
        // and byte 4 * 3 * 32 + 3 = 387 to column 0 of row 3, which gives 8 by 4.
        region[4 * 7 + 3] = region[4 * 3 * 32 + 3] = 1;
        return Entry("region/r.0.0.mcr", region);
    }

    public static TarEntry Entry(string name, byte[] content) =>
        new UstarTarEntry(TarEntryType.RegularFile, name) { DataStream = new MemoryStream(content) };

    public static byte[] Pack(params TarEntry[] entries)
    {
        var package = new MemoryStream();
        // Disposing the writer also closes the gzip stream, which writes its end; only then is the
        // package complete. ToArray still works on the closed memory stream.
        using (var tar = new TarWriter(new GZipStream(package, CompressionLevel.Fastest)))
            Array.ForEach(entries, tar.WriteEntry);
        return package.ToArray();
    }

    /// <summary>Sends the form just as the game writes it, and returns the answer's text.</summary>
    public static async Task<string> Upload(int webPort, string token, byte[] package)
    {
        const string Boundary = "---------------------------8de1f0c2a7b3d40";
        string start = $"\r\n--{Boundary}\r\nContent-Disposition: form-data; name=\"uploadToken\"\r\n\r\n{token}\r\n--{Boundary}\r\n"
            + "Content-Disposition: form-data; name=\"file\"; filename=\"C:\\Zoë \"Z\"\\..\\Upload\\game.tar.gz\"\r\nContent-Type: gzip\r\n\r\n";
        using var form = new ByteArrayContent(
            [.. Encoding.UTF8.GetBytes(start), .. package, .. Encoding.ASCII.GetBytes($"\r\n--{Boundary}--\r\n")]);
        form.Headers.TryAddWithoutValidation("Content-Type", $"multipart/form-data; boundary={Boundary}");
        using HttpResponseMessage answer = await Web.PostAsync($"http://127.0.0.1:{webPort}/tessaly-web/upload", form);
        // The status isn't checked: a refusal comes back as text, too, and callers compare it with
        // OK.
        return await answer.Content.ReadAsStringAsync();
    }
}
