/*
 * Opens the screen for bubbles and frames after fetching the player's state, and answers lookups
 * by id from the config table. An id without a row gets a default instead of an error.
 */
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { costOf, ProtraitFrameCache } from './ProtraitFrameCache';
import { ProtraitFrameProxy } from './ProtraitFrameProxy';
import { ProtraitFrameView } from './ProtraitFrameView';

export { ChatFashionType } from './chatFashionTypes';

declare global {
  interface Modules {
    protraitFrame: ProtraitFrameModule;
  }
}

const BUBBLE_TEXT = '#B2B2B2';

/** Portrait frames and chat bubbles. */
@Injectable(moduleInjector)
export class ProtraitFrameModule extends Module {
  static override readonly _name = 'protraitFrame';

  readonly cache = new ProtraitFrameCache();
  /**
   * Has to follow `cache`, since field initializers run in order and the proxy keeps the same
   * cache object that the view reads.
   */
  readonly proxy = new ProtraitFrameProxy(this.cache);

  async showView(): Promise<void> {
    if (await askToOpen(ProtraitFrameView, this.proxy.infoReq())) await m.uiMgr.showUI(ProtraitFrameView);
  }

  /** Returns the id of the item that activates a bubble or frame, or 0. */
  getCostId(id: number): number {
    return costOf(rowOf(id))?.[0] ?? 0;
  }
  getChatBgById(id: number): string {
    return rowOf(id)?.ui_path ?? '';
  }
  getChatBgColorById(id: number): string {
    // The default applies to a missing row and to a row without a colour.
    return rowOf(id)?.font_color ?? BUBBLE_TEXT;
  }
  getHeadFrameById(id: number): string {
    return rowOf(id)?.ui_path ?? '';
  }
}

const rowOf = (id: number) => m.st.table.cfg_chatFashion.row(id);
