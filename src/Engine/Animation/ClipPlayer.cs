namespace Engine;

/// <summary>
/// Plays named clips on the nodes beneath its object. A clip replaces the others on its layer; higher layers win over lower ones.
/// </summary>
public sealed class ClipPlayer : Component
{
    private const float FadeSeconds = 0.3f;
    private readonly Dictionary<string, State> _states = [];
    private readonly List<State> _byLayer = [];
    private readonly Dictionary<string, Node> _nodes = [];
    private readonly Queue<string> _queue = new();
    private bool _isPosed;
    private float _change = 1f;

    /// <summary>Seconds in which the nodes go over from the pose they have when a clip starts or stops; with 0 they jump.</summary>
    public float ChangeSeconds { get; init; }

    /// <summary>What the nodes move, if that is all they are for. While it is out of view, clips run on but pose nothing.</summary>
    public Drawable? Shown { get; set; }

    /// <summary>All clips stand still.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Lets tracks find a node under a name, wherever it lies. It rests as it stands now.</summary>
    public void AddNode(string name, SceneObject node) => _nodes.Add(name, new Node(node));

    public void Add(Clip clip, int layer = 0, bool isLooped = false)
    {
        var state = new State(clip) { Layer = layer, IsLooped = isLooped };
        _states.Add(clip.Name, state);
        _byLayer.Add(state);
        SortLayers();
    }

    public bool Has(string name) => _states.ContainsKey(name);

    /// <summary>The clip's seconds at its present speed; 0 for one that is missing.</summary>
    public float GetLength(string name) => _states.TryGetValue(name, out State? state) ? state.Clip.Length / state.Speed : 0f;

    public void SetSpeed(string name, float speed) => _states[name].Speed = speed;

    public void SetLayer(string name, int layer)
    {
        _states[name].Layer = layer;
        SortLayers();
    }

    public bool IsLooped(string name) => _states[name].IsLooped;

    /// <summary>Whether the clip starts again at its end. A running one then goes on, or ends with its present turn.</summary>
    public void SetLooped(string name, bool isLooped) => _states[name].IsLooped = isLooped;

    public bool IsPlaying(string name) => _states.TryGetValue(name, out State? state) && state.IsPlaying;

    /// <summary>Plays a clip from its beginning and returns how long it takes.</summary>
    public float Play(string name)
    {
        if (!_states.TryGetValue(name, out State? state))
            return 0f;
        if (_queue.TryPeek(out string? next) && _states[next].Layer == state.Layer)
            _queue.Clear();
        Start(state, weight: 1f);
        return GetLength(name);
    }

    /// <summary>Goes over into a clip softly.</summary>
    public void CrossFade(string name)
    {
        if (_states.TryGetValue(name, out State? state) && !state.IsPlaying)
            Start(state, weight: 0f);
    }

    /// <summary>Plays clips one after the other, behind what plays now, and returns the sum of their lengths.</summary>
    public float PlayQueued(IReadOnlyList<string> names)
    {
        float seconds = 0f;
        for (int i = 0; i < names.Count; i++)
        {
            if (!Has(names[i]))
                continue;
            _queue.Enqueue(names[i]);
            seconds += GetLength(names[i]);
        }
        return seconds;
    }

    public void Stop(string name)
    {
        if (_states.TryGetValue(name, out State? state) && state.IsPlaying)
        {
            state.IsPlaying = false;
            BeginChange();
        }
    }

    /// <summary>Stops everything; the nodes go back to rest.</summary>
    public void StopAll()
    {
        _queue.Clear();
        foreach (State state in _byLayer)
            state.IsPlaying = false;
        BeginChange();
    }

    protected internal override void OnFrame()
    {
        if (IsHeld)
            return;
        StartQueued();
        bool isActive = false;
        for (int i = 0; i < _byLayer.Count; i++)
        {
            if (!_byLayer[i].IsPlaying)
                continue;
            _byLayer[i].Advance(Time.Delta);
            if (!_byLayer[i].IsPlaying)
                BeginChange();
            isActive = true;
        }
        if (_change < 1f)
        {
            _change = MathF.Min(1f, _change + Time.Delta / ChangeSeconds);
            isActive = true;
        }
        _isPosed |= isActive;
        if (!_isPosed || Shown is { IsVisible: false })
            return;
        Pose();
        _isPosed = isActive;
    }

    private void BeginChange()
    {
        if (ChangeSeconds <= 0f)
            return;
        _change = 0f;
        foreach (Node node in _nodes.Values)
            node.Remember();
    }

    private void StartQueued()
    {
        if (_queue.Count == 0)
            return;
        State next = _states[_queue.Peek()];
        for (int i = 0; i < _byLayer.Count; i++)
            if (_byLayer[i] is { IsPlaying: true, IsLooped: false } state && state.Layer == next.Layer)
                return;
        _queue.Dequeue();
        Start(next, weight: 1f);
    }

    private void Start(State state, float weight)
    {
        foreach (State other in _byLayer)
            if (other != state && other.Layer == state.Layer)
                other.IsPlaying = false;
        state.Restart(weight);
        BeginChange();
    }

    private void Pose()
    {
        foreach (Node node in _nodes.Values)
            node.Rest();
        for (int i = 0; i < _byLayer.Count; i++)
        {
            State state = _byLayer[i];
            if (!state.IsPlaying)
                continue;
            ClipTrack[] tracks = state.Clip.Tracks;
            for (int j = 0; j < tracks.Length; j++)
                (state.Nodes[j] ??= GetNode(tracks[j].Path))?.Mix(Sample(tracks[j], state.Seconds), state.Weight);
        }
        foreach (Node node in _nodes.Values)
            node.Apply(Ease(_change));
    }

    private Node? GetNode(string path)
    {
        if (_nodes.TryGetValue(path, out Node? node))
            return node;
        SceneObject? target = path.Length == 0 ? SceneObject : SceneObject.Find(path);
        if (target == null)
            return null;
        return _nodes[path] = new Node(target);
    }

    private void SortLayers() => _byLayer.Sort(static (a, b) => a.Layer.CompareTo(b.Layer));

    private static ClipKey Sample(ClipTrack track, float seconds)
    {
        ClipKey[] keys = track.Keys;
        int next = 0;
        while (next < keys.Length && keys[next].Seconds <= seconds)
            next++;
        if (next == 0)
            return keys[0];
        if (next == keys.Length)
            return keys[^1];
        ClipKey from = keys[next - 1], to = keys[next];
        float share = (seconds - from.Seconds) / (to.Seconds - from.Seconds);
        if (track.IsEased)
            share = Ease(share);
        return new ClipKey(seconds, Vector3.Lerp(from.Offset, to.Offset, share), Vector3.Lerp(from.Degrees, to.Degrees, share));
    }

    private static float Ease(float share) => share * share * (3f - 2f * share);

    private sealed class State(Clip clip)
    {
        public Clip Clip => clip;

        /// <summary>The node of each track, once it was found.</summary>
        public Node?[] Nodes { get; } = new Node?[clip.Tracks.Length];

        public int Layer { get; set; }

        public float Speed { get; set; } = 1f;

        public bool IsLooped { get; set; }

        public bool IsPlaying { get; set; }

        public float Seconds { get; private set; }

        public float Weight { get; private set; }

        public void Restart(float weight)
        {
            IsPlaying = true;
            Seconds = 0f;
            Weight = weight;
        }

        public void Advance(float delta)
        {
            Weight = MathF.Min(1f, Weight + delta / FadeSeconds);
            float from = Seconds;
            Seconds += delta * Speed;
            Raise(from, Seconds);
            if (Seconds < clip.Length)
                return;
            if (!IsLooped)
            {
                IsPlaying = false;
                return;
            }
            Seconds %= clip.Length;
            Raise(-1f, Seconds);
        }

        private void Raise(float after, float until)
        {
            foreach (ClipEvent moment in clip.Events)
                if (moment.Seconds > after && moment.Seconds <= until)
                    moment.Happen();
        }
    }

    /// <summary>A node with the pose that it rests in.</summary>
    private sealed class Node(SceneObject target)
    {
        private readonly Vector3 _restPosition = target.LocalPosition;
        private readonly Quaternion _restRotation = target.LocalRotation;
        private Vector3 _offset;
        private Quaternion _turn = Quaternion.Identity;
        private (Vector3 Offset, Quaternion Turn) _before = (Vector3.Zero, Quaternion.Identity);

        /// <summary>Keeps the pose that is shown, to go over from it.</summary>
        public void Remember() => _before = (_offset, _turn);

        public void Rest()
        {
            _offset = Vector3.Zero;
            _turn = Quaternion.Identity;
        }

        public void Mix(ClipKey key, float weight)
        {
            _offset = Vector3.Lerp(_offset, key.Offset, weight);
            Quaternion turn = Rotations.FromEuler(key.Degrees);
            _turn = weight < 1f ? Quaternion.Slerp(_turn, turn, weight) : turn;
        }

        public void Apply(float change)
        {
            if (change < 1f)
            {
                _offset = Vector3.Lerp(_before.Offset, _offset, change);
                _turn = Quaternion.Lerp(_before.Turn, _turn, change);
            }
            target.LocalPosition = _restPosition + _offset;
            target.LocalRotation = _restRotation * _turn;
        }
    }
}
