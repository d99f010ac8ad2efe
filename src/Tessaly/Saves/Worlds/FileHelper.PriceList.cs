using System.Security.Cryptography;
using System.Text;
using Tessaly.Settings;

namespace Tessaly.Saves;

public sealed partial class FileHelper
{
    private const string BuiltInPriceList = "purchases.txt";

    /// <summary>The store's price list: the one received last, or else the one that comes with the game.</summary>
    public static string LoadPriceList()
    {
        if (File.Exists(Constants.PriceListFilePath))
            return DecryptPriceListFile();
        string text = LoadBuiltInPriceList();
        if (text.Length > 0)
            RewritePriceList(text);
        return text;
    }

    public static string LoadBuiltInPriceList()
    {
        string path = Application.ContentPath(BuiltInPriceList);
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }

    /// <summary>Keeps a new price list, enciphered so that nobody sets prices by hand.</summary>
    public static void RewritePriceList(string text)
    {
        try
        {
            using Aes cipher = CreateCipher();
            SafeFile.WriteAllBytes(Constants.PriceListFilePath, cipher.EncryptCbc(Encoding.UTF8.GetBytes(text), cipher.IV));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("Error encrypting: " + error.Message);
        }
    }

    private static string DecryptPriceListFile()
    {
        try
        {
            using Aes cipher = CreateCipher();
            return Encoding.UTF8.GetString(cipher.DecryptCbc(File.ReadAllBytes(Constants.PriceListFilePath), cipher.IV));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
        {
            EngineLog.Error("Error decrypting: " + error.Message);
            return "";
        }
    }

    private static Aes CreateCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = Encoding.ASCII.GetBytes(Constants.PriceListFileCryptoKey);
        cipher.IV = Encoding.ASCII.GetBytes(Constants.PriceListFileCryptoIV);
        return cipher;
    }
}
