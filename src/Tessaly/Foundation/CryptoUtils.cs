/*
 * Turns text into Base64 and back with AES in CBC mode. Encryption draws a new salt and vector,
 * derives the key from the pass phrase and that salt, and puts both before the data. Decryption
 * cuts them off by the same sizes and derives the same key, so sizes, iterations, hash and phrase
 * must stay as they were for older texts to be readable.
 */
using System.Security.Cryptography;
using System.Text;

namespace Tessaly.Foundation;

/// <summary>Enciphers short texts under the installation's own pass phrase. A cipher text holds salt, vector and data.</summary>
public static class CryptoUtils
{
    /// <summary>
    /// Counted in bits, unlike the sizes below, which are bytes; CreateCipher divides it by 8 to
    /// get 32.
    /// </summary>
    private const int KeySize = 256;
    private const int IvSize = 16;
    private const int SaltSize = 16;
    private const int Iterations = 1000;

    private static string SecretPhrase => GameSettings.Secret("CipherPhrase");

    public static byte[] GenerateSalt() => GenerateRandomBytes(SaltSize);

    public static byte[] GenerateRandomBytes(int length) => RandomNumberGenerator.GetBytes(length);

    public static byte[] DeriveKey(string passPhrase, byte[] salt, int keyBytes) =>
        Rfc2898DeriveBytes.Pbkdf2(passPhrase, salt, Iterations, HashAlgorithmName.SHA1, keyBytes);

    public static string EncryptString(string plainText)
    {
        byte[] salt = GenerateSalt();
        byte[] iv = GenerateRandomBytes(IvSize);
        using Aes aes = CreateCipher(salt);
        // "hello" is padded to one block of 16 bytes, so the message has 16 + 16 + 16 = 48 bytes,
        // or 64 Base64 characters.
        return Convert.ToBase64String([.. salt, .. iv, .. aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), iv)]);
    }

    public static string DecryptString(string cipherText)
    {
        byte[] message = Decode(cipherText);
        if (message.Length < SaltSize + IvSize)
            throw new ArgumentException("Encrypted text is too short or corrupted.");
        using Aes aes = CreateCipher(message[..SaltSize]);
        ReadOnlySpan<byte> data = message.AsSpan(SaltSize + IvSize);
        return Encoding.UTF8.GetString(aes.DecryptCbc(data, message.AsSpan(SaltSize, IvSize)));
    }

    private static Aes CreateCipher(byte[] salt)
    {
        var aes = Aes.Create();
        aes.Key = DeriveKey(SecretPhrase, salt, KeySize / 8);
        return aes;
    }

    private static byte[] Decode(string text)
    {
        try
        {
            return Convert.FromBase64String(text);
        }
        catch (FormatException error)
        {
            // Malformed Base64 thus raises the same exception type as a text that is too short.
            throw new ArgumentException("Input is not a valid Base64 string.", error);
        }
    }
}
