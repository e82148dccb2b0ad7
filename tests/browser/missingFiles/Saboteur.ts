import { setTimeout as sleep } from 'node:timers/promises';
import { isEqual, minBy } from 'es-toolkit';
import type { Game } from '#server/game/Game';
import { keptStates } from '#server/game/keptState';
import { takeOverFrames } from '../clock';
import { enterAgain, enterCity } from '../enterCity';
import { type FightMode, fightModes, type Step } from '../fights/modes';
import { playSteps, showsBothSides } from '../fights/playFight';
import type { GamePage } from '../GamePage';
import { type Control, look, type Screen } from '../tour/look';
import { type LineState, takeOverFiles } from './fileLine';

/** A kept state that counts seconds, and no tries. */
const TIME_PLAYED = 'fatigue.seconds';
const MAIN_VIEW = 'TopFrameUIView';
/** Speed of the page between two looks. */
export const SPEED = 5;
const QUIET_FRAMES = 2;
/** How long a player looks for the next button before he gives up. */
const HASTE_MS = 3000;
/** How long he waits for the game to go on while there is nothing to tap. */
const PATIENCE_MS = 20_000;
const LONGEST_LOOK_MS = 60_000;
const MOST_TAPS = 30;
const LEAVES = /exit|goback|btn_(sure|confirm|ok|no|win)|confirm|submit|cancel|close/i;
const CONFIRMS = /btn_(confirm|sure)/;

/** A player whose files fail or come late, and who then looks for a way on. */
export class Saboteur {
  private screen!: Screen;

  private constructor(
    readonly game: GamePage,
    private readonly server: Game,
    private readonly account: string,
  ) {}

  static async start(game: GamePage, server: Game, commands?: readonly string[]): Promise<Saboteur> {
    const account = await enterCity(await game.ready(), commands);
    const saboteur = new Saboteur(game, server, account);
    await saboteur.arrive();
    return saboteur;
  }

  /** Loads the page anew, as a player would have to who is stuck. */
  async reload(): Promise<void> {
    await enterAgain(this.game);
    await this.arrive();
    await this.goHome();
  }

  /** The files of the mode's last step fail or come late. Throws if the player is stuck or has lost a try. */
  async breakStart({ enter }: FightMode, state: LineState): Promise<void> {
    const last = enter.findLastIndex((step) => typeof step === 'string');
    await this.forget();
    await this.try(enter.slice(0, last), PATIENCE_MS);
    await this.look();
    const used = this.usedToday;
    await this.setLine(state);
    await this.try(enter.slice(last));
    await this.look();
    await this.setLine('fine');
    if (state === 'fails') {
      const wasElsewhere = await this.goHome();
      if (!wasElsewhere) this.expectUsed(used);
    } else await this.beginAnother(enter);
  }

  /** Begins another fight before the files of this one arrive. If the screen is covered until then, there is no other. */
  private async beginAnother(enter: readonly Step[]): Promise<void> {
    const { lair, personalBoss } = fightModes;
    const isFree = await this.goHome(HASTE_MS).then(
      () => true,
      () => false,
    );
    if (isFree) await this.try((enter === lair!.enter ? personalBoss! : lair!).enter, PATIENCE_MS);
    const isElsewhere = isFree && (await this.findFight());
    const used = this.usedToday;
    await this.game.page.evaluate(() => fileLine.deliver());
    await this.look();
    if (isElsewhere) this.expectUsed(used);
    await this.goHome();
  }

  /** The files of the fight and its result fail. Throws if the fight doesn't begin, or if the player can't leave it. */
  async breakFight({ enter, during, result }: FightMode): Promise<void> {
    await this.forget();
    await this.try(enter, PATIENCE_MS);
    if (!(await this.findFight())) throw new Error('the next try leads into no fight');
    await this.setLine('fails');
    await this.try(during);
    await this.finish(result);
    await this.look();
    await this.setLine('fine');
    await this.goHome();
  }

  /** The files that the last step has missed. */
  get missed(): Promise<string> {
    return this.game.page.evaluate(() => [...fileLine.missed].join(' '));
  }

  private async arrive(): Promise<void> {
    const { page } = this.game;
    await page.evaluate(takeOverFrames, SPEED);
    await page.evaluate(() => {
      engine.stage.findDeep('gmBtn')?.removeSelf();
      Object.assign(m.nGuide, { runTasksByIds: () => {} });
    });
    await this.look();
    await page.evaluate(takeOverFiles);
  }

  /** Makes it the first time of the day, and for the page the first time at all. */
  private async forget(): Promise<void> {
    // Some modes need a pause between two fights.
    await this.game.gm('pass_time 0 6');
    for (const { state } of this.days.values()) if (state?.count) state.count = 0;
    await this.game.page.evaluate(() => fileLine.forget());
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

  private get days(): ReadonlyMap<string, { readonly state?: { count?: number } }> {
    const player = this.server.worlds.get(1)!.playerOfAccount(this.account)!;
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

  private isInFight(): Promise<boolean> {
    return this.game.page.evaluate(showsBothSides);
  }

  /** Returns whether a fight begins soon. */
  private findFight(): Promise<boolean> {
    return this.game.page.evaluate(`(async () => {
      const isInFight = ${showsBothSides};
      for (const start = Date.now(); Date.now() - start < ${PATIENCE_MS} && !isInFight(); ) {
        await new Promise((done) => setTimeout(done, 10));
        await runFrame(10 * ${SPEED}, true);
      }
      return isInFight();
    })()`);
  }

  /** Plays on until the result is there, or the fight is left. */
  private async finish(result: string): Promise<void> {
    for (let i = 0; i < 60; i++) {
      if (await this.game.stage.isFree(result)) return;
      if (!(await this.isInFight()) && i > 10) return;
      await this.game.page.evaluate(async () => {
        for (let frame = 0; frame < 50; frame++) await runFrame(100, frame === 0);
      });
    }
  }

  private get isHome(): boolean {
    const { id, place } = this.screen;
    return id === MAIN_VIEW && place === 'city';
  }

  /** Returns whether the player had to leave a place other than the city. Throws if there is no way. */
  private async goHome(patience = PATIENCE_MS): Promise<boolean> {
    let wasElsewhere = false;
    const tried: string[] = [];
    let deadline = Date.now() + patience;
    for (await this.look(); !this.isHome; await this.look()) {
      const { id, view, controls, behind, views, place } = this.screen;
      wasElsewhere ||= place !== 'city';
      if (tried.length >= MOST_TAPS || Date.now() > deadline)
        throw new Error(`no way out of "${id}" (${views}, ${place}), after ${tried}`);
      const exits = [...controls, ...behind].filter(({ kind, name }) =>
        view === MAIN_VIEW ? name === 'maincity' : kind === 'close' || LEAVES.test(name),
      );
      exits.sort((a, b) => Number(CONFIRMS.test(b.name)) - Number(CONFIRMS.test(a.name)));
      const exit: Control | undefined = minBy(exits, ({ key }) => tried.filter((each) => each === key).length);
      // A ceremony ends with any tap, and a change to another place takes a while.
      await this.game.page.mouse.click(exit?.x ?? 1, exit?.y ?? 1);
      if (!exit) continue;
      tried.push(exit.key);
      deadline = Date.now() + patience;
    }
    return wasElsewhere;
  }
}
