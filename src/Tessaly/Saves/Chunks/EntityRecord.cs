using System.Runtime.CompilerServices;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>The creatures and dropped items in the tree of a chunk.</summary>
internal static class EntityRecord
{
    private const string ListName = "Entities";

    // Far beyond all that a game brings about. Physics looks at every cell along a motion, so a huge one would hang it.
    private const float MaxSpeed = 10f;
    private const float MaxHeight = 1024f;

    // A room's world is a stranger's, and some thousand sheep in one spot take seconds a frame.
    private const int MostInRoomChunk = 32;

    // Entities are made on the main thread, often after their chunk was loaded. A save before that takes them from here,
    // as it does for good with those that can't be made.
    private static readonly ConditionalWeakTable<Chunk, NbtList> Waiting = [];

    /// <summary>Any thread may call this.</summary>
    public static NbtList Write(Chunk chunk)
    {
        var list = new NbtList(ListName, NbtTagType.Compound);
        lock (Waiting)
        {
            if (Waiting.TryGetValue(chunk, out NbtList? waiting))
                foreach (NbtTag tag in waiting)
                    list.Add(tag);
            foreach (Entity entity in chunk.Entities)
                if (entity.CanBeSaved)
                    list.Add(CreateTag(entity));
        }
        return list;
    }

    /// <summary>
    /// Makes the entities of a tree: at once on the main thread, or else as soon as that finds the time. If there are more than the
    /// game can move, the rest is left out, and the caller is told.
    /// </summary>
    public static void Read(NbtFile file, Chunk chunk, Action<Chunk> onTooMuch)
    {
        if (file.TryQuery<NbtList>("//Level/" + ListName) is not { Count: > 0, ElementType: NbtTagType.Compound } list)
            return;
        Waiting.Add(chunk, list);
        ThreadProcessor.OnMainThread(() => CreateEntities(chunk, onTooMuch));
    }

    private static void CreateEntities(Chunk chunk, Action<Chunk> onTooMuch)
    {
        lock (Waiting)
        {
            if (chunk.IsDisposed || !Waiting.TryGetValue(chunk, out NbtList? waiting))
                return;
            var failed = new NbtList(ListName, NbtTagType.Compound);
            int left = Globals.IsMultiplayerMode ? MostInRoomChunk : int.MaxValue;
            int room = Math.Max(0, Entity.MostLoaded - Entity.Count);
            if (waiting.Count > room)
                onTooMuch(chunk);
            foreach (NbtCompound tag in waiting.Take(room).Cast<NbtCompound>())
                if (left-- <= 0 || !TryCreate(tag, chunk))
                    failed.Add(tag);
            Waiting.Remove(chunk);
            if (failed.Count > 0)
                Waiting.Add(chunk, failed);
        }
    }

    private static bool TryCreate(NbtCompound tag, Chunk chunk)
    {
        Entity? entity = null;
        try
        {
            entity = EntityList.Instance!.Instantiate(tag.Query<NbtString>("//id").Value, ReadPosition(tag, chunk), chunk);
            ReadTag(tag, entity);
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Error($"An entity of the chunk {chunk.Position} can't be loaded: {error.Message}");
            entity?.Dispose();
            return false;
        }
    }

    private static NbtCompound CreateTag(Entity entity)
    {
        Vector3 position = entity.SafePosition;
        Vector3 angles = Rotations.ToEuler(entity.SafeRotation);
        Vector3 motion = entity.Motion;
        NbtCompound tag =
        [
            new NbtString("id", entity.Id),
            new NbtInt("MetaData", entity.MetaData),
            new NbtList("Pos", new NbtDouble("", position.X), new NbtDouble("", position.Y), new NbtDouble("", position.Z)),
            new NbtList("Rotation", new NbtFloat("", angles.Y), new NbtFloat("", angles.X)),
            new NbtList("Motion", new NbtFloat("", motion.X), new NbtFloat("", motion.Y), new NbtFloat("", motion.Z)),
            Flag("OnGround", entity.IsGrounded),
        ];
        if (entity is AnimalEntity animal)
            tag.Add(new NbtShort("InLove", animal.InLove));
        if (entity is AgeableEntity ageable)
            tag.Add(new NbtInt("Age", ageable.GrowingAge));
        if (entity is LivingEntity living)
            tag.Add(new NbtShort("Health", (short)living.Health));
        if (entity is Sheep { Id: "Sheep" } sheep)
            tag.Add(Flag("Sheared", sheep.IsSheared));
        // Only for others who read the file. In older worlds it marks all that ever hunted the player, and in the dark they hunt anyway.
        if (entity is PassiveMob mob)
            tag.Add(Flag("Angry", mob.IsAngry));
        if (entity is DroppableItem item)
        {
            tag.Add(new NbtShort("ItemId", item.ItemStack.ItemId));
            tag.Add(new NbtByte("Count", item.ItemStack.StackSize));
            tag.Add(new NbtShort("Damage", item.ItemStack.ItemDurability));
            tag.Add(new NbtLong("CreateTime", item.CreateTime));
        }
        return tag;
    }

    private static void ReadTag(NbtCompound tag, Entity entity)
    {
        NbtList rotation = tag.Query<NbtList>("//Rotation");
        var angles = new Vector3(rotation.Get<float>(1), rotation.Get<float>(0), 0f);
        Require(float.IsFinite(angles.Length()), "Rotation");
        entity.Rotation = angles;
        if (Optional<NbtList>(tag, "//Motion") is { } motion)
            entity.Motion = new Vector3(motion.Get<float>(0), motion.Get<float>(1), motion.Get<float>(2));
        Require(entity.Motion.Length() <= MaxSpeed, "Motion");
        entity.MetaData = Optional<NbtInt>(tag, "//MetaData")?.Value ?? -1;
        if (Optional<NbtShort>(tag, "//InLove") is { } love)
            ((AnimalEntity)entity).InLove = love.Value;
        if (Optional<NbtInt>(tag, "//Age") is { } age)
            ((AgeableEntity)entity).GrowingAge = age.Value;
        if (Optional<NbtShort>(tag, "//Health") is { } health)
            ((LivingEntity)entity).Health = health.Value;
        Require(entity is not LivingEntity { IsDead: true }, "Health");
        if (Optional<NbtByte>(tag, "//Sheared") is { } sheared)
            ((Sheep)entity).IsSheared = sheared.Value == 1;
        if (entity is DroppableItem item)
            item.Initialize(ReadStack(tag), isDrop: false, tag.Query<NbtLong>("//CreateTime").Value);
    }

    private static ItemStack ReadStack(NbtCompound tag)
    {
        var stack = new ItemStack(
            (byte)tag.Query<NbtShort>("//ItemId").Value, tag.Query<NbtByte>("//Count").Value, tag.Query<NbtShort>("//Damage").Value);
        Require(stack.Item != null, "ItemId");
        return stack;
    }

    /// <summary>An entity that was saved as it crossed a border stands a little outside its chunk, but never far.</summary>
    private static Vector3 ReadPosition(NbtCompound tag, Chunk chunk)
    {
        NbtList list = tag.Query<NbtList>("//Pos");
        var position = new Vector3((float)list.Get<double>(0), (float)list.Get<double>(1), (float)list.Get<double>(2));
        Vector3 centre = Vector3i.Map2ScenePosition(Chunk.ToWorldPosition(chunk.Position, Chunk.SizeX / 2, 0, Chunk.SizeZ / 2));
        Vector3 offset = Vector3.Abs(position - centre);
        Require(offset.X <= Chunk.SizeX && offset.Z <= Chunk.SizeZ && position.Y is >= -1f and <= MaxHeight, "Pos");
        return position;
    }

    /// <summary>A tag that may be missing, but not of another kind.</summary>
    private static T? Optional<T>(NbtCompound tag, string path) where T : NbtTag => tag.Contains(path) ? tag.Query<T>(path) : null;

    /// <summary>Conditions are written so that a value that is no number fails them.</summary>
    private static void Require(bool isSound, string tagName)
    {
        if (!isSound)
            throw new InvalidDataException($"The tag {tagName} holds an impossible value.");
    }

    private static NbtByte Flag(string name, bool value) => new(name, (byte)(value ? 1 : 0));
}
