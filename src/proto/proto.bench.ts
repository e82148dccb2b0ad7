/*
 * Compares the speed of the client's message classes with that of the library's own on one large
 * battle report. Both sides encode the same object and decode the same bytes, in alternating runs,
 * and the ratio of their median times decides whether a line passes. The library side runs on a
 * separately loaded copy, so the client's changes to protobufjs do not affect it.
 */
import { readdirSync } from 'node:fs';
import { createRequire } from 'node:module';
import type protobuf from 'protobufjs';
import type { BenchLine } from '#tools/bench/BenchLine';
import { type Draft, type Pt_war_command, skarnvel_pt } from './index';

const limit = 1.2;

/** Times a 500-round battle report against the classes that protobufjs generates from the .proto files. */
export async function benchProto(): Promise<BenchLine[]> {
  const report = battleReport(500);
  const own = skarnvel_pt.Pt_war_command;
  const { Root } = untouchedProtobuf();
  // Without `keepCase`, protobufjs would turn names such as `hero_id` into camel case, and the
  // report's fields would not match.
  const generated = new Root()
    .loadSync(
      readdirSync('proto').map((file) => `proto/${file}`),
      { keepCase: true },
    )
    .lookupType('skarnvel_pt.Pt_war_command');
  const bytes = own.encode(report);
  return [
    compared(
      'encode',
      () => own.encode(report),
      () => generated.encode(report).finish(),
    ),
    compared(
      'decode',
      () => own.decode(bytes),
      () => generated.decode(bytes),
    ),
  ];
}

/** The client's protobufjs has 64-bit functions of its own, so the comparison needs another copy of the library. */
function untouchedProtobuf(): typeof protobuf {
  const require = createRequire(import.meta.url);
  const loaded = Object.entries(require.cache).filter(([path]) => /[\\/]protobufjs[\\/]/.test(path));
  // With the cached modules removed, `require` runs the library afresh. Putting them back
  // afterwards lets later calls get the client's copy again.
  for (const [path] of loaded) delete require.cache[path];
  const copy = require('protobufjs');
  Object.assign(require.cache, Object.fromEntries(loaded));
  return copy;
}

function compared(name: string, own: () => unknown, generated: () => unknown): BenchLine {
  const times = { own: [] as number[], generated: [] as number[] };
  // Alternating the two sides spreads a slow phase of the machine over both. The median ignores
  // the first runs, which also build the encoders and decoders.
  for (let run = 0; run < 300; run++) {
    times.own.push(milliseconds(own));
    times.generated.push(milliseconds(generated));
  }
  const [ownTime, generatedTime] = [median(times.own), median(times.generated)];
  const ratio = ownTime / generatedTime;
  return {
    name: `Battle report of 500 rounds, ${name}`,
    value: `${ownTime.toFixed(2)} ms, ${ratio.toFixed(2)} times the generated classes`,
    limit: `${limit} times`,
    ok: ratio <= limit,
  };
}

function milliseconds(work: () => unknown): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

/**
 * Sorts in place. Of 300 times it takes index 150, the upper of the two middle ones.
 */
const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]!;

function battleReport(rounds: number): Draft<Pt_war_command> {
  // `hid` and `fightPower` exceed 32 bits, so the 64-bit code is timed too. `attributes` is
  // declared below, which works because `unit` is first called in the return statement.
  const unit = (index: number) => ({
    heroatt: { hid: 10_000_000_000 + index, hero_id: 101, index_id: index, att_list: attributes },
    camp_type: index < 5 ? 1 : 2,
    hero_lvl: 80,
    fightPower: 5_000_000_000,
    rank_grade: 3,
    skill_items: [{ cfg_skill_id: 1001, lvl: 5, extra_hurt: 0 }],
  });
  const attributes = Array.from({ length: 40 }, (_, index) => ({ att_id: 11001 + index, att_value: 12_345 * index }));
  const command = (round: number, s: number) => ({
    s,
    t: [11 - s],
    k: 1001,
    p: [],
    r: round * 7919,
    h: round % 2 === 0,
    fight_log: { skill_logs: [blow(round, s)] },
  });
  const blow = (round: number, self_id: number) => ({
    skill_id: 1001,
    self_id,
    hurt: -1000 - round,
    self_nhp: 4_000_000,
    self_np: 50,
    tar_id: 11 - self_id,
    tar_nhp: 6_000_000_000 - round,
    tar_np: 20,
    hurt_type: round % 7,
  });
  // Three commands a round make 1500 commands with one blow each for 500 rounds.
  const round = (r: number) => ({ r, pcs: [1, 4, 7].map((actor) => command(r, actor)) });
  return {
    war_res: 1,
    war_heros: Array.from({ length: 10 }, (_, index) => unit(index)),
    bs: Array.from({ length: rounds }, (_, index) => round(index + 1)),
  };
}
