/*
 * Checks text lookup by key, through the shared Language as well as through a TextSheet loaded
 * from a temporary folder. Reflection gathers the static fields nested in LangResources, so a key
 * without a text is reported by its name.
 */
using System.Reflection;
using Tessaly.UI;

namespace Tessaly.Tests.UI;

[Collection(ApplicationCollection.Name)]
public sealed class TextTests
{
    [Fact]
    public void A_missing_key_shows_itself()
    {
        Assert.Equal("#!#Common_NOTHING#!#", Language.Get("Common_NOTHING"));
        Assert.Equal("Cancel", Language.Get("Common_CANCEL"));
    }

    [Fact]
    public void The_English_sheet_holds_every_text_that_the_code_shares()
    {
        var texts = typeof(LangResources).GetNestedTypes()
            .SelectMany(group => group.GetFields(BindingFlags.Public | BindingFlags.Static))
            .ToDictionary(field => $"{field.DeclaringType!.Name}.{field.Name}", field => (string)field.GetValue(null)!);

        Assert.Equal(312, texts.Count);
        Assert.Empty(texts.Where(text => text.Value.Length == 0 || text.Value.Contains("#!#")).Select(text => text.Key));
    }

    [Fact]
    public void A_sheet_is_read_from_all_files_of_its_folder()
    {
        string folder = Directory.CreateTempSubdirectory("tessaly-texts-").FullName;
        // The first equals sign parts key from text, so the second stays in the value, and the
        // written backslash and n come back as a line break.
        File.WriteAllText(Path.Combine(folder, "a.txt"), "// a comment = no text\n\nA.Key = one = 1\\ntwo\nB=b\n");
        File.WriteAllText(Path.Combine(folder, "b.txt"), "C_KEY = {0} of {1}\n");

        TextSheet sheet = TextSheet.Load("Test", folder);
        Assert.Equal("one = 1\ntwo", sheet.Get("A.Key"));
        Assert.Equal("b", sheet.Get("B"));
        Assert.Equal("{0} of {1}", sheet.Get("C_KEY"));
        Directory.Delete(folder, recursive: true);

        // The folder is deleted by now; a missing one gives empty texts, not an exception.
        Assert.Equal("", TextSheet.Load("Gone", folder).Get("B"));
    }
}
