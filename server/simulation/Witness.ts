import { sortBy, uniq } from 'es-toolkit';
import { assetsOf } from '#server/features/assets';
import { storesOf } from '#server/features/bag/stores';
import { partsInBag } from '#server/features/boosterArmor/partBag';
import { slotsOf } from '#server/features/boosterArmor/slots';
import { wornStones as wornEnergyStones } from '#server/features/energyStones/HeroStones';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import { wornBy } from '#server/features/equipment/worn';
import { genesOf } from '#server/features/genes/Genes';
import { absorbed } from '#server/features/genes/HeroGenes';
import { experienceOf } from '#server/features/heroes/experience';
import { heroesOf } from '#server/features/heroes/Hero';
import { wornStones as wornTalentStones } from '#server/features/talents/HeroTalents';
import { stoneBagMessage } from '#server/features/talents/StoneBag';
import { Game } from '#server/game/Game';
import { subjectOf } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code } from '#server/game/Refusal';
import { madeUpBody, seededPick } from '#server/madeUpRequests';
import type { Frame } from '#server/net/frame';
import {
  ArmorMsg,
  BagMsg,
  type Draft,
  EnergyStoneMsg,
  GeneMsg,
  HeroMsg,
  LoginMsg,
  MailMsg,
  type Replies,
  type Requests,
  type ResData,
  requestClass,
} from '#src/proto';
import type { Pack } from './Career';
import { SimulatedPlayer } from './SimulatedPlayer';

/** A Monday morning. */
const START = new Date(2026, 0, 5, 9).getTime();
const CLASS = 1;
/** Its multiples are spread evenly between the whole numbers. */
const GOLDEN_RATIO = 0.618_033_988_749_895;
/** Why a request finds no room. */
const fullBags: readonly number[] = [Code.bagFull, Code.geneBagFull, Code.stoneBagFull, Code.partBagFull];
/** Rows of cfg_general with the sizes of the bags. */
const sizes = { bag: 1, genes: 3, stones: 24, parts: 101 };
/** Values of a mail's type, and of the reason why a training does not begin. */
const [WAITING, BAG_FULL] = [1, 2];
/** Room for everything that a request may bring. */
export const PLENTY = 1000;
/** No request makes so many new things. */
const ID_STEP = 10_000;
/** How many values of a field are remembered. */
const MOST_SHOWN = 100;
/** Fields whose values are not used in guesses: a fight's commands, and what only a full bag makes a reply say. */
const unlearned: readonly string[] = ['war_command', 'full_code'];
/** How often a request is tried at a time, before and after it has succeeded. */
const TRIES = { unknown: 25, known: 5 };

/** What tells a player that his bags or his purse have changed, or that a mail has come. */
const gainPushes: readonly number[] = [
  BagMsg.ListenBagStorageProto,
  LoginMsg.unpdateCurrentProto,
  HeroMsg.ExpPoolProto,
  GeneMsg.ListenGeneBagOneItemProto,
  ArmorMsg.ON_NEW_PART_GOT,
  EnergyStoneMsg.bag,
  MailMsg.SC_NEW_EMAIL_REMIND,
];

type Asked = keyof Requests & keyof Replies;

/** Players who send the same requests have the same luck. It does not change during a request. */
class Luck {
  draws = 0;
  private value = 0;
  private readonly counts = new Map<number, number>();

  readonly draw = (): number => {
    this.draws++;
    return this.value;
  };

  changeFor(request: number): void {
    const count = (this.counts.get(request) ?? 0) + 1;
    this.counts.set(request, count);
    this.value = ((request + count) * GOLDEN_RATIO) % 1;
  }
}

/** Returns what the player has in the purse, in all bags and on the heroes, by kind. */
export function belongingsOf(player: Player): ReadonlyMap<string, number> {
  const owned = new Map([['exp', experienceOf(player)]]);
  const add = (kind: number | string, count: number) => owned.set(`${kind}`, (owned.get(`${kind}`) ?? 0) + count);
  for (const store of Object.values(storesOf(player))) for (const { kind, count } of store.all) add(kind, count);
  for (const { asset_type, asset_num } of assetsOf(player)) add(asset_type, asset_num);
  for (const { base_id } of [...genesOf(player).bag, ...genesOf(player).storage]) add(`gene ${base_id}`, 1);
  for (const { kind } of stoneBagOf(player).stones) add(kind, 1);
  for (const { config_id } of partsInBag(player)) add(config_id, 1);
  for (const { base_id, gemstone_id } of stoneBagMessage(player).stone_list) add(base_id, gemstone_id.length);
  for (const hero of heroesOf(player)) {
    const stones = [...wornEnergyStones(hero), ...wornTalentStones(hero)];
    for (const { kind } of [...wornBy(player, hero).values(), ...stones]) add(kind, 1);
    for (const { config_id } of slotsOf(hero).values()) add(config_id, 1);
    for (const { base_id } of absorbed(hero)) add(`gene ${base_id}`, 1);
  }
  return owned;
}

const changesBetween = (before: ReadonlyMap<string, number>, after: ReadonlyMap<string, number>): string =>
  uniq([...before.keys(), ...after.keys()])
    .sort()
    .map((kind) => [kind, (after.get(kind) ?? 0) - (before.get(kind) ?? 0)] as const)
    .flatMap(([kind, change]) => (change === 0 ? [] : `${change > 0 ? '+' : ''}${change} of ${kind}`))
    .join(', ');

/** The training succeeds only to say that the bag is full. */
function codeOf(reply: object | undefined): number {
  const { res, err_type } = (reply ?? {}) as { res?: ResData; err_type?: number };
  return err_type === BAG_FULL ? Code.bagFull : (res?.result ?? Code.success);
}

/** Returns the features' lines that are running, such as "features/signIn.ts:84". */
export function runningLines(): string[] {
  const { stackTraceLimit } = Error;
  Error.stackTraceLimit = 40;
  const { stack = '' } = new Error('only for its stack');
  Error.stackTraceLimit = stackTraceLimit;
  return Array.from(stack.matchAll(/features\/[\w/]+\.ts:\d+/g), ([line]) => line);
}

/**
 * A player whose bags have room for `room` more things whenever he sends a request. What comes by mail is taken at once,
 * and the journal tells what each request has brought. So players who take the same steps must have the same journal,
 * however full their bags are.
 */
export class Witness extends SimulatedPlayer {
  readonly journal: string[] = [];
  /** Refusals that took something, or that could be repeated until chance is kind. */
  readonly faults = new Set<string>();
  /** The lines of code that have given something. */
  readonly givers = new Set<string>();
  /** Every request that has succeeded, by its id. */
  private readonly succeeded = new Map<number, Map<string, () => unknown>>();
  private readonly limits = new Map<number, number>();
  /** What replies have shown, by field, by subject and by both. */
  private readonly shown = new Map<string, unknown[]>();
  private owned: ReadonlyMap<string, number>;
  /** Whether a push has told of a gain since the last note. */
  private hasNews = true;

  constructor(
    pack: Pack,
    private readonly room: number,
    private readonly luck = new Luck(),
  ) {
    const log = (...words: unknown[]): never => {
      throw new Error(words.join(' '), { cause: words.at(-1) });
    };
    super(new Game({ ...pack, log, now: () => START, random: luck.draw }), CLASS);
    this.owned = belongingsOf(this.player);
    const { generalCfg } = this.game.st;
    Object.assign(this.game.st, { generalCfg: (row: number) => this.limits.get(Number(row)) ?? generalCfg(row) });
    // Every gain needs a slot, even if the bag has such items.
    storesOf(this.player).bag.openStacks = () => [];
  }

  /** Changes the game as no request can. */
  prepare(change: (player: Player) => void): void {
    this.fillBags(PLENTY);
    change(this.player);
  }

  override ask<Id extends Asked>(id: Id, body: Draft<Requests[Id]>): Replies[Id] | undefined {
    // The constructor logs in before there is a journal.
    if (!this.journal) return super.ask(id, body);
    if (this.hasNews) this.note('meanwhile');
    this.fillBags();
    this.luck.changeFor(id);
    // The heroes' ids decide fights, and a gain that comes by mail uses more ids than another.
    const { counters } = this.game;
    counters.lastId = Math.ceil(counters.lastId / ID_STEP) * ID_STEP;
    let reply = this.try(id, body);
    if (codeOf(reply) !== Code.success) this.judgeRefusal(id, body);
    if (fullBags.includes(codeOf(reply))) {
      this.fillBags(PLENTY);
      reply = this.try(id, body);
      if (codeOf(reply) !== Code.success) this.faults.add(`${id} is refused even with room`);
    }
    if (this.hasNews || codeOf(reply) === Code.success) this.note(`${id}`);
    this.fillBags();
    if (codeOf(reply) !== Code.success) return undefined;
    const bodies = this.succeeded.get(id) ?? new Map<string, () => unknown>();
    this.succeeded.set(
      id,
      bodies.set(`${requestClass(id).encode(body)}`, () => this.ask(id, body)),
    );
    this.learn(subjectOf(id), '', reply);
    return reply;
  }

  private try<Id extends Asked>(id: Id, body: Draft<Requests[Id]>): Replies[Id] | undefined {
    this.luck.draws = 0;
    return this.answer(id, body);
  }

  /** A try that fails by chance has its price. Any other refusal takes nothing, and leaves nothing to chance. */
  private judgeRefusal<Id extends Asked>(id: Id, body: Draft<Requests[Id]>): void {
    if (!this.hasNews && this.luck.draws === 0) return;
    const taken = changesBetween(this.owned, belongingsOf(this.player));
    if (taken && this.luck.draws === 0) this.faults.add(`${id} is refused, but changes ${taken}`);
    if (taken || this.luck.draws === 0) return;
    // What was drawn may stay for the next time, such as the day's offers.
    this.try(id, body);
    if (this.luck.draws > 0) this.faults.add(`${id} draws anew after each refusal`);
  }

  private fillBags(room = this.room): void {
    const { player } = this;
    this.limits.set(sizes.bag, storesOf(player).bag.all.length + room);
    this.limits.set(sizes.genes, genesOf(player).bag.length + room);
    this.limits.set(sizes.stones, stoneBagOf(player).stones.length + room);
    this.limits.set(sizes.parts, partsInBag(player).length + room);
  }

  private note(cause: string): void {
    if (this.hasNews) this.takeMails();
    const owned = belongingsOf(this.player);
    const changes = changesBetween(this.owned, owned);
    if (changes) this.journal.push(`${cause}: ${changes}`);
    this.owned = owned;
    this.hasNews = false;
  }

  private takeMails(): void {
    this.fillBags(PLENTY);
    for (const { id: mail_id, type } of super.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})?.mail_list ?? []) {
      if (type !== WAITING) continue;
      if (!super.ask(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id })) this.faults.add('a mail keeps its gift');
      super.ask(MailMsg.CS_DELETE_SINGLE_EMAIL, { mail_id });
    }
    super.ask(BagMsg.ArrangeBagProto, { id: 1 });
  }

  /** Pushes are sent while the line that causes them is running. */
  protected override receive(frame: Frame): void {
    super.receive(frame);
    if (!this.givers || !gainPushes.includes(frame.id)) return;
    this.hasNews = true;
    for (const line of runningLines()) this.givers.add(line);
  }

  /** Sends everything again that has ever succeeded. Returns what the journal tells of that. */
  repeatEverything(): string[] {
    const { length } = this.journal;
    for (const repeat of [...this.succeeded.values()].flatMap((bodies) => [...bodies.values()])) repeat();
    return this.journal.slice(length);
  }

  // ── Guesses ──

  /** Tries a request with values that replies have shown. What has succeeded is only tried a few times more. */
  guess(id: keyof Requests): void {
    const pick = seededPick(id);
    for (let tries = 0; tries < (this.succeeded.has(id) ? TRIES.known : TRIES.unknown); tries++) {
      const body = madeUpBody(`Cs_${id}`, pick, (field, type) =>
        pick(this.valuesFor(subjectOf(id), field, type, pick)),
      );
      // Some requests have no reply, and then the answer is undefined.
      this.ask(id as Asked, body as Draft<Requests[Asked]>);
    }
  }

  private learn(subject: number, field: string, value: unknown): void {
    if (Array.isArray(value)) for (const entry of value) this.learn(subject, field, entry);
    else if (typeof value === 'object') {
      for (const [name, one] of Object.entries(value ?? {}))
        if (!unlearned.includes(name)) this.learn(subject, name, one);
    } else {
      for (const key of [`${subject}.${field}`, `${subject}`, field]) {
        const others = (this.shown.get(key) ?? []).filter((one) => one !== value);
        this.shown.set(key, [...others, value].slice(-MOST_SHOWN));
      }
    }
  }

  private valuesFor(subject: number, field: string, type: string, pick: ReturnType<typeof seededPick>) {
    if (type === 'bool') return [true, false];
    const kind = type === 'string' ? 'string' : 'number';
    const shown = [`${subject}.${field}`, `${subject}.${field}`, `${subject}`, field].map((key) =>
      (this.shown.get(key) ?? []).filter((value) => typeof value === kind),
    );
    const others = type === 'uint64' ? pick(this.ownIds) : kind === 'string' ? ['王雪'] : [0, 1, 2, 3, 4, 5];
    return pick([...shown, others].filter((values) => values.length > 0));
  }

  /** The ids of what the player has, in an order that does not depend on how it came. */
  private get ownIds(): number[][] {
    const { player } = this;
    const { bag, storage, wishes } = storesOf(player);
    const stacks = [bag, bag, storage, wishes].map(({ all }) => sortBy(all, ['kind', 'count']));
    const genes = sortBy(genesOf(player).bag, ['base_id']);
    const parts = partsInBag(player).map(({ armor_id }) => ({ id: armor_id }));
    return [...stacks, genes, stoneBagOf(player).stones, parts, this.heroes]
      .map((things) => things.map(({ id }) => Number(id)))
      .filter((ids) => ids.length > 0);
  }
}
