using Osmer.Benchmarks;

Console.WriteLine($"{BodyOfBalls.PartCount} parts, {BodyOfBalls.TriangleCount / 1e6:F1} million triangles; times in milliseconds, median and best");
var body = new BodyOfBalls();
new RayBenchmark(body).Run();
new DrawingBenchmark(body).Run();
