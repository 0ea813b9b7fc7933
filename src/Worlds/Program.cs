Directory.CreateDirectory(args[0]);
foreach (var (name, schema) in new[] { ("Main.DB", Schema.Catalogue), ("Default.DB", Schema.World), ("DefaultF.DB", Schema.World) })
{
    var path = Path.Combine(args[0], name);
    File.Delete(path);
    Schema.Create(path, schema).Dispose();
}
