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
            EncryptPriceListFile(text);
        return text;
    }

    public static string LoadBuiltInPriceList()
    {
        string path = Application.ContentPath(BuiltInPriceList);
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }

    /// <summary>Keeps a price list that has just arrived.</summary>
    public static void RewritePriceList(string text) => EncryptPriceListFile(text);

    /// <summary>The file is enciphered so that nobody sets prices by hand.</summary>
    public static void EncryptPriceListFile(string text)
    {
        try
        {
            using Aes cipher = CreateCipher();
            SafeFile.WriteAllBytes(Constants.PriceListFilePath, cipher.EncryptCbc(Encoding.UTF8.GetBytes(text), cipher.IV));
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is CryptographicException)
        {
            EngineLog.Error("Error encrypting: " + error.Message);
        }
    }

    /// <summary>The empty text when the file can't be read.</summary>
    public static string DecryptPriceListFile()
    {
        try
        {
            using Aes cipher = CreateCipher();
            return Encoding.UTF8.GetString(cipher.DecryptCbc(File.ReadAllBytes(Constants.PriceListFilePath), cipher.IV));
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is CryptographicException)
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
