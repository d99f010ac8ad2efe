/*
 * Checks that a camera's way from a place to the screen and its way back along a ray agree, and
 * that its frustum holds what lies ahead and nothing behind, beyond or beside it. The camera is a
 * component, so the pose of its scene object sets the view.
 */
namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class CameraTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_ray_through_the_screen_point_of_a_place_hits_that_place()
    {
        Camera camera = new SceneObject("Camera")
        {
            LocalPosition = new Vector3(30f, 60f, -20f),
            LocalEulerAngles = new Vector3(20f, 70f, 0f),
        }.Add<Camera>();
        // The place is given in the camera's own space, 2 to the right, 1 down and 9 ahead, so the
        // depth in point.Z must be 9.
        Vector3 place = camera.SceneObject.ToWorld(new Vector3(2f, -1f, 9f));
        Vector3 point = camera.WorldToScreen(place);
        Assert.True(point.X > Screen.Width / 2f && point.Y < Screen.Height / 2f, "+x is at the right, -y below");
        Assert.Equal(9f, point.Z, 0.001f);
        Ray ray = camera.ScreenPointToRay(new Vector2(point.X, point.Y));
        Assert.True(Vector3.Distance(place, ray.GetPoint(Vector3.Distance(place, ray.Origin))) < 0.001f);
    }

    [Fact]
    public void The_frustum_holds_what_lies_ahead()
    {
        // A quarter turn about y makes the camera look along +x, so 60 lies beyond the far clip of
        // 50 and -20 behind.
        Camera camera = new SceneObject("Camera") { LocalEulerAngles = new Vector3(0f, 90f, 0f) }.Add<Camera>();
        camera.FarClip = 50f;
        Frustum frustum = camera.Frustum;
        Assert.True(frustum.Touches(Box(new Vector3(20f, 0f, 0f))));
        Assert.All(
            [new Vector3(-20f, 0f, 0f), new Vector3(60f, 0f, 0f), new Vector3(5f, 0f, 20f), new Vector3(5f, 20f, 0f)],
            place => Assert.False(frustum.Touches(Box(place)), place.ToString()));
        // The planes face inwards: a place inside is on the positive side of all six.
        for (int i = 0; i < 6; i++)
            Assert.True(Plane.DotCoordinate(frustum[i], new Vector3(20f, 0f, 0f)) > 0f);

        static Bounds Box(Vector3 centre) => new(centre, Vector3.One);
    }
}
