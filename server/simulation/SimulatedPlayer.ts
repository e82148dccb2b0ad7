import { func } from '#content/features/tasks/ids';
import '#server/features/index';
import { isFunctionOpen } from '#server/features/functions';
import { type Hero, heroesOf } from '#server/features/heroes/Hero';
import { isWon, secondsOf } from '#server/fights/fight';
import type { Game } from '#server/game/Game';
import { passSecond } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { type Frame, readFrame } from '#server/net/frame';
import { Session } from '#server/net/Session';
import {
  type Draft,
  IdentityMsg,
  LoginMsg,
  type Pt_war_command,
  type Replies,
  type Requests,
  type ResData,
  replyClass,
  requestClass,
  StageMsg,
} from '#src/proto';
import { seconds } from './seconds';

const DEVICE = { game_channel_id: 1, channel_id: 1, equipment_id: '', token: '' };
const WORLD = 1;
const SUCCESS = 1;
const BACKGROUND_FIGHT = 1;

type Asked = keyof Requests & keyof Replies;

/** The result of a match against other players. */
export interface Match {
  readonly mode: 'arena' | 'group';
  readonly day: number;
  readonly isWon: boolean;
}

/**
 * Simulates a person at a client. It changes the game only by requests, which travel as real frames, and it advances
 * the game's clock by the time that they would take. It reads the server's state where a client reads its caches.
 */
export class SimulatedPlayer {
  readonly player: Player;
  /** Seconds spent online. */
  played = 0;
  readonly matches: Match[] = [];
  private session: Session;
  private requests = 0;
  private readonly pushes = new Map<number, Frame>();
  private reply: Frame | undefined;
  private fraction = 0;
  private nextWaveAt: number | undefined;
  private isOpeningScreen = false;

  constructor(
    readonly game: Game,
    classId: number,
    nickname = '模拟玩家',
    private readonly account = 'simulated',
  ) {
    this.session = this.connect();
    this.logIn();
    this.ask(LoginMsg.CreateRoleProto, { ...DEVICE, account_id: this.account, nickname, hero_id: classId });
    this.logIn();
    this.player = this.session.player!;
    // An unregistered player is logged out after three hours a day.
    this.ask(IdentityMsg.register, { name: '模拟', card: '100000000000000000' });
  }

  get heroes(): readonly Hero[] {
    return heroesOf(this.player);
  }

  isOpen(functionId: number): boolean {
    return isFunctionOpen(this.player, functionId);
  }

  rows<Name extends keyof Tables>(table: Name): Tables[Name][] {
    return [...this.game.tables[table].rows.values()] as Tables[Name][];
  }

  /** The day since the server opened, from 1. */
  get day(): number {
    const { seconds, openedAt } = this.game;
    return 1 + Math.floor((seconds - openedAt) / 86_400);
  }

  // ── Requests ──

  /** Sends a request without advancing the clock. Returns the reply, or undefined if the server refuses. */
  ask<Id extends Asked>(id: Id, body: Draft<Requests[Id]>): Replies[Id] | undefined {
    const reply = this.answer(id, body);
    const { res } = (reply ?? {}) as { res?: ResData };
    return (res?.result ?? SUCCESS) === SUCCESS ? reply : undefined;
  }

  /** Sends a request and returns the reply, also if it is a refusal. */
  protected answer<Id extends Asked>(id: Id, body: Draft<Requests[Id]>): Replies[Id] | undefined {
    this.reply = undefined;
    this.send(id, body);
    return this.decode(id, this.reply);
  }

  send<Id extends keyof Requests>(id: Id, body: Draft<Requests[Id]>): void {
    const bytes = requestClass(id).encode(body);
    const header = new Uint32Array([id, ++this.requests]);
    this.session.receive(Buffer.concat([new Uint8Array(header.buffer), bytes]));
  }

  /** Presses a button. A refusal takes no time, since red dots and grey buttons keep a person from trying. */
  tap<Id extends Asked>(id: Id, body: Draft<Requests[Id]>, duration = seconds.tap): Replies[Id] | undefined {
    const reply = this.ask(id, body);
    if (!reply) return undefined;
    const opening = this.isOpeningScreen ? seconds.screen : 0;
    this.isOpeningScreen = false;
    this.wait(opening + duration);
    return reply;
  }

  hold<Id extends Asked>(id: Id, body: Draft<Requests[Id]>): Replies[Id] | undefined {
    return this.tap(id, body, seconds.hold);
  }

  /** Adds the time for opening a screen to the next successful tap. */
  openScreen(): void {
    this.isOpeningScreen = true;
  }

  /** Returns the latest push of this id that has not been taken yet. */
  takePush<Id extends keyof Replies>(id: Id): Replies[Id] | undefined {
    const frame = this.pushes.get(id);
    this.pushes.delete(id);
    return this.decode(id, frame);
  }

  protected receive(frame: Frame): void {
    if (frame.requestId === 0) this.pushes.set(frame.id, frame);
    else this.reply = frame;
  }

  private decode<Id extends keyof Replies>(id: Id, frame: Frame | undefined): Replies[Id] | undefined {
    return frame && (replyClass(id).decode(frame.body) as Replies[Id]);
  }

  // ── Time ──

  wait(duration: number): void {
    for (this.fraction += duration; this.fraction >= 1; this.fraction--) {
      this.game.moveClock(1000);
      this.played++;
      passSecond(this.game);
      this.reportWave();
    }
  }

  /** Waits for a new push of one of the ids. Returns that id, or undefined on a timeout. */
  waitForPush(ids: readonly (keyof Replies)[], limit: number): keyof Replies | undefined {
    for (const id of ids) this.pushes.delete(id);
    for (let waited = 0; waited < limit; waited++) {
      this.wait(1);
      const received = ids.find((id) => this.pushes.has(id));
      if (received) return received;
    }
    return undefined;
  }

  /** Watches a fight to its end, and returns whether it was won. */
  watch(report: Pt_war_command | null | undefined, around = seconds.aroundFight): boolean {
    if (!report) return false;
    this.wait(around + secondsOf(report));
    return isWon(report);
  }

  noteMatch(mode: Match['mode'], isWon: boolean): void {
    this.matches.push({ mode, day: this.day, isWon });
  }

  stayAway(duration: number): void {
    this.hangUp();
    this.game.moveClock(1000 * duration);
    this.comeBack();
  }

  hangUp(): void {
    this.session.leave();
  }

  /** Logs in with a page of this name. A reloaded page, or one on another device, has another name. */
  comeBack(page = this.session.page): void {
    this.session = this.connect(page);
    this.nextWaveAt = undefined;
    this.logIn();
  }

  private connect(page?: string): Session {
    const line = { send: (bytes: Uint8Array) => this.receive(readFrame(bytes)!), close: () => {} };
    return new Session(this.game, line, false, page);
  }

  private logIn(): void {
    this.ask(LoginMsg.LoginProto, {
      ...DEVICE,
      account_id: this.account,
      server_id: WORLD,
      node_server_id: WORLD,
    });
  }

  /** The idle fight goes on behind every screen, and asks for the next wave when the last one's time is up. */
  private reportWave(): void {
    if (this.played < (this.nextWaveAt ?? 0) || !this.isOpen(func.field)) return;
    const id = this.nextWaveAt === undefined ? StageMsg.StartFieldFight : StageMsg.NextFieldMonsters;
    const wave = this.ask(id, { type: BACKGROUND_FIGHT })?.hb;
    if (wave) this.nextWaveAt = this.played + (wave.fight_time + wave.run_time) / 1000;
  }
}
