import type { BenchLine } from '#tools/bench/BenchLine';
import { readTables } from './tableSet';

const megabytes = 10;
const limit = 1.5;
const runs = 7;

/** Measures the time from a large data file's text to the first row of a table, compared with plain JSON parsing. */
export async function benchConfig(): Promise<BenchLine[]> {
  const file = largeFile();
  const bare: number[] = [];
  const first: number[] = [];
  for (let run = 0; run < runs; run++) {
    bare.push(time(() => JSON.parse(file)));
    first.push(time(() => readTables(JSON.parse(file)).cfg_item.rows.get('1')));
  }
  const factor = Math.min(...first) / Math.min(...bare);
  return [
    {
      name: `first row of a data file of ${megabytes} MB`,
      value: `${Math.min(...first).toFixed(0)} ms, ${factor.toFixed(2)} × JSON.parse`,
      limit: `${limit} × JSON.parse`,
      ok: factor < limit,
    },
  ];
}

/** Builds a data file from tables of 2,000 rows each, up to the target size. */
function largeFile(): string {
  const row = {
    B: '纳米材料',
    C: 4,
    D: 2,
    G: [2, 10],
    AD: '强化装备的基础材料，在废墟里随处可见。',
    AI: [390101, 390201],
  };
  const table = Object.fromEntries(Array.from({ length: 2000 }, (_, index) => [index + 1, { A: index + 1, ...row }]));
  const json = JSON.stringify(table);
  const count = Math.ceil((megabytes * 1e6) / new TextEncoder().encode(json).length);
  const names = ['cfg_item', ...Array.from({ length: count - 1 }, (_, index) => `cfg_table${index}`)];
  return `{${names.map((name) => `"${name}":${json}`).join()}}`;
}

function time(work: () => unknown): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}
