/** Used by tools/fights.ts too, so nothing here may import vitest. */
import type { Entity } from '#src/ecs/core';
import type { LECSNode } from '#src/ecs/LECSNode';
import type { UILoadStateType } from '#src/ui/manager/ViewLoader';
import { enterCity } from '../enterCity';
import type { GamePage } from '../GamePage';
import type { Camp, FightMode, Step } from './modes';

const FIGHT_MS = 10 * 60_000;
const LOADING: UILoadStateType.LOADING = 1;

/** Revives a player who has died in a shared fight. */
export const REVIVE = 'btn_here';
/** Buttons that end a guide, a story, a talk, an offer, an invitation or a death. */
export const interruptions = [
  'shipBtn',
  'img_jump_01.png',
  'leaveBtn',
  'close_sure',
  'event_confirm',
  'btn_no',
  REVIVE,
];

export interface Spectator {
  /** Called once the fighters of both sides are shown. */
  onFight?(game: GamePage): Promise<void>;
  onResult?(game: GamePage): Promise<void>;
  /** Called in the camp to which the closed result has led. */
  onCamp?(game: GamePage): Promise<void>;
}

/** Plays modes one after the other. Logging in costs more than most fights, so a page is reused where possible. */
export class FightPlayer {
  game: GamePage | undefined;
  /** The GM commands that created the current player. */
  private player: string | undefined;

  constructor(
    private readonly openPage: () => Promise<GamePage>,
    private readonly onLogIn: (game: GamePage) => Promise<void> = async () => {},
  ) {}

  /** Throws where the mode does not go as a player would expect. */
  play(mode: FightMode, spectator: Spectator = {}): Promise<void> {
    return this.playAs(mode.player, (game) => playFight(game, mode, spectator));
  }

  async visit({ player, enter, exit, leave }: Camp, onCamp: Spectator['onCamp']): Promise<void> {
    await this.playAs(player, async (game) => {
      await playSteps(game, enter);
      await game.stage.find(exit);
      await onCamp?.(game);
      await playSteps(game, leave ?? [exit]);
      await returnHome(game);
    });
  }

  /** A page that has failed is not used again. */
  private async playAs(
    commands: readonly string[] = ['develop'],
    play: (game: GamePage) => Promise<void>,
  ): Promise<void> {
    const isReady = this.player === commands.join();
    this.player = undefined;
    await play((isReady && this.game) || (await this.logIn(commands)));
    this.player = commands.join();
  }

  private async logIn(commands: readonly string[]): Promise<GamePage> {
    await this.game?.page.close();
    const game = await this.openPage();
    this.game = game;
    await enterCity(await game.ready(), commands);
    closeInterruptions(game);
    await this.onLogIn(game);
    return game;
  }
}

/** From now on, waiting steps close whatever comes up between two taps. */
export function closeInterruptions(game: GamePage): void {
  for (const button of interruptions) game.stage.dismisses.add(button);
  game.stage.dismisses.add(() => closeNewGene(game));
  game.stage.dismisses.add(() => closeGiftOffer(game));
}

export async function playSteps(game: GamePage, steps: readonly Step[] = []): Promise<void> {
  for (const step of steps) await (typeof step === 'string' ? game.stage.click(step) : step(game));
}

async function returnHome({ stage, page }: GamePage): Promise<void> {
  await stage.until('the main screen is not back', async () => {
    const isOutside = await page.evaluate(isOnMainScreen, LOADING);
    return isOutside && stage.isFree('moreBtn');
  });
}

/** Runs in the page. The popup of a gene that has dropped may still be loading when the main screen is back. */
const isOnMainScreen = (loading: UILoadStateType): boolean =>
  !m.main_m.noField && m.battle_m.cmdFightCtrl.isFightEnd && !m.uiMgr.isState('GenePopup', loading);

async function playFight(game: GamePage, mode: FightMode, spectator: Spectator): Promise<void> {
  const { stage, page } = game;
  const progress = () => page.evaluate(mode.progress ?? '0');

  const owned = await page.evaluate(belongings);
  const before = await progress();

  await playSteps(game, mode.enter);
  await findFighters(game);
  await spectator.onFight?.(game);
  await playSteps(game, mode.during);
  await stage.appears(mode.result, FIGHT_MS);
  await spectator.onResult?.(game);
  if (mode.statistics) await readStatistics(game, mode.statistics);
  else await stage.clickAway(mode.result);
  if (mode.camp) {
    await stage.find(mode.camp);
    await spectator.onCamp?.(game);
  }
  await playSteps(game, mode.leave);
  await returnHome(game);

  if (mode.isLost && (await page.evaluate(mode.isLost))) return;
  await stage.until('the fight has brought nothing', async () => {
    if (mode.progress) return (await progress()) !== before;
    return Object.entries(await page.evaluate(belongings)).some(([name, count]) => count > (owned[name] ?? 0));
  });
}

export const findFighters = ({ stage, page }: GamePage) =>
  stage.until('the fighters are not shown', () => page.evaluate(showsBothSides));

async function readStatistics({ stage }: GamePage, button: string): Promise<void> {
  await stage.click(button);
  await stage.reads('list_self/0/value', (dealt) => Number(dealt) > 0);
  await stage.click('tab_bear');
  await stage.reads('list_enemy/0/value', (taken) => Number(taken) > 0);
  const name = await stage.reads('list_self/0/name', Boolean);
  await stage.click('list_self/0');
  await stage.reads('detail_name', name);
  await stage.find('skill_list/0');
  await stage.click('detail_close');
  await stage.click('closeBtn');
}

/** The popup of a gene that has dropped leads on to the genes' window. */
async function closeNewGene({ stage, page }: GamePage): Promise<void> {
  if (!(await stage.shows('text=获得新基因'))) return;
  await stage.clickAway('content_box/btn_sure');
  await stage.until('the genes are not shown', () => page.evaluate(`m.uiMgr.isShowing('GeneUIView')`));
  await stage.click('closeBtn');
}

async function closeGiftOffer({ stage, page }: GamePage): Promise<void> {
  if (await page.evaluate(`m.uiMgr.isShowing('TimeLimlitedGiftView')`)) await stage.clickIfFree('btn_close');
}

/** Runs in the page. */
function belongings(): Record<string, number> {
  return Object.fromEntries([
    ...m.YMain.coinItems.map(({ type, num }) => [`currency ${type}`, num]),
    ...[...m.bag_m.bagTabIdMap.keys()].map((item) => [`item ${item}`, m.bag_m.getNumByTabId(item)]),
  ]);
}

/** Runs in the page. */
export function showsBothSides(): boolean {
  const { getSelfTeam, getEnemys, isInSafeMap } = m.ecsCtrl;
  const scene = m.yd3Mgr.getCurShowScene()?.getD3Scene();
  const isShown = ({ node }: Entity): boolean => {
    const figure = (node as LECSNode | undefined)?.d3Model;
    return Boolean(figure?.activeInScene && figure.scene === scene);
  };
  return !isInSafeMap && getSelfTeam().some(isShown) && getEnemys().some(isShown);
}
