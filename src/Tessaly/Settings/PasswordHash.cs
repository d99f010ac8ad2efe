/*
 * Turns a password into one text, the mark followed by the Base64 of a random salt and the key
 * that PBKDF2 derives with it, and checks a try by deriving again with the stored salt.
 */
using System.Security.Cryptography;

namespace Tessaly.Settings;

/// <summary>Keeps a password in a form that tells whether a try is right, but never what it was.</summary>
internal static class PasswordHash
{
    private const string Mark = "pbkdf2:";
    private const int SaltSize = 16;
    private const int HashSize = 32;
    /// <summary>
    /// The count isn't kept in the text, so changing it makes existing hashes fail.
    /// </summary>
    private const int Iterations = 100_000;

    public static string Create(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize);
        return Mark + Convert.ToBase64String([.. salt, .. Derive(password, salt)]);
    }

    public static bool IsHash(string text) => text.StartsWith(Mark, StringComparison.Ordinal);

    public static bool Matches(string hash, string attempt)
    {
        Span<byte> stored = stackalloc byte[SaltSize + HashSize];
        // The mark is tested first, since slicing a shorter text would throw. Exactly 16 + 32 = 48
        // bytes have to decode.
        return IsHash(hash)
            && Convert.TryFromBase64String(hash[Mark.Length..], stored, out int length) && length == stored.Length
            && CryptographicOperations.FixedTimeEquals(stored[SaltSize..], Derive(attempt, stored[..SaltSize]));
    }

    private static byte[] Derive(string password, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA256, HashSize);
}
