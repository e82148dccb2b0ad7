import { Handler, Signal, timer } from '#engine';
import { nextGameDay, openDayOf } from '#src/config/gameDay';
import { zoneOf } from '#src/config/timeZone';
import { GmMsg } from '#src/proto';
import { MIDNIGHT_EVENT, NEW_DAY_EVENT } from '../events/playerEvents';
import { onPush } from '../network/onPush';
import { ask } from '../network/replies';
import { Handlers } from '../util/Handlers';
import { Alarms } from './Alarms';
import { DateUtil } from './DateUtil';

const TICK_MS = 1000;
const SYNC_MS = 600_000;
/** Busy pages miss ticks, but only a sleep or a new setting moves the device's clock against the page's. */
const JUMP_MS = 2000;

/** When the page was opened, by the device's clock. */
const pageOpened = (): number => Date.now() - performance.now();

const secondNow = (): number => Math.floor(DateUtil.serverTime / 1000);

/** Follows the game server's clock: a tick each second, alarms, and the number of days the server has been open. */
export class ServerTime {
  static readonly inst = new ServerTime();
  /** Dispatched with the new `serOpenDay`. */
  static readonly serOpenDayChange = new Signal<[day: number]>();

  private static readonly ticks = Handlers.create();
  private static readonly alarms = new Alarms(secondNow());
  private static isRunning = false;
  private static pageOpened = 0;
  /** True from a jump of the device's clock until the server has told its time. No alarm may go off meanwhile. */
  private static isUnsure = false;
  /** Whether the server has told its time since the page was opened. */
  private static isKnown = false;

  /** Days since the server opened, counted from 1. It is 0 before the login. */
  serOpenDay = 0;
  /** When the server opened, in `DateUtil.steadyTime`. */
  private opened: number | undefined;
  private readonly dayAlarm = Handler.create(this, this.updateOpenDay, [], false);
  /** Day of the month on the server's clock. */
  private date = 0;

  /** Starts the clock; later calls do nothing. */
  static init(): void {
    if (ServerTime.isRunning) return;
    ServerTime.isRunning = true;
    ServerTime.pageOpened = pageOpened();
    ServerTime.sync();
    onPush(GmMsg.serverTime, ServerTime.take);
    timer.loop(TICK_MS, ServerTime, ServerTime.tick);
    timer.loop(SYNC_MS, ServerTime, ServerTime.sync);
  }

  /** Server time in milliseconds. */
  static get serverTime(): number {
    return DateUtil.serverTime;
  }

  static get serverTimeSec(): number {
    return Math.round(DateUtil.serverTime / 1000);
  }

  /** The server's time of day, as "05:07:09". Days and events begin by this clock, wherever the player is. */
  static get formet(): string {
    return DateUtil.serverClock().toISOString().slice(11, 19);
  }

  /** Runs the callback every second. */
  static on(callback: Handler): void {
    ServerTime.ticks.add(callback);
  }

  static off(callback: Handler): void {
    ServerTime.ticks.remove(callback);
  }

  /** Runs the callback once, at a whole second of server time. Returns the alarm's id, or 0 if it is already set. */
  static alarmClock(second: number, callback: Handler): number {
    return ServerTime.alarms.arm(second, callback);
  }

  static unAlarmClock(id: number): void {
    ServerTime.alarms.disarm(id);
  }

  private static tick(): void {
    ServerTime.ticks.run();
    const opened = pageOpened();
    if (Math.abs(opened - ServerTime.pageOpened) > JUMP_MS) {
      ServerTime.isUnsure = true;
      void ServerTime.sync();
    }
    ServerTime.pageOpened = opened;
    if (!ServerTime.isUnsure) ServerTime.alarms.advance(secondNow());
  }

  /**
   * Asks for the server's time. Call it right before a login, too: what the server then sends is compared with its clock,
   * and the device's may be hours off.
   */
  static async sync(): Promise<void> {
    const reply = await ask(GmMsg.serverTime, { id: 0 });
    ServerTime.isUnsure = false;
    ServerTime.take(reply);
  }

  private static take({ time }: { readonly time?: number }): void {
    if (!time) return;
    DateUtil.setServerTime(time * 1000);
    ServerTime.inst.updateOpenDay(ServerTime.isKnown);
    ServerTime.isKnown = true;
  }

  /** Both come from the login reply: the time since the server opened, and the time zone in which its days begin. */
  updateOpenTime(seconds: number, timeZone = ''): void {
    DateUtil.zone = zoneOf(timeZone);
    this.opened = DateUtil.steadyTime - seconds * 1000;
    this.updateOpenDay();
  }

  /** `isNews` is false if the day has not changed, but only the device's clock was wrong. */
  private updateOpenDay(isNews = true): void {
    if (this.opened === undefined) return;
    const now = DateUtil.serverTime;
    const day = openDayOf(this.opened + now - DateUtil.steadyTime, now, DateUtil.zone);
    ServerTime.alarmClock(Math.floor(nextGameDay(now, DateUtil.zone) / 1000) + 1, this.dayAlarm);
    ServerTime.alarmClock(Math.floor((now + DateUtil.getTimeTo(0)) / 1000) + 1, this.dayAlarm);
    const lastDate = this.date;
    this.date = DateUtil.serverClock(now).getUTCDate();
    if (day === this.serOpenDay) {
      if (isNews && this.date !== lastDate) m.gEventMgr.event(MIDNIGHT_EVENT);
      return;
    }
    const isLogin = this.serOpenDay === 0;
    this.serOpenDay = day;
    ServerTime.serOpenDayChange.dispatch(day);
    if (isNews && !isLogin) m.gEventMgr.event(NEW_DAY_EVENT);
  }
}
