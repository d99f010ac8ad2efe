namespace Protocol;

/// <summary>Returns the text of a key in the player's language.</summary>
public delegate string TextLookup(string key);
