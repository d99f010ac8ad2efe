/*
 * Gives each acknowledgement a class of its own, so that a receiver can tell them apart by type;
 * none overrides Parse, so reading a body is left to ClientGameEvent, and EventParser skips unread
 * bytes.
 */
namespace Protocol;

// The answers that say no more than that their request has arrived.

public sealed class BlockTypeResponseEvent() : ClientGameEvent(S_SET_BLOCK_TYPE_RESP);

public sealed class MoveResponseEvent() : ClientGameEvent(S_PLAYER_MOVE_RESP);

public sealed class ActionResponseEvent() : ClientGameEvent(S_PLAYER_ACTION_RESP);

public sealed class GraphicsInitedResponseEvent() : ClientGameEvent(S_PLAYER_GRAPHICS_INITED_RESP);

public sealed class PingResponseEvent() : ClientGameEvent(S_PING_RESP);

public sealed class UpdateProfileResponseEvent() : ClientGameEvent(S_UPDATE_PROFILE_RES);

public sealed class SavePurchasedItemResponseEvent() : ClientGameEvent(S_SAVE_PURCHASES_RES);
