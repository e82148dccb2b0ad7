/** One result that `npm run bench` prints. `limit` describes its limit, and `ok` says whether it is met. */
export interface BenchLine {
  name: string;
  value: string;
  limit?: string;
  ok: boolean;
}
