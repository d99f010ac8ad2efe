using Engine.Widgets;
using Protocol;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>A room of the server: its name, players and rating, and marks for a password and for looking only.</summary>
public sealed class RoomListItem : ListItem
{
    /// <summary>Where the eye stands when there is no lock beside it.</summary>
    private const float FreePlace = 165f;

    public required Label BottomLabel { get; init; }

    public required Sprite LockSprite { get; init; }

    public required Sprite ReadOnlySprite { get; init; }

    public bool HasPassword
    {
        get => LockSprite.SceneObject.IsActiveSelf;
        set => LockSprite.SceneObject.SetActive(value);
    }

    /// <summary>Set <see cref="HasPassword"/> first: it decides where the mark stands.</summary>
    public bool IsReadOnly
    {
        get => ReadOnlySprite.SceneObject.IsActiveSelf;
        set
        {
            SceneObject mark = ReadOnlySprite.SceneObject;
            mark.SetActive(value);
            if (!HasPassword)
                mark.LocalPosition = mark.LocalPosition with { X = FreePlace };
        }
    }

    public void Show(RoomPack room, bool marksReadOnly)
    {
        Text = ServerText.Name(room.Name ?? "");
        HasPassword = room.HasPassword;
        IsReadOnly = marksReadOnly;
        SetBottomText(room);
        SetValue(room);
    }

    /// <summary>Makes this a row that stands for no room.</summary>
    public void ShowNotice(string text)
    {
        (Text, BottomLabel.Text) = (text, "");
        HasPassword = IsReadOnly = false;
        Label.SceneObject.LocalPosition *= Vector3.UnitX;
    }

    public void SetBottomText(RoomPack room) =>
        BottomLabel.Text = Language.Format("RoomListItem_RATING", room.UserCount, room.MaxUserCount, room.Rating);
}
