import { type DisplayNode, stage } from '#engine';
import { frame } from '#src/ui/testUi';
import type { Client } from './testClient';
import type { Window } from './testWindows';

const OPENING = 6;

/** Opens one window after the other, and knows its panels from those that are always there. */
export class Visitor {
  private always: readonly DisplayNode[] = [];

  constructor(protected readonly client: Client) {
    this.ignoreOpen();
  }

  /** What is open now belongs to no window. */
  ignoreOpen(): void {
    this.always = this.allPanels;
  }

  /** Waits for replies and what they lead to. */
  async settle(): Promise<void> {
    const { idle } = this.client;
    await idle();
    frame(40);
    await idle();
    frame(300);
    await idle();
  }

  private get allPanels(): DisplayNode[] {
    const roots = stage.children.flatMap((layer) => layer.children);
    return roots.filter((root) => root.visible && root.children.length > 0 && root !== m.common_tab.etabView?.ui);
  }

  /** The panels of the open window and its popups. Some of these are parts of the window on a higher layer. */
  get panels(): DisplayNode[] {
    return this.allPanels.filter((root) => !this.always.includes(root));
  }

  async open({ open }: Window): Promise<void> {
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
    await this.closeAllBut([]);
    let isOpen = false;
    void Promise.resolve(open()).then(() => {
      isOpen = true;
    });
    // Places never open without their 3D scene.
    for (let tries = 0; tries < OPENING && !isOpen; tries++) await this.settle();
    await this.settle();
  }

  async closeAllBut(kept: readonly DisplayNode[]): Promise<void> {
    for (const panel of this.panels.reverse())
      if (!kept.includes(panel)) panel.uuipanel ? panel.uuipanel.onHide() : panel.removeSelf();
    await this.settle();
  }
}
