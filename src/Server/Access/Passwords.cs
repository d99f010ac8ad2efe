using System.Security.Cryptography;

namespace Server.Access;

/// <summary>Hashes and checks the passwords of rooms.</summary>
internal sealed class Passwords
{
    private const int SaltBytes = 16;
    private const int HashBytes = 32;
    private const int Iterations = 100_000;

    // Guesses of one address at one room take turns, so that more connections are no quicker.
    private readonly Turns<(IPAddress Asker, byte[] Stored)> _guesses = new(atOnce: 1);

    // An address may keep two processors busy with its passwords, and leaves the others to those who play.
    private readonly Turns<IPAddress> _hashes = new(atOnce: 2);

    /// <summary>Returns a new salt followed by the hash.</summary>
    public static async Task<byte[]> Hash(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return [.. salt, .. await Derive(password, salt)];
    }

    /// <summary>Takes its time over a wrong password.</summary>
    public Task<bool> Check(string password, byte[] stored, IPAddress asker, CancellationToken closed)
    {
        asker = Addresses.NetworkOf(asker);
        return _guesses.Take((asker, stored), Guess, closed);

        async Task<bool> Guess()
        {
            byte[] hash = await _hashes.Take(asker, () => Derive(password, stored[..SaltBytes]), closed);
            if (CryptographicOperations.FixedTimeEquals(hash, stored.AsSpan(SaltBytes)))
                return true;
            await Task.Delay(Limits.WrongPasswordDelay, CancellationToken.None); // Hanging up doesn't shorten it.
            return false;
        }
    }

    // On a thread of its own: the pool's threads relay moves.
    private static Task<byte[]> Derive(string password, byte[] salt) => Task.Factory.StartNew(
        () => Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA256, HashBytes), TaskCreationOptions.LongRunning);
}
