/*
 * Maps three web routes and carries a world's package in and out. An upload is a form read
 * strictly forward: its first field redeems a token for a room, and its second is streamed into an
 * unfinished file, inspected, finished, and only then used to open the room. A download needs an
 * open room, and for a room with a password also a player at the caller's address. Bad forms and
 * failed reads or writes all end in the same plain 400 answer, and a redeemed room that did not
 * open is abandoned.
 */
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Net.Http.Headers;
using Server.Access;
using Server.Rooms;
using Server.Storage;

namespace Server.Web;

/// <summary>Serves the web port: worlds up and down, and the price list.</summary>
internal sealed partial class WebEndpoints(Lobby lobby, DataFolder folder, HourlyCaps caps, ILogger<WebEndpoints> log)
{
    /// <summary>
    /// In bytes, not characters. ReadToken stops here, so a longer field is cut off and never read
    /// whole into memory.
    /// </summary>
    private const int LongestToken = 256;

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/tessaly-web/upload", Upload);
        routes.MapGet("/tessaly-web/rooms/{id:int}/game.tar.gz", Download);
        routes.MapGet("/purchases-com.ondrigo.tessalyq.txt", () => FileIfThere(folder.PriceListPath, "text/plain; charset=utf-8"));
    }

    private static IResult FileIfThere(string path, string contentType) => File.Exists(path) ? Results.File(path, contentType) : Results.NotFound();

    private IResult Download(int id, HttpContext context)
    {
        // A room that doesn't exist and one whose world hasn't arrived get the same 404.
        if (lobby.Find(id) is not { IsOpen: true } room)
            return Results.NotFound();
        // The request carries nothing else by which to know who asks.
        IPAddress address = Addresses.Normalize(context.Connection.RemoteIpAddress!);
        if (room.Details.Password is not null && !room.HasPlayerAt(address))
            return Results.StatusCode(StatusCodes.Status403Forbidden);
        room.KeepSeat(address);
        return FileIfThere(folder.PackagePath(id), "application/gzip");
    }

    // The token comes first, so that not a byte of a stranger's file is stored.
    private async Task<IResult> Upload(HttpRequest request)
    {
        // Declared outside the try so that the finally block can see it; it stays null until a
        // token has been redeemed.
        Room? room = null;
        try
        {
            MultipartReader form = OpenForm(request);
            room = lobby.Redeem(await ReadToken(await NextField(form, "uploadToken")));
            if (room is null)
                return Results.Text("The token is unknown or used up.", statusCode: StatusCodes.Status403Forbidden);
            // The arguments are evaluated first, so the room opens only after Receive has
            // inspected and finished the file. Anything thrown on the way leaves the room closed.
            lobby.Open(room, await Receive(await NextField(form, "file"), folder.PackagePath(room.Details.Id)));
            return Results.Text("OK");
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException)
        {
            string reason = PlainText.OneLine(failure.Message, Limits.ChatLength);
            IPAddress address = Addresses.Normalize(request.HttpContext.Connection.RemoteIpAddress!);
            // The cap limits only the log lines of an address; the answer is sent either way.
            if (caps.LogLines.TryTake(address))
                log.LogWarning("An upload from {Address} failed: {Reason}", address, reason);
            if (failure is ConnectionResetException)
                request.HttpContext.Abort(); // Kestrel would log an error for each, however many they are.
            return Results.Text("The world was not accepted.", statusCode: StatusCodes.Status400BadRequest);
        }
        finally
        {
            // Also runs for exceptions that the catch lets through. A null room, from a refused
            // token, doesn't match.
            if (room is { IsOpen: false })
                lobby.Abandon(room);
        }
    }

    /// <summary>
    /// Quotes around the boundary are stripped before its length is checked. Reading past the body
    /// limit throws InvalidDataException, which Upload answers with 400.
    /// </summary>
    private static MultipartReader OpenForm(HttpRequest request) =>
        MediaTypeHeaderValue.TryParse(request.ContentType, out MediaTypeHeaderValue? type)
        && HeaderUtilities.RemoveQuotes(type.Boundary).Value is { Length: > 0 and <= 70 } boundary
            ? new MultipartReader(boundary, request.Body) { BodyLengthLimit = Limits.PackageBytes }
            : throw new InvalidDataException("The request is not a form.");

    /// <summary>
    /// The fields must come in the order in which they are asked for. A form that has ended, a
    /// missing header and another name all throw; without a match the group is "", which equals
    /// neither name.
    /// </summary>
    private static async Task<Stream> NextField(MultipartReader form, string name) =>
        await form.ReadNextSectionAsync() is { } field && FieldName().Match(field.ContentDisposition ?? "").Groups[1].Value == name
            ? field.Body
            : throw new InvalidDataException($"The form lacks its {name}.");

    private static async Task<string> ReadToken(Stream field)
    {
        byte[] token = new byte[LongestToken];
        // A single read may return only part of the token, so this one goes on until the buffer is
        // full or the field ends.
        return Encoding.UTF8.GetString(token, 0, await field.ReadAtLeastAsync(token, token.Length, throwOnEndOfStream: false));
    }

    private async Task<WorldSize> Receive(Stream package, string path)
    {
        FileStream file = DataFolder.CreateUnfinished(path);
        try
        {
            byte[] part = new byte[Limits.FrameBytes];
            // The write stands in the loop's last clause, so the disk is checked before each part
            // is written. A count of 0 is the end of the field.
            for (int count; (count = await package.ReadAsync(part)) > 0; await file.WriteAsync(part.AsMemory(0, count)))
            {
                if (folder.IsDiskNearlyFull)
                    throw new IOException("the disk is nearly full");
            }
            // On a thread of its own: unpacking takes long, and the pool's threads relay moves.
            return await Task.Factory.StartNew(() =>
            {
                // Inspect throws on a bad package, so Finish is reached only by one that passed.
                WorldSize size = WorldPackage.Inspect(file);
                DataFolder.Finish(file);
                return size;
            }, TaskCreationOptions.LongRunning);
        }
        finally
        {
            await file.DisposeAsync();
            // Runs after success and failure alike; File.Delete doesn't throw when the file is
            // absent.
            File.Delete(file.Name);
        }
    }

    // The file's name is the sender's own path, unescaped: a strict parser of this header would choke on it.
    [GeneratedRegex("""^form-data;\s*name="?(\w+)""")]
    private static partial Regex FieldName();
}
