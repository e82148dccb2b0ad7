/** Returns a function that lets the browser draw and listen once `milliseconds` of work have passed since the last time. */
export function restBetween(milliseconds: number): () => Promise<void> {
  let start = 0;
  return async () => {
    const now = performance.now();
    // After a long silence this is the first piece of new work.
    if (now - start > 10 * milliseconds) start = now;
    if (now - start < milliseconds) return;
    await new Promise((done) => setTimeout(done));
    start = performance.now();
  };
}
