/*
 * Checks the game's texts against the language sheets, the game's own source code and the font.
 * Most tests ask Language for a key or load a TextSheet per language and compare it with English,
 * which serves as the reference. A missing key comes back wrapped in "#!#", and several tests
 * search for that marker instead of listing keys by hand. Device.Languages and Language.Current
 * are shared state, so the class joins the application collection and the test of the first start
 * runs inside its own TestApplication.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.Tests.Languages;

[Collection(ApplicationCollection.Name)]
public sealed class TextTests
{
    [Fact]
    public void A_missing_key_shows_itself()
    {
        Assert.Equal("#!#Common_NOTHING#!#", Language.Get("Common_NOTHING"));
        Assert.Equal("Cancel", Language.Get("Common_CANCEL"));
    }

    /// <summary>
    /// The first known language in the list wins, and the region after "_" or "-" does not matter:
    /// "fr_CH es_419 en" skips French and ends at Spanish. If nothing matches, as with "pt" alone,
    /// English is taken.
    /// </summary>
    [Theory]
    [InlineData("de_AT", "German")]
    [InlineData("ru-RU", "Russian")]
    [InlineData("fr_CH es_419 en", "Spanish")]
    [InlineData("pt en_GB de", "English")]
    [InlineData("pt", "English")]
    [InlineData("", "English")]
    public void A_first_start_speaks_the_first_language_of_the_system_that_the_game_knows(string languages, string expected)
    {
        using var application = new TestApplication();
        Device.Languages = languages.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Language.FollowSystem();
        Assert.Equal(expected, Language.Current);

        // From then on it is the player's choice.
        Device.Languages = ["ru", "de"];
        // A second call must change nothing, although the device now offers Russian and German,
        // both of which the game knows.
        Language.FollowSystem();
        Device.Languages = [];
        Assert.Equal(expected, Language.Current);
    }

    [Fact]
    public void The_English_sheet_holds_every_text_that_the_code_shares()
    {
        // Reflection collects the public static fields and properties of the nested groups.
        // Methods are filtered out, which also removes the property getters that would otherwise
        // appear beside their properties.
        var texts = typeof(LangResources).GetNestedTypes()
            .SelectMany(group => group.GetMembers(BindingFlags.Public | BindingFlags.Static).Where(member => member is not MethodInfo))
            .ToDictionary(
                member => $"{member.DeclaringType!.Name}.{member.Name}",
                member => (string)(member is FieldInfo field ? field.GetValue(null) : ((PropertyInfo)member).GetValue(null))!);

        Assert.Empty(texts.Where(text => text.Value.Length == 0 || text.Value.Contains("#!#")).Select(text => text.Key));
    }

    [Fact]
    public void Every_key_that_the_code_looks_up_has_a_text()
    {
        // The pattern finds keys written as a literal that is directly followed by a comma or a
        // closing bracket. A key that is put together at run time or held in a variable is not
        // covered here.
        string[] keys =
        [
            .. Sources.OfGame.Values.SelectMany(text => Regex.Matches(text, @"Language\.(?:Get|Format)\(\s*""([^""]+)""\s*[,)]"))
                .Select(match => match.Groups[1].Value),
        ];

        // Proves that the pattern still matches something; with an empty list the next check would
        // pass without testing anything.
        Assert.Contains("Common_CANCEL", keys);
        Assert.DoesNotContain(keys, key => Language.Get(key).Contains("#!#"));
    }

    [Fact]
    public void Every_language_has_every_key_with_the_same_places_and_the_font_has_its_letters()
    {
        TextSheet english = Language.Load("English");
        foreach (TextSheet sheet in Language.Names.Select(Language.Load))
        {
            Assert.Equal(ListPlaces(english), ListPlaces(sheet));
            Assert.DoesNotContain(
                sheet.Keys.SelectMany(sheet.Get).Distinct(), static letter => letter != '\n' && !Font.Default.Has(letter));
        }

        // Gives one line per key, sorted, with its distinct places behind it: "{0} of {1}" adds
        // "{0}{1}". Since the places are sorted too, a translation may reorder or repeat them, but
        // not drop or invent one.
        static IEnumerable<string> ListPlaces(TextSheet sheet) => sheet.Keys.Order().Select(key =>
            key + string.Concat(
                Regex.Matches(sheet.Get(key), @"\{\d+[^}]*\}|\[\w+\]").Select(static place => place.Value).Distinct().Order()));
    }

    [Theory]
    [InlineData("^(BlockSet|ItemSet|Mob)_")]
    [InlineData("^SKIN_")]
    public void Two_things_share_a_name_in_all_languages_or_in_none(string keys)
    {
        foreach (TextSheet sheet in Language.Names.Select(Language.Load))
            Assert.Equal(ListTwins(Language.Load("English")), ListTwins(sheet));

        // Groups the matching keys by their text and keeps groups of two or more, each joined to a
        // line of keys. The lines hold keys and no texts, so they can be compared between
        // languages. Sorting before grouping keeps their order the same in each sheet.
        IEnumerable<string> ListTwins(TextSheet sheet) => sheet.Keys.Where(key => Regex.IsMatch(key, keys)).Order()
            .GroupBy(sheet.Get).Where(static twins => twins.Count() > 1).Select(static twins => string.Join(" ", twins));
    }

    [Fact]
    public void A_sheet_is_read_from_all_files_of_its_folder()
    {
        string folder = Directory.CreateTempSubdirectory("tessaly-texts-").FullName;
        // The first file covers a comment with an equals sign, an empty line, a value with its own
        // " = " and an entry without blanks. The doubled backslash puts the two characters \n into
        // the file, which must be read back as a real line break.
        File.WriteAllText(Path.Combine(folder, "a.txt"), "// a comment = no text\n\nA.Key = one = 1\\ntwo\nB=b\n");
        File.WriteAllText(Path.Combine(folder, "b.txt"), "C_KEY = {0} of {1}\n");

        TextSheet sheet = TextSheet.Load("Test", folder);
        Assert.Equal("one = 1\ntwo", sheet.Get("A.Key"));
        Assert.Equal("b", sheet.Get("B"));
        Assert.Equal("{0} of {1}", sheet.Get("C_KEY"));
        Directory.Delete(folder, recursive: true);

        // The folder has just been deleted, so this load finds nothing. It has to log the expected
        // error and still return a sheet that can be asked, instead of throwing.
        using var errors = new LoggedErrors();
        LoggedErrors.Expect("no texts for the language Gone");
        Assert.Equal("", TextSheet.Load("Gone", folder).Get("B"));
    }
}
