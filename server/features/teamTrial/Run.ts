import { minBy } from 'es-toolkit';
import { enterMap, leaveMap, moveTo, placeOf } from '#server/features/scene';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import type { Pt_TrialPassMsg } from '#src/proto';
import { type Pass, passOf } from './Pass';

export type Layer = Tables['cfg_instanceBossTrials'];

/** Seconds after which the clock of a layer starts even if no client has started it. */
const LONGEST_WAIT = 120;
/** Seconds from a bot's arrival in the hall until it sets out for a pass, and until it fights there. */
const BOT = { setsOut: 4, fights: 9 };

interface Errand {
  seconds: number;
  goal?: Pass | undefined;
}

/** One layer, as a lone player or a team plays it. */
export class Run {
  readonly id: number;
  readonly passes: readonly Pass[];
  /** The run that follows, once a member has been led to it. */
  next: Run | undefined;
  /** Seconds since the layer's clock started, below 0 until then. They stand still while nobody is there. */
  private seconds = -LONGEST_WAIT;
  private clearTime: number | undefined;
  private readonly errands = new Map<Player, Errand>();

  constructor(
    readonly world: World,
    readonly layer: Layer,
    readonly bots: readonly Player[] = [],
  ) {
    const { game } = world;
    this.id = game.nextId();
    this.passes = layer.pass_id.flatMap((id) => {
      const row = game.tables.cfg_instanceBossTrialspass.row(id);
      return row ? passOf(row, game) : [];
    });
  }

  get hasStarted(): boolean {
    return this.seconds >= 0;
  }
  get useTime(): number {
    return this.clearTime ?? Math.min(Math.max(0, this.seconds), this.layer.pass_time);
  }
  get isCleared(): boolean {
    return this.clearTime !== undefined;
  }
  get isOver(): boolean {
    return this.isCleared || this.useTime >= this.layer.pass_time;
  }
  get progress(): { msgs: Pt_TrialPassMsg[]; use_time: number } {
    return { msgs: this.passes.map(({ message }) => message), use_time: this.useTime };
  }

  start(): void {
    this.seconds = Math.max(this.seconds, 0);
  }

  leaveFight(player: Player): void {
    for (const pass of this.passes) pass.leave(player);
  }

  passSecond(): void {
    if (this.isOver) return;
    this.seconds++;
    if (!this.hasStarted) return;
    for (const bot of this.bots) this.lead(bot);
    for (const pass of this.passes) pass.passSecond();
    if (this.passes.every(({ isCleared }) => isCleared)) this.clearTime = this.useTime;
  }

  /** Takes the bots off the layer's map. */
  close(): void {
    for (const bot of this.bots) if (placeOf(bot)?.map === this.layer.map_safety_id) leaveMap(bot);
  }

  /** A bot enters the hall, walks to the least crowded open pass, and fights until it is cleared. */
  private lead(bot: Player): void {
    if (this.passes.some((pass) => !pass.isCleared && pass.fighters.has(bot))) return;
    const errand = this.errands.get(bot) ?? this.bringIn(bot);
    errand.seconds++;
    if (errand.seconds < BOT.setsOut + this.bots.indexOf(bot)) return;
    if (!errand.goal || errand.goal.isCleared) {
      errand.goal = this.leastCrowded();
      this.walk(bot, errand.goal);
    } else if (errand.seconds >= BOT.fights + this.bots.indexOf(bot)) {
      this.errands.delete(bot);
      leaveMap(bot);
      errand.goal.enter(bot);
    }
  }

  private bringIn(bot: Player): Errand {
    const errand = { seconds: 0 };
    this.errands.set(bot, errand);
    this.leaveFight(bot);
    enterMap(bot, this.layer.map_safety_id, this.id);
    const { x, y } = placeOf(bot)!;
    // Spreads the bots out, or they would all stand on the spawn point.
    const [right, up] =
      [
        [2, -1],
        [-1, 2],
        [-1, -1],
      ][this.bots.indexOf(bot)] ?? [];
    moveTo(bot, x + (right ?? 0), y + (up ?? 0));
    return errand;
  }

  private leastCrowded(): Pass | undefined {
    const goals = [...this.errands.values()].map(({ goal }) => goal);
    const open = this.passes.filter(({ isCleared }) => !isCleared);
    return minBy(open, (pass) => pass.fighters.size + goals.filter((goal) => goal === pass).length);
  }

  private walk(bot: Player, goal: Pass | undefined): void {
    const [monster = 0] = goal?.row.boss_id[0] ?? [];
    const [pen] = this.world.game.maps(this.layer.map_safety_id)?.itemData[monster] ?? [];
    // Any closer, the bot's name would cover the pass's name and HP bar.
    if (pen) moveTo(bot, pen.x + 3, pen.y - 3);
  }
}
