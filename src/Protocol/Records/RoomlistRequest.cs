namespace Protocol;

/// <summary>The byte by which a request names a list of rooms.</summary>
public static class RoomlistRequest
{
    public const byte ROOMLIST_SEARCH_RESULT = (byte)RoomType.RoomsSearch;
    public const byte ROOMLIST_TYPE_ACTIVE_PLAYERS = (byte)RoomType.RoomsByPlayerNumber;
    public const byte ROOMLIST_TYPE_RATING = (byte)RoomType.RoomsByRating;
    public const byte ROOMLIST_TYPE_READONLY = (byte)RoomType.RoomsReadOnly;
}
