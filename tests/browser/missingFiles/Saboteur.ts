import { setTimeout as sleep } from 'node:timers/promises';
import { isEqual, minBy } from 'es-toolkit';
import { keptStates } from '#server/game/keptState';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { GmMsg } from '#src/proto';
import { CREEPING, takeOverFrames, takeOverTimers } from '../clock';
import { enterCity, signInAgain } from '../enterCity';
import { fightModes, type Step } from '../fights/modes';
import { playSteps, showsBothSides } from '../fights/playFight';
import type { GamePage } from '../GamePage';
import { probe } from '../probe';
import { type Control, look, type Screen } from '../tour/look';
import { type LineState, takeOverFiles } from './fileLine';
import { losePicture } from './lostPicture';
import type { OwnServer } from './ownServer';
import { shareTime } from './sharedTime';
import type { Way } from './ways';

/** A kept state that counts seconds, and no tries. */
const TIME_PLAYED = 'fatigue.seconds';
const MAIN_VIEW = 'TopFrameUIView';
const RETRY_DIALOG = 'TipsDialogUIViewV2';
/** Part of the screens of most fights and camps, but not of the main screen. */
const SCREEN_PICTURE = 'headicon';
/** Leads from the field to the city, and back. */
const CITY_GATE = 'maincity';
const CAMP_EXIT = 'btn_exit';
const LOSES_FIGHT = '是否退出挑战';
/** The source of a function that tells in the page whether the main screen has its scene. */
const HAS_SCENE = `() =>
  m.main_m.noField || (m.main_m.curViewState === ${MainViewState.FIELD} ? m.battle_m.isInField : m.ecsCtrl.isInSafeMap)`;
const QUIET_FRAMES = 2;
/** How long a player looks for the next button before he gives up. This and all other times pass only with the frames. */
const HASTE_MS = 3000;
/** How long he waits for the game to go on while there is nothing to tap. */
const PATIENCE_MS = 10_000;
const FIGHT_MS = 300_000;
const FRAME_MS = 100;
/** Looks at a screen without a way on before he gives up, in a hurry and otherwise. */
const HASTY_LOOKS = 5;
const PATIENT_LOOKS = 40;
const LONGEST_LOOK_MS = 180_000;
const MOST_TAPS = 30;
const LEAVES = /exit|goback|btn_(sure|confirm|ok|no|win)|btn_go$|confirm|submit|cancel|close/i;
const CONFIRMS = /btn_(confirm|sure)/;
/** Leads further away. Only the window of the next chapter has no other way on. */
const GOES_ON = 'btn_go';

/** A player whose files fail or come late, and who then looks for a way on. */
export class Saboteur {
  private screen!: Screen;
  /** What he has read on his last way home. */
  private readonly textsOnWay = new Set<string>();
  /** The game's time, as far as this player has waited. */
  private now = 0;

  private constructor(
    readonly game: GamePage,
    private readonly server: OwnServer,
    private readonly account: string,
  ) {}

  static async start(game: GamePage, server: OwnServer, commands?: readonly string[]): Promise<Saboteur> {
    await game.page.exposeFunction('passSecond', () => server.passSecond());
    const account = await enterCity(await game.ready(), commands);
    const saboteur = new Saboteur(game, server, account);
    await saboteur.arrive();
    return saboteur;
  }

  async leave(): Promise<void> {
    await this.game.page.close();
    this.server.end();
  }

  /** Comes back later, which leads to the field. */
  async comeBack(whenEntering?: () => Promise<void>): Promise<void> {
    const { page, stage } = this.game;
    stage.pace = undefined;
    await signInAgain(this.game);
    await stage.click('btn_enter');
    await whenEntering?.();
    await page.waitForFunction('m.YMain?.isLoginEnd');
    await this.arrive();
  }

  /** Comes back while a file fails. It arrives again once the player is asked to try again, or is there without it. */
  async comeBackWithout(file: RegExp): Promise<void> {
    const { page, stage } = this.game;
    const retry = page.locator('.splash button');
    const isThere = (): Promise<boolean> => page.evaluate('Boolean(m.YMain?.isLoginEnd)');
    const isAsked = (): Promise<boolean> => page.evaluate(`m.uiMgr.isShowing('${RETRY_DIALOG}')`);
    await page.route(file, (route) => route.abort());
    await this.comeBack(async () => {
      await stage.until(
        'the login never ends',
        async () => (await retry.isVisible()) || (await isAsked()) || (await isThere()),
      );
      await page.unroute(file);
      if (await retry.isVisible()) await retry.click();
      // A dialog that asks him to try again is answered meanwhile.
      await stage.until('the login never ends', isThere);
    });
    await this.goHome();
  }

  /** The page is loaded anew in a fight or camp, and a picture of its screen fails. Throws if the player is stuck. */
  async reloadIn({ before, enter, isThere }: Way): Promise<void> {
    const { page } = this.game;
    await this.goHome();
    await this.rest();
    await this.try([...before, ...enter], PATIENCE_MS);
    if (!(await this.passUntil(isThere, PATIENCE_MS))) throw new Error('the fight does not begin');
    await this.comeBack(() => page.evaluate(losePicture, SCREEN_PICTURE));
    if (!(await page.evaluate('m.YMain.isReconnect'))) throw new Error('the login resumes nothing');
    await this.goHome();
    await page.evaluate(() => {
      lostPicture = '';
    });
    // Covers the page if a dialog that needs an answer was missing the picture, too.
    const retry = page.locator('.splash button');
    if (await retry.isVisible()) await retry.click();
  }

  /** The city's files fail or come late. */
  async breakWayToCity(state: LineState): Promise<void> {
    await this.setLine(state);
    await this.try([CITY_GATE]);
    await this.look();
    if ((await this.missed) === '') throw new Error('no file was needed');
    await this.game.page.evaluate(() => fileLine.deliver());
    await this.goHome();
  }

  /** The files of this step fail or come late. Throws if the player is stuck or has lost a try. */
  async breakStart({ before, enter }: Way, state: LineState): Promise<void> {
    await this.forget();
    await this.goHome();
    await this.try(before, PATIENCE_MS);
    await this.look();
    const used = this.usedToday;
    await this.setLine(state);
    await this.try(enter);
    await this.look();
    await this.setLine('fine');
    if ((await this.missed) === '') throw new Error('no file was needed');
    if (state === 'fails') {
      const wasElsewhere = await this.goHome();
      if (!wasElsewhere) this.expectUsed(used);
    } else await this.beginAnother(enter);
  }

  /** Begins another fight before the files of this one arrive. If the screen is covered until then, there is no other. */
  private async beginAnother(enter: readonly Step[]): Promise<void> {
    const { lair, personalBoss } = fightModes;
    const isFree = await this.goHome(HASTY_LOOKS).then(
      () => true,
      () => false,
    );
    if (isFree) await this.try((enter.at(-1) === lair!.enter.at(-1) ? personalBoss! : lair!).enter, PATIENCE_MS);
    const isElsewhere = isFree && (await this.passUntil(String(showsBothSides), PATIENCE_MS));
    const used = this.usedToday;
    await this.game.page.evaluate(() => fileLine.deliver());
    // What has come late may only begin after a while.
    if (isElsewhere) await this.passUntil('() => false', PATIENCE_MS);
    await this.look();
    if (isElsewhere) this.expectUsed(used);
    await this.goHome();
  }

  /** The next try must succeed. In a fight, its files and its result fail. Throws if the player can't leave it. */
  async tryAgain({ before, enter, again = [...before, ...enter], isThere, during, result }: Way): Promise<void> {
    await this.forget();
    await this.goHome();
    // The way home may have led through a fight or the feast.
    await this.rest();
    await this.try(again, PATIENCE_MS);
    if (!(await this.passUntil(isThere, PATIENCE_MS))) {
      await this.look();
      throw new Error(`the next try leads only to "${this.screen.id}" (${this.screen.views}, ${this.screen.place})`);
    }
    if (result) {
      await this.setLine('fails');
      await this.try(during);
      await this.finish(result);
      await this.look();
      await this.setLine('fine');
    }
    await this.goHome();
    if (this.textsOnWay.has(LOSES_FIGHT)) throw new Error('a fight that is over asks whether to give it up');
  }

  /** The files that the last step has missed. */
  get missed(): Promise<string> {
    return this.game.page.evaluate(() => [...fileLine.missed].join(' '));
  }

  private async arrive(): Promise<void> {
    const { page, stage } = this.game;
    await page.evaluate(takeOverFrames, CREEPING);
    await page.evaluate(takeOverTimers);
    await page.evaluate(shareTime);
    stage.pace = { now: () => this.now, pass: (milliseconds) => this.pass(milliseconds) };
    await page.evaluate(() => {
      engine.stage.findDeep('gmBtn')?.removeSelf();
      Object.assign(m.nGuide, { runTasksByIds: () => {} });
    });
    await this.look();
    await page.evaluate(takeOverFiles);
  }

  private async pass(milliseconds: number): Promise<void> {
    this.now += milliseconds;
    await this.game.page.evaluate((milliseconds) => runFrame(milliseconds, true), milliseconds);
  }

  /** Makes it the first time of the day, and for the page the first time at all. */
  private async forget(): Promise<void> {
    await this.rest();
    await this.game.page.evaluate(() => fileLine.forget());
  }

  /** Some modes need a pause between two fights. */
  private async rest(): Promise<void> {
    await this.game.gm('pass_time 0 6');
    // The page learns of the new time with the next second, and counts a cool-down by the old one until then.
    this.server.passSecond();
    await this.game.ask(GmMsg.serverTime, { id: 0 });
    for (const { state } of this.days.values()) {
      if (state?.count) state.count = 0;
      // Only the day's first feast calls players who are elsewhere.
      if (state?.seconds) state.seconds = 0;
    }
  }

  private setLine(state: LineState): Promise<void> {
    return this.game.page.evaluate((state) => {
      fileLine.state = state;
    }, state);
  }

  /** What the player has used up today, by the name of its count on the server. */
  private get usedToday(): Record<string, number> {
    const counts = [...this.days].flatMap(([name, { state }]) =>
      state?.count && name !== TIME_PLAYED ? [[name, state.count]] : [],
    );
    return Object.fromEntries(counts);
  }

  private get days(): ReadonlyMap<string, { readonly state?: { count?: number; seconds?: number } }> {
    const player = this.server.game.worlds.get(1)!.playerOfAccount(this.account)!;
    return keptStates.get(player) as ReadonlyMap<string, object>;
  }

  private expectUsed(used: Record<string, number>): void {
    const now = this.usedToday;
    if (!isEqual(now, used))
      throw new Error(`a try is gone: ${JSON.stringify(now)} instead of ${JSON.stringify(used)}`);
  }

  /** Follows the steps as far as they go. One that joins a guild, for example, is there only the first time. */
  private async try(steps: readonly Step[] = [], haste = HASTE_MS): Promise<void> {
    const { stage } = this.game;
    const { patience } = stage;
    stage.patience = haste;
    for (const step of steps) await playSteps(this.game, [step]).catch(() => {});
    stage.patience = patience;
  }

  private async look(): Promise<void> {
    // A new 3D scene is ready only once it has been drawn. This is a string, since `look` takes two arguments.
    const seeing = this.game.page.evaluate<Screen>(`runFrame(50, true).then(() => (${look})(${QUIET_FRAMES}, true))`);
    const screen = await Promise.race([seeing, sleep(LONGEST_LOOK_MS)]);
    if (!screen) throw new Error('the page never comes to rest');
    this.screen = screen;
  }

  /** Throws if the main screen is left without the city or the idle fight behind it. */
  private async lookAround(): Promise<void> {
    await this.look();
    const { id, place } = this.screen;
    if (id === MAIN_VIEW && !(await this.passUntil(HAS_SCENE, PATIENCE_MS))) throw new Error(`the ${place} is empty`);
  }

  /** Plays on until the result is there, or the fight is left. */
  private async finish(result: string): Promise<void> {
    const hasResult = `(${probe})('${result}')?.coveredBy === ''`;
    await this.passUntil(`() => ${hasResult} || !(${showsBothSides})()`, FIGHT_MS);
    // The next enemies may be on their way.
    await this.passUntil(`() => ${hasResult} || !m.main_m.noField`, PATIENCE_MS);
  }

  /** Runs frames until the function holds in the page. Returns false if it never does. */
  private passUntil(holds: string, patience: number): Promise<boolean> {
    return this.game.page.evaluate(`(async () => {
      const holds = ${holds};
      for (let passed = 0; passed < ${patience} && !holds(); passed += ${FRAME_MS}) {
        await runFrame(${FRAME_MS}, passed % ${10 * FRAME_MS} === 0);
      }
      return holds();
    })()`);
  }

  private get isHome(): boolean {
    const { id, place } = this.screen;
    return id === MAIN_VIEW && place === 'city';
  }

  /** Returns whether the player had to leave a place other than the city. Throws if there is no way. */
  private async goHome(patience = PATIENT_LOOKS): Promise<boolean> {
    let wasElsewhere = false;
    let idleLooks = 0;
    this.textsOnWay.clear();
    const tried: string[] = [];
    for (await this.lookAround(); !this.isHome; await this.lookAround()) {
      const { id, controls, behind, views, place, texts } = this.screen;
      for (const text of texts) this.textsOnWay.add(text);
      wasElsewhere ||= place !== 'city';
      if (tried.length >= MOST_TAPS || idleLooks > patience)
        throw new Error(`no way out of "${id}" (${views}, ${place}), after ${tried}`);
      const exits = [...controls, ...behind].filter(({ key, kind, name }) =>
        key.startsWith(MAIN_VIEW) ? name === CITY_GATE : kind === 'close' || LEAVES.test(name),
      );
      const rankOf = ({ name }: Control): number => Number(name === GOES_ON) - Number(CONFIRMS.test(name));
      exits.sort((a, b) => rankOf(a) - rankOf(b));
      const exit: Control | undefined = minBy(exits, ({ key }) => tried.filter((each) => each === key).length);
      // That of a camp lies below the main screen, where the look doesn't reach.
      if (place === 'elsewhere') await this.game.stage.clickIfFree(CAMP_EXIT);
      // A ceremony ends with any tap, and a change to another place takes a while.
      await this.game.page.mouse.click(exit?.x ?? 1, exit?.y ?? 1);
      if (exit) tried.push(exit.key);
      idleLooks = exit ? 0 : idleLooks + 1;
      // A match between players has no exit until it is fought out.
      if (idleLooks > 0 && idleLooks % HASTY_LOOKS === 0 && patience > HASTY_LOOKS)
        await this.passUntil(`() => !(${showsBothSides})()`, FIGHT_MS);
    }
    return wasElsewhere;
  }
}
