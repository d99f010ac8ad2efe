/*
 * Fixes which skins there are, in which pack and in which order, as plain data without logic. A
 * row pairs a pack's key from SkinPackSet with the keys of its skins; the position of the row, and
 * of a name within it, is the place that stored data refers to. A reordering raises no error here:
 * a place saved earlier would just lead to another skin. The same holds for a renamed key, which
 * the wallets that hold the old one would no longer match.
 */
namespace Tessaly.Store;

/// <summary>
/// The keys of all packs and skins. Wallets hold the keys, and settings and other players the places: neither may ever change.
/// </summary>
internal static class SkinTable
{
    /// <summary>
    /// Each of the nine packs has 24 skins, written eight to a line, so a place can be read off,
    /// counting from zero: "king" is at 2 * 8 + 6 = 22 in the first pack. A name put in at the
    /// front would move it to 23 and leave 22 to "zombie". Spelling, case and spaces belong to the
    /// key: "king" and "King" are two skins in different packs, so keys must be compared with
    /// regard to case. The readonly fixes only the reference, and readers share these arrays, so
    /// copy one before sorting or changing it.
    /// </summary>
    public static readonly (string Pack, string[] Skins)[] Rows =
    [
        (SkinPackSet.DefaultSkinPackId,
        [
            "red", "sensei", "military", "pirate", "cop", "eagleeye", "Flash", "fireman",
            "robo", "tux", "emily", "diana", "jessica", "victoria", "rachel", "jennifer",
            "lily", "mary", "caroline", "vanessa", "vampire", "zombie", "king", "queen",
        ]),
        (SkinPackSet.ChristmasPackId,
        [
            "Santa", "Snow Maiden", "Xmas Thief", "Snowman", "Penguin", "Elf Boy", "Jack The Fear", "Bear",
            "Snowflake", "Cookie", "Elf Girl", "Xmas Bear", "Jingle Bells", "Xmas Candy", "Xmas Pine", "Deer",
            "Winter Penguin", "Winter Santa", "Xmas Snowman", "Xmas Toy", "Gift", "Garland", "Xmas Sock", "Xmas Tree",
        ]),
        (SkinPackSet.MarvelSkinPackId,
        [
            "Captain", "Cat", "Sharp Blade", "Villainess", "Stereo", "Emma", "Mutant", "Gwen",
            "Ice Cube", "Susan", "Sledgehammer", "Magnetic", "Lora", "Spiderboy", "Jane", "Rock",
            "Jean", "Hammer", "Carol", "Toxin", "MJ", "Spike", "Steelman", "Bat",
        ]),
        (SkinPackSet.FuturisticPackId,
        [
            "Engineer", "Blaire", "Astronaut", "Cyber Girl", "Reptilians", "Cat Girl", "Skin Diver", "Elis",
            "Ecologist", "Electric Girl", "Slayer", "Fatal Girl", "Teenager", "Jess", "Dj", "Sara",
            "Sorcerer", "Melisa", "Soldier", "Stewardess", "Warlord", "Tron Girl", "Warrior", "Lisa",
        ]),
        (SkinPackSet.CartoonSkinPackId,
        [
            "Adventurer", "Annet", "Whishmaster", "Ice Lady", "Jacob", "Gabriella", "Beast", "Mousy",
            "George", "Bee", "Tortoise", "Savannah", "Jack", "Mia", "Rikato", "Mila",
            "Snook", "Elizabeth", "Bruin", "Katherine", "Super Hedgehog", "Mr Cat", "Green Man", "Alyssa",
        ]),
        (SkinPackSet.MedievalPackId,
        [
            "Archer", "Girl Knight", "Crusader", "Hunter Girl", "Farmer", "Huntress", "Guard", "Medieval Girl",
            "Hunter", "Paladin Girl", "King", "Peasant Girl", "Knight", "Princess", "Mage", "Queen",
            "Ranger", "Ranger Girl", "Swordsman", "Robber Girl", "Templar", "Sorceress", "Thief", "Witch",
        ]),
        (SkinPackSet.MiscPackId,
        [
            "Tina", "Assassin", "Wookie mechanic", "Dark Lord", "Athena", "Gangster", "Jones", "Bob",
            "Angel", "Elf", "Orlem", "Kenny", "Lara", "Mario Girl", "Ben", "Penguin Girl",
            "Phoenix Girl", "Vexa", "Pumpkin", "Rainbow Girl", "Rapper", "Scorpion", "Spartan", "Zues",
        ]),
        (SkinPackSet.MonstersPackId,
        [
            "Yeti", "Werewolf", "Red Dragon", "Naga", "Mummy", "Minotaur", "Magma Golem", "Loch Ness Monster",
            "Kraken", "King Kong", "Hydra", "Gremlin", "Gorgon", "Gnoll", "Gargoyle", "Frankenstein",
            "Echidna", "Cyclops", "Cthulhu", "Chupacabra", "Chimera", "Cerberus", "Basilisk", "Alien",
        ]),
        (SkinPackSet.SportPackId,
        [
            "Ballplayer", "Athletic Artist", "Boxer", "Baseball Player Girl", "Fighter", "Boxer Girl", "Footballer", "Cheerleader",
            "Golfer", "Girl Football Player", "Hockey Player", "Karate Girl", "Karate Guy", "Martial Artist", "NFL Player", "Racer Girl",
            "Parkour Guy", "Skater Girl", "Skateboarder", "Snowboard Girl", "Snowboarder", "Soccer Girl Player", "Speed Racer", "Volleyball Player",
        ]),
    ];
}
