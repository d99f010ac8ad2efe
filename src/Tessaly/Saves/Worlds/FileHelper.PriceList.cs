using System.Security.Cryptography;
using System.Text;
using Tessaly.Settings;

namespace Tessaly.Saves;

public sealed partial class FileHelper
{
    private const string BuiltInPriceList = "purchases.txt";

    /// <summary>
    /// The store's price list: the one that a server sent last, until the game itself brings a newer one, or else the game's own.
    /// </summary>
    public static string LoadPriceList()
    {
        string builtIn = LoadBuiltInPriceList();
        bool isCurrent = Preferences.GetString(Constants.Prefs.PriceListBasis) == ShortSum.Of(builtIn) && File.Exists(Constants.PriceListFilePath);
        return isCurrent ? DecryptPriceListFile() : builtIn;
    }

    public static string LoadBuiltInPriceList()
    {
        string path = Application.ContentPath(BuiltInPriceList);
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }

    /// <summary>Keeps a price list that a server has just sent.</summary>
    public static void RewritePriceList(string text)
    {
        ForgetPriceList();
        if (EncryptPriceListFile(text))
            Preferences.SetString(Constants.Prefs.PriceListBasis, ShortSum.Of(LoadBuiltInPriceList()));
    }

    /// <summary>The list that was kept is of no use.</summary>
    public static void ForgetPriceList() => Preferences.Delete(Constants.Prefs.PriceListBasis);

    /// <summary>The file is enciphered so that nobody sets prices by hand. False when it can't be written.</summary>
    public static bool EncryptPriceListFile(string text)
    {
        try
        {
            using Aes cipher = CreateCipher();
            SafeFile.WriteAllBytes(Constants.PriceListFilePath, cipher.EncryptCbc(Encoding.UTF8.GetBytes(text), cipher.IV));
            return true;
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is CryptographicException)
        {
            EngineLog.Error("Error encrypting: " + error.Message);
            return false;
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
