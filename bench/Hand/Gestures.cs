/*
 * Lists the gestures that HandRun plays, each with the cells that should change and a script that
 * steers a Hand. HandRun groups them by game type and plays each one many times with a new Hand,
 * while Tally compares the cells that changed with the meant ones. Points are told from the
 * gesture's place, x to the right, y up and z ahead, with cell middles on whole numbers and the
 * ground at y -0.5.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Bench;

/// <summary>The gestures that tell most about the two buttons of the mouse.</summary>
internal static class Gestures
{
    /// <summary>
    /// Must stand above All: static fields are initialised in the order of the text, so further
    /// down it would still be null when All stores it as meant cells.
    /// </summary>
    private static readonly Vector3[] Scattered = [new(-4f, 0f, 4f), new(-1f, 0f, 6f), new(2f, 0f, 5f), new(4f, 0f, 3f), new(1f, 0f, 3f)];

    /// <summary>
    /// To lay blocks, a script aims at the face that carries them: the wall's rows at y -0.5, 0.5,
    /// 1.5 and 2.5 are the ground and then the top of each row just laid. Box counts x first, then
    /// z, then y, so TakeEach fells the tree from its lowest layer up.
    /// </summary>
    public static readonly Gesture[] All =
    [
        new(MouseButton.Left, '1', "the front of a furnished house, row by row", Box(-4, 0, 4, width: 9, height: 4), static hand =>
        {
            (float, float)[] rows = [(3f, 3.5f), (2f, 3.5f), (1f, 3.5f), (0f, 3.5f)];
            // About half of the runs go from the ground up. The rows lie at z 3.5, the near face
            // of the cells at z 4.
            if (hand.Between(-1, 1) < 0f)
                Array.Reverse(rows);
            hand.Zigzag(4f, hand.Between(2.5, 8), rows);
        }),
        new(MouseButton.Left, '2', "a flower bed on a lawn", Box(-1, 0, 2, width: 3, depth: 2), static hand =>
            hand.Zigzag(1f, hand.Between(2, 5), (0f, 2f), (0f, 3f))),
        new(MouseButton.Left, '3', "a tree, block by block", Box(-2, 0, 2, width: 5, height: 5, depth: 5),
            static hand => hand.TakeEach()),
        new(MouseButton.Left, '4', "a tunnel through a rock, walking", Box(0, 0, 2, height: 2, depth: 8), static hand =>
        {
            hand.Hold(Key.W);
            // The rock fills z 2 to 9, and past 8.3 only its last cell is ahead. The 50 looks end
            // the run if the walker gets stuck.
            for (int look = 0; look < 50 && hand.Place.Z < 8.3f; look++)
            {
                // Looks in turn at the upper and the lower cell of the tunnel. The distance is
                // taken from where the player stands as the look begins.
                hand.Aim(0f, look % 2 == 0 ? 1f : 0.1f, hand.Place.Z + 1.5f);
                hand.Press();
            }
        }),
        new(MouseButton.Left, '8', "a pit, ten seconds of hacking while the cross moves",
            Box(-2, -4, 1, width: 5, height: 4, depth: 5), static hand =>
        {
            for (double end = Time.Now + 10d; Time.Now < end;)
            {
                hand.Aim(hand.Between(-1.5, 1.5), -0.5f, hand.Between(1.5, 4));
                // Only the first press sends an event. The button then stays down through later
                // turns and waits, until the hand rests.
                hand.Press();
                hand.Wait(hand.Between(0.02, 0.25));
            }
        }),

        new(MouseButton.Right, '6', "a wall of 7 x 4 in zigzag", Box(-3, 0, 4, width: 7, height: 4), static hand =>
            hand.Zigzag(3.1f, hand.Between(2.5, 5), (-0.5f, 3.8f), (0.5f, 3.8f), (1.5f, 3.8f), (2.5f, 3.8f))),
        new(MouseButton.Right, '8', "a floor of 5 x 3 in zigzag", Box(-2, 0, 2, width: 5, depth: 3), static hand =>
            hand.Zigzag(2.1f, hand.Between(2.5, 5), (-0.5f, 3.75f), (-0.5f, 2.75f), (-0.5f, 1.75f))),
        new(MouseButton.Right, '9', "an upper floor of 5 x 5, from the wall", Box(-2, 2, 1, width: 5, depth: 5), static hand =>
            hand.Zigzag(2f, hand.Between(2, 5), (2f, 5.5f), (2f, 4.5f), (2f, 3.5f), (2f, 2.5f), (2f, 1.5f))),
        new(MouseButton.Right, '0', "a field of 5 x 3, sown in zigzag", Box(-2, 0, 2, width: 5, depth: 3), static hand =>
            hand.Zigzag(2f, hand.Between(1.8, 4.5), (-0.5f, 4.2f), (-0.5f, 3.2f), (-0.5f, 2.2f))) { Held = BlockSet.Seeds },
        // It runs round the steps, which are two blocks long.
        new(MouseButton.Right, 'A', "a road over steps, walking",
            [.. Box(0, 0, 2), .. Box(1, 0, 1, width: 2), .. Box(3, 0, 2, width: 2), .. Box(5, 0, 1, width: 2), .. Box(7, 0, 2, width: 2)], static hand =>
        {
            // The view isn't turned again, so the cross glides along with the walker. On open
            // ground it lies in the cell at z 2; a step there stops it at its face at z 1.5, and
            // the block belongs at z 1.
            hand.Aim(0f, -0.5f, 2.2f);
            hand.Press();
            hand.Hold(Key.D);
            hand.WaitFor(() => hand.Place.X > 8f, 5d);
        }),
        // The niche is filled, and the doorway stays free.
        new(MouseButton.Right, '7', "a row, walking past a niche, a doorway and a corner",
            [.. Box(0, 0, 2), .. Box(1, 0, 3), .. Box(2, 0, 2, width: 3), .. Box(6, 0, 2, width: 3)], static hand =>
        {
            // Aims at the wall's face, at z 2.5. In the niche the cross falls one block deeper, on
            // z 3.5, which is why the meant cell there has z 3.
            hand.Aim(0f, 0f, 2.5f);
            hand.Press();
            hand.Hold(Key.D);
            hand.WaitFor(() => hand.Place.X > 9.5f, 5d);
        }),
        new(MouseButton.Right, '8', "a row toward oneself", Box(0, 0, 2, depth: 5), static hand =>
        {
            hand.Aim(0f, -0.5f, 6f);
            hand.Press();
            hand.Sweep(0f, -0.5f, 2f, hand.Between(2, 4));
        }),
        new(MouseButton.Right, '8', "single blocks from place to place, without letting go", Scattered, static hand =>
        {
            foreach (Vector3 cell in Scattered)
            {
                hand.Aim(cell.X, -0.5f, cell.Z);
                hand.Press();
                hand.Wait(hand.Between(0.35, 0.6));
            }
        }),
        new(MouseButton.Right, '5', "a bridge, backwards and sneaking", Box(0, 2, -6, depth: 6), static hand =>
        {
            hand.Aim(0f, 2.5f, 0.2f);
            hand.Hold(Key.LeftShift);
            hand.Hold(Key.S);
            // Backs toward the edge before pressing. At first the cross is on top of the rock, at
            // y 2.5, where a block would come to lie at y 3 and not in the bridge.
            hand.Wait(1.5);
            hand.Press();
            hand.WaitFor(() => hand.Place.Z < -6f, 6d);
        }),
        new(MouseButton.Right, '8', "a pillar under the feet", Box(0, 0, 0, height: 5), static hand =>
        {
            hand.Aim(0f, -0.5f, 0f);
            hand.Hold(Key.Space);
            hand.Press();
            // Standing on five blocks gives y 4.5, so 5 is passed in a jump and not by standing.
            hand.WaitFor(() => hand.Place.Y > 5f, 5d);
        }),

        new(MouseButton.Left, '8', "survival: a lawn, block by block, with a good shovel", Box(-2, -1, 2, width: 5, depth: 2),
            static hand => hand.TakeEach()) { World = GameType.Survival, Held = BlockSet.DIAMOND_SHOVEL_ID },
        new(MouseButton.Left, '8', "survival: clicks with it while the view turns on", Box(-2, -1, 2, width: 5, depth: 2), static hand =>
        {
            for (int click = 0; click < 10; click++)
            {
                // Never a neighbour of the last one.
                int place = click * 3 % 10;
                // Ten clicks visit places 0, 3, 6, 9, 2, 5, 8, 1, 4 and 7, each once. Place 7 is x
                // 0, z 3.
                hand.Aim(place % 5 - 2, -0.5f, place / 5 + 2);
                // The release comes during the next turn, which takes 0.3 seconds and so outlasts
                // the click. Otherwise the next press would send no new event.
                hand.Press(hand.Between(0.07, 0.15));
            }
        }) { World = GameType.Survival, Held = BlockSet.DIAMOND_SHOVEL_ID },
    ];

    /// <summary>The cells of a box, from its lowest, leftmost and nearest one.</summary>
    private static Vector3[] Box(int x, int y, int z, int width = 1, int height = 1, int depth = 1) =>
    [
        .. Enumerable.Range(0, width * depth * height)
            .Select(i => new Vector3(x + i % width, y + i / width / depth, z + i / width % depth)),
    ];
}
