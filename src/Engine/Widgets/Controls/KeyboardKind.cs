namespace Engine.Widgets;

/// <summary>The keyboard that a text field asks for where there is no real one.</summary>
public enum KeyboardKind
{
    Default,
    ASCIICapable,
    NumbersAndPunctuation,
    URL,
    NumberPad,
    PhonePad,
    NamePhonePad,
    EmailAddress,
}
