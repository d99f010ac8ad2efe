using Engine.Widgets;
using Protocol;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>
/// Another player in the room. Its object stands where that player's eyes were reported, and glides from report to report at a
/// speed that lets it arrive about when the next one comes.
/// </summary>
public sealed class Enemy : Component, IPoolable
{
    public static readonly Template Template = new(nameof(Enemy), root =>
    {
        var figure = PlayerFigure.Build(root);
        figure.Head.Add<EnemyVisibilityChecker>();
        Label name = Look.Text(root, "Name", "", 0f, 0f, pivot: Pivot.Bottom);
        name.HasTags = false;
        name.MaxLines = 1;
        name.SceneObject.SetActive(false);
        root.Add(new Enemy { NickName = name, Body = root.Add(new EnemyBody { Figure = figure, NickName = name }) });
    });

    private const float SlowestGlide = 4.65f;

    /// <summary>From this speed on a player is not followed but put in the new place.</summary>
    private const float TeleportSpeed = 22f;

    private const float ShortestGap = 0.05f;
    private const float LongestGap = 0.5f;
    private const int RememberedGaps = 16;
    private const float FarthestPlace = 100_000f;

    /// <summary>The legs go on for so long after a glide: the next one is usually about to come.</summary>
    private const float WalkOn = 0.2f;

    private readonly Queue<float> _moveEventStamps = new();
    private Vector3 _destination;
    private float _avgMoveDiffTime = 0.2f;
    private double _lastMoveTime;
    private double _walksUntil;

    public required Label NickName { get; init; }

    public required EnemyBody Body { get; init; }

    /// <summary>The player who is shown. Setting one dresses, names and places the avatar.</summary>
    public PlayerInfo Info
    {
        get;
        set
        {
            field = value;
            Init();
        }
    } = new();

    /// <summary>Where the player was last reported to stand.</summary>
    public Vector3 Feet => _destination - Vector3.UnitY * EnemyBody.ReportedHeight;

    /// <summary>The seconds that the next move may take.</summary>
    public float MoveTime { get; internal set; }

    /// <summary>Units a second; 0 while the avatar stands.</summary>
    public float GlideSpeed { get; private set; }

    private ClipPlayer Clips => Body.Figure.Clips;

    public void UpdateInfo(PlayerInfo info)
    {
        (Info.Name, Info.SkinId) = (info.Name, info.SkinId);
        Init();
    }

    /// <summary>Follows the camera of <see cref="Info"/>. One that is no place in any world is passed over.</summary>
    public void Move(bool withTween)
    {
        if (Info.Camera is not { } camera || !(camera.At.Length() < FarthestPlace))
            return;
        SceneObject.LocalRotation = Rotations.FromEuler(0f, float.RadiansToDegrees(Angles.GetAngle(camera.Eye.X, camera.Eye.Z)), 0f);
        _destination = camera.At;
        float distance = Vector3.Distance(SceneObject.Position, _destination);
        if (distance < 1e-5f)
        {
            GlideSpeed = 0f;
            IdleAnimation();
            return;
        }
        // Who sneaks along an edge is slow. The avatar would be there at once, and stand until the next report.
        GlideSpeed = MathF.Max(MathF.Min(SlowestGlide, distance / _avgMoveDiffTime), distance / MoveTime);
        if (GlideSpeed >= TeleportSpeed || !withTween)
        {
            (SceneObject.Position, GlideSpeed) = (_destination, 0f);
            MoveTime += 0.1f;
            Body.CatchUp();
            return;
        }
        MeasureGap();
        CameraAtChanged();
    }

    public void Action(ActionType action)
    {
        if (action is ActionType.Click or ActionType.HoldStart)
            DigAnimation(once: action == ActionType.Click);
        else if (action == ActionType.HoldFinish)
            // The swing that has begun is finished: a click's end comes in the same batch as its start.
            Clips.SetLooped(PlayerFigure.Dig, false);
    }

    public void DigAnimation(bool once)
    {
        Clips.SetLooped(PlayerFigure.Dig, !once);
        if (!Clips.IsPlaying(PlayerFigure.Dig))
            Clips.Play(PlayerFigure.Dig);
    }

    public void WalkAnimation() => Clips.CrossFade(PlayerFigure.Walk);

    public void CameraAtChanged() => WalkAnimation();

    /// <summary>Stops one clip, or all for the empty name, and lets the figure idle.</summary>
    public void StopAnimation(string name)
    {
        if (name.Length == 0)
            Clips.StopAll();
        else
            Clips.Stop(name);
        IdleAnimation();
    }

    public void OnGetFromPool()
    {
        (SceneObject.LocalPosition, SceneObject.LocalScale) = (Vector3.Zero, Vector3.One);
        SceneObject.SetActive(true);
        IdleAnimation();
    }

    public void OnPutToPool()
    {
        GlideSpeed = 0f;
        SceneObject.Name = nameof(Enemy);
        StopAnimation("");
        SceneObject.SetActive(false);
    }

    protected override void OnCreated()
    {
        var checker = SceneObject.GetInChildren<EnemyVisibilityChecker>()!;
        checker.Visible += () => Body.IsInView = true;
        checker.Invisible += () => Body.IsInView = false;
    }

    protected override void OnFrame()
    {
        if (GlideSpeed > 0f)
            Glide();
        else if (Time.Now > _walksUntil)
            IdleAnimation();
    }

    private void Init()
    {
        string name = Info.Name ?? "";
        Body.Figure.Skin = SkinHelper.GetMaterial(Info.SkinId);
        NickName.Text = name;
        SceneObject.Name = $"Enemy {name}";
        Move(withTween: false);
    }

    private void IdleAnimation() => Clips.CrossFade(PlayerFigure.Idle);

    private void Glide()
    {
        Vector3 way = _destination - SceneObject.Position;
        float step = GlideSpeed * Time.Delta;
        bool arrives = way.Length() <= step;
        SceneObject.Position = arrives ? _destination : SceneObject.Position + Vector3.Normalize(way) * step;
        _walksUntil = Time.Now + WalkOn;
        if (arrives)
            GlideSpeed = 0f;
    }

    /// <summary>Reports that come in one batch say nothing about the rhythm, and leave the budget as it is.</summary>
    private void MeasureGap()
    {
        float gap = (float)(Time.Now - _lastMoveTime);
        _lastMoveTime = Time.Now;
        if (gap > LongestGap)
        {
            MoveTime = 3f * _avgMoveDiffTime;
        }
        else if (gap >= ShortestGap)
        {
            if (_moveEventStamps.Count >= RememberedGaps)
                _moveEventStamps.Dequeue();
            _moveEventStamps.Enqueue(gap);
            _avgMoveDiffTime = _moveEventStamps.Average();
            MoveTime = gap + 2f * _avgMoveDiffTime;
        }
    }
}
