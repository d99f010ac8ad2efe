using System.Text;
using System.Text.RegularExpressions;

namespace Server.Tests;

public static class Hex
{
    /// <summary>Reads bytes written out by hand: pairs of hexadecimal digits, and 'ASCII in quotes'.</summary>
    public static byte[] Bytes(string text) => Convert.FromHexString(
        Regex.Replace(text, "'(.*?)'", quoted => Convert.ToHexString(Encoding.ASCII.GetBytes(quoted.Groups[1].Value))).Replace(" ", ""));
}
