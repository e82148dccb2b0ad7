/*
 * Queues announcements and wakes `RollMsgUI`, which fetches the next message from `cache` itself
 * once it has none playing.
 */
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { BroadCastCache } from './BroadCastCache';
import { RollMsgUI } from './RollMsgUI';

declare global {
  interface Modules {
    broadCast: BroadCastModule;
  }
}

/** Shows announcements at the top of the screen, one at a time. */
@Injectable(moduleInjector)
export class BroadCastModule extends Module {
  static override readonly _name = 'broadCast';

  cache!: BroadCastCache;

  override afterStart(): void {
    this.cache = new BroadCastCache();
  }

  rollMsg(text: string, params?: readonly string[], isSlide = true): void {
    // Must come before the view is updated: an idle view that finds the queue empty hides itself.
    this.cache.addRollMsg(text, params, isSlide);
    void m.uiMgr.showAndUpdateUI(RollMsgUI);
  }
}
