/*
 * Connects the server's three identity pushes to their windows and keeps what those windows need
 * in the cache. `afterStart` has to run before `init`, which uses the proxy created there.
 */
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { ResData } from '#src/proto';
import { FatigueAlertUI } from './FatigueAlertUI';
import { FatigueCache } from './FatigueCache';
import { FatigueMsgUI } from './FatigueMsgUI';
import { FatigueProxy } from './FatigueProxy';
import { FatigueRegUI } from './FatigueRegUI';

declare global {
  interface Modules {
    fatigue: FatigueModule;
  }
}

/** Anti-addiction: shows the server's play-time warnings and submits the real-name registration. */
@Injectable(moduleInjector)
export class FatigueModule extends Module {
  static override readonly _name = 'fatigue';

  declare cache: FatigueCache;
  declare proxy: FatigueProxy;

  override afterStart(): void {
    this.cache = new FatigueCache();
    this.proxy = new FatigueProxy();
  }

  init(): void {
    this.proxy.listenAlert(this.onAlert);
    this.proxy.listenReg(this.showRegUI);
    this.proxy.listenOffline(this.onOffline);
  }

  readonly showRegUI = (): void => {
    // The alert leads to the form itself, so neither may be covered by a second request.
    if (!this.isAsking) void m.uiMgr.showUI(FatigueRegUI);
  };

  private get isAsking(): boolean {
    return m.uiMgr.isShowing(FatigueRegUI) || m.uiMgr.isShowing(FatigueAlertUI);
  }

  private readonly onAlert = (): void => {
    // Stays false until the server accepts the form. The icon is refreshed even if a window is
    // already open.
    this.cache.regResult = false;
    m.main_m.updateFatigueIcon();
    if (!this.isAsking) void m.uiMgr.showUI(FatigueAlertUI);
  };

  private readonly onOffline = (reason: ResData): void => {
    // Stored before the window is shown, because the window reads its reason from the cache.
    this.cache.offLine = reason;
    void m.uiMgr.showAndUpdateUI(FatigueMsgUI);
  };
}
