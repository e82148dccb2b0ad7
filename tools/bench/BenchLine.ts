/** One result that `npm run bench` prints. `limit` describes its limit, and `ok` says whether it is met. */
export interface BenchLine {
  name: string;
  value: string;
  limit?: string;
  ok: boolean;
}

/** The result for something that may not pile up. */
export const growthLine = (name: string, more: number, limit: number): BenchLine => ({
  name,
  value: `${Math.round(more)} more`,
  limit: `${limit} more`,
  ok: more <= limit,
});
