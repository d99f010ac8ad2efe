using Art;

// Draws and synthesises everything that players see and hear into data/.
// "--look FOLDER" also writes sheets there that help to judge the result; "--maps" builds the worlds alone.
string data = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../data"));
var studio = new Studio(data);
if (args is ["--maps"])
    studio.MakeMaps();
else
    studio.MakeAll();
if (args is ["--look", string folder])
    studio.MakeProofs(folder);
