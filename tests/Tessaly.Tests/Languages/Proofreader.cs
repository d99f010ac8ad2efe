using System.Text.RegularExpressions;
using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.Tests.Languages;

/// <summary>Looks at the labels of the scene, and notes each that a player couldn't read in the current language.</summary>
internal sealed class Proofreader
{
    /// <summary>Some twelve pixels in a window of 800 x 600.</summary>
    private const int SmallestSize = 13;

    /// <summary>Of a label's own size: smaller letters look lost beside their neighbours.</summary>
    private const float SmallestShare = 0.7f;

    private readonly SortedSet<string> _faults = [];
    private readonly HashSet<string> _englishOnly = ListTexts(Language.Load("English"));

    public Proofreader() => _englishOnly.ExceptWith(ListTexts(Language.Load(Language.Current)));

    public void AssertNoFaults() => Assert.True(_faults.Count == 0, string.Join("\n", _faults));

    /// <summary>Hidden labels count too: some state of their window shows them.</summary>
    public void Read()
    {
        List<Label> labels = [.. Scenes.FindAll<Label>().Select(GetRoot).Distinct()
            .SelectMany(static root => root.GetAllInChildren<Label>(includeInactive: true))];
        labels.ForEach(Read);
    }

    /// <summary>Puts texts into a label, one after the other.</summary>
    public void Try(Label label, IEnumerable<string> texts)
    {
        Assert.NotEmpty(texts);
        string own = label.Text;
        foreach (string text in texts)
        {
            label.Text = text;
            Read(label);
        }
        label.Text = own;
    }

    private static HashSet<string> ListTexts(TextSheet sheet) => [.. sheet.Keys.Select(sheet.Get)];

    private static SceneObject GetRoot(Label label)
    {
        SceneObject root = label.SceneObject;
        while (root.Parent is { } parent)
            root = parent;
        return root;
    }

    /// <summary>The size of a text in a label's letters, with lines broken at a width if one is given.</summary>
    private static Vector2 Measure(Label label, string text, int width = 0)
    {
        Label probe = new SceneObject("Probe", isActive: false).Add<Label>();
        (probe.FontSize, probe.HasTags, probe.Text) = ((int)label.PrintedFontSize, label.HasTags, text);
        if (width > 0)
            (probe.Fit, probe.Width) = (TextFit.Height, width);
        Vector2 size = probe.PrintedSize;
        probe.SceneObject.DestroyNow();
        return size;
    }

    private static bool LeavesScreen(Label label)
    {
        Vector2 half = Interface.Size / 2f;
        Vector2 pivot = label.Pivot.ToVector();
        float scale = label.SceneObject.Scale.X;
        float left = label.SceneObject.Position.X - pivot.X * label.PrintedSize.X * scale;
        return left < -half.X || left + label.PrintedSize.X * scale > half.X;
    }

    private void Read(Label label)
    {
        if (label.Text.Any(char.IsLetter) && FindFault(label) is { } fault)
            _faults.Add($"{label.SceneObject.Parent?.Name}/{label.SceneObject.Name} {fault}: {label.Text.ReplaceLineEndings("|")}");
    }

    private string? FindFault(Label label)
    {
        if (label.Text.Contains("#!#"))
            return "has no text";
        if (label.IsLive && label.Text.Length > 1 && _englishOnly.Contains(label.Text))
            return "is still English";
        if (label.PrintedFontSize < Math.Clamp(label.FontSize * SmallestShare, Math.Min(SmallestSize, label.FontSize), label.FontSize))
            return $"shrinks to {label.PrintedFontSize}";
        if (label.IsLive && LeavesScreen(label))
            return "leaves the screen";
        if (label.Fit == TextFit.Free)
            return label.SceneObject.GetInParents<TouchBox>()?.SceneObject.Get<Sprite>()?.Width < label.Width ? "leaves its button" : null;
        if (label.Fit is TextFit.Clamp or TextFit.Height && Measure(label, label.Text, label.Width).Y > label.PrintedSize.Y + 1f)
            return "is cut off";
        return Regex.Split(label.Text, @"\s").Any(word => Measure(label, word).X > label.Width + 1f) ? "breaks a word" : null;
    }
}
