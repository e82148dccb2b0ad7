/** One figure that `npm run bench` prints. `limit` says what it has to keep to, `ok` whether it does. */
export interface BenchLine {
  name: string;
  value: string;
  limit?: string;
  ok: boolean;
}
