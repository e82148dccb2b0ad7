import { once } from 'es-toolkit';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { FIELD_VIEW_ID, MAIN_CITY_VIEW_ID } from '#src/config/viewIds';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { MapUtitl } from '#src/map/MapUtitl';
import { MAIN_CITY_MAP, NEWER_MAP_ID } from '#src/map/mapIds';

declare global {
  interface Modules {
    maincity_m: MainCityModule;
  }
}

/** Row of `cfg_general` with the task that ends the new player's time on the solo map. */
export const GOTOMainTaskIdCfgId = 21;

/** Moves the player into and out of the main city. */
@Injectable(moduleInjector)
export class MainCityModule extends Module {
  static override readonly _name = 'maincity_m';

  /** Returns the task that ends the time on the solo map, or undefined if new players start in the city. */
  readonly getNewerEndTaskId = once((): number | undefined => m.st.generalCfgItem(GOTOMainTaskIdCfgId)?.value);

  private _isNewerScene = false;
  private isInit = false;
  /** Settles when the way to the city ends, there or elsewhere. Undefined if the player isn't on it. */
  arrival: Promise<false | undefined> | undefined;
  private d3Scene: BaseShowScene | null = null;
  private cancelFieldWait?: () => void;

  override start(): void {
    ELog.d('start');
  }
  override afterStart(): void {
    ELog.d('AfterStart');
  }
  override stop(): void {
    ELog.d('Stop');
  }

  get isFuncOpened(): boolean {
    return m.YMain.get_is_open(MAIN_CITY_VIEW_ID);
  }

  /** Returns false if the city could not be entered; the player then stays on the current map. */
  async show(): Promise<false | undefined> {
    if (!this.isFuncOpened || this.arrival) return undefined;
    this.endNewerScene();
    this.arrival = this.enter(this._isNewerScene);
    try {
      return await this.arrival;
    } finally {
      this.arrival = undefined;
    }
  }

  hide(): void {
    this.stopAwaitingField();
    void m.main_m.showMainView(MainViewState.NONE);
  }

  /** Makes `show` open the new player's solo map instead of the city until the task that ends it is done. */
  enableNewerScene(): void {
    this._isNewerScene = true;
    // The map shares its scene with the city, so this small file is all that it needs.
    void MapUtitl.ins.initMap(NEWER_MAP_ID);
  }

  destroyNewerScene(): void {
    this._isNewerScene = false;
    if (this.d3Scene) this.d3Scene.lock = false;
    this.d3Scene = null;
  }

  private async enter(isNewerScene: boolean): Promise<false | undefined> {
    if (!this.isInit && isNewerScene) {
      m.task_m.onTaskComplete.add(this.leaveNewerScene, this);
      // The player may have gone on with the tasks on another device.
      m.gEventMgr.on(RECONNECTED_EVENT, this.leaveNewerScene, this);
    }
    this.isInit = true;
    this.awaitField();
    const { ecsCtrl, main_m, battle_m, yd3Mgr } = m;
    const mapId = isNewerScene ? NEWER_MAP_ID : MAIN_CITY_MAP;
    const place = ecsCtrl.getLastSafePos(mapId) ?? ecsCtrl.getLastSafePos(NEWER_MAP_ID);
    const hasEntered = isNewerScene
      ? await ecsCtrl.onEnterSingleMap(mapId, place)
      : await ecsCtrl.onEnterSafeMap(mapId, false, null, place);
    // The player has gone elsewhere meanwhile, for example back into a fight after a lost connection.
    if (hasEntered === undefined) return undefined;
    // A player who is already on the map doesn't enter it again, which is not a failure.
    if (!hasEntered && !(ecsCtrl.isInSafeMap && ecsCtrl.curMapId === mapId)) return false;
    await main_m.showMainView(MainViewState.MAIN_CITY);
    this.d3Scene ??= yd3Mgr.getCurShowScene();
    if (isFieldOpen()) await battle_m.startBackFieldFight();
    return undefined;
  }

  private awaitField(): void {
    this.stopAwaitingField();
    if (!isFieldOpen()) this.cancelFieldWait = onceOpened(FIELD_VIEW_ID, this.onFieldFightOpen, this);
  }

  private stopAwaitingField(): void {
    this.cancelFieldWait?.();
  }

  private onFieldFightOpen(): void {
    void m.battle_m.startBackFieldFight();
  }

  /** Returns whether the player has outgrown the solo map. */
  private endNewerScene(): boolean {
    const isOver = this._isNewerScene && m.task_m.taskIsComplete(this.getNewerEndTaskId() ?? 0);
    if (isOver) this.destroyNewerScene();
    return isOver;
  }

  /** A player who is elsewhere finds the city on the way back. */
  private leaveNewerScene(): void {
    const { isInSafeMap, curMapId } = m.ecsCtrl;
    if (this.endNewerScene() && isInSafeMap && curMapId === NEWER_MAP_ID) void m.main_m.showMainScene();
  }
}

/** The idle fight keeps running while the city is shown. */
const isFieldOpen = (): boolean => m.YMain.get_is_open(FIELD_VIEW_ID);
