import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { AudioEffectType } from '#src/framework/audio/AudioType';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import type { ViewRow } from './Announcement';
import { OpenWithIconView } from './OpenWithIconView';
import { OpenWithModelView } from './OpenWithModelView';

/** Column `open_type` of `cfg_functionopen`: how the function is announced. */
export enum EFuncOpenShow {
  no = 1,
  icon,
  model,
}

const views = { [EFuncOpenShow.icon]: OpenWithIconView, [EFuncOpenShow.model]: OpenWithModelView };

type Kind = keyof typeof views;

const functionOf = (viewId: ViewId | undefined) => m.st.table.cfg_functionopen.row(m.st.getUIViewItem(viewId)?.func_id);

function kindOf(viewId: ViewId | undefined): Kind | undefined {
  const kind = functionOf(viewId)?.open_type;
  return kind === EFuncOpenShow.icon || kind === EFuncOpenShow.model ? kind : undefined;
}

/** Announces newly opened functions one at a time. */
export class Announcements {
  private queue: readonly ViewId[] = [];
  /** The very first announcement stays at the head of the queue until it closes, and the others wait. */
  private isFirst = true;
  /** Functions already announced. A function may open several screens at once but is only announced once. */
  private readonly announced = new Set<FuncId>();

  readonly onFuncOpen = async (viewId: ViewId): Promise<void> => {
    if (this.queue.includes(viewId)) return;
    const func = functionOf(viewId);
    if (func && kindOf(viewId) && !this.announced.has(func.id)) {
      this.announced.add(func.id);
      this.queue = [...this.queue, viewId];
    }
    const [head] = this.queue;
    const kind = kindOf(head);
    if (!this.isFirst || !kind) await this.showNextOpen();
    else if (!m.uiMgr.isShowing(views[kind])) await this.show(head);
  };

  readonly showNextOpen = async (): Promise<void> => {
    if (this.queue.length === 0) return;
    if (this.isFirst) {
      this.isFirst = false;
      this.queue = this.queue.slice(1);
    }
    const [next, ...rest] = this.queue;
    if (next === undefined) return;
    this.queue = rest;
    await this.show(next);
    SoundPlayer.ins().playEffect(AudioEffectType.OPEN_FUNC);
  };

  private async show(viewId: ViewId | undefined): Promise<void> {
    const kind = kindOf(viewId);
    const row: ViewRow | undefined = m.st.getUIViewItem(viewId);
    if (kind && row) await showOrGoOn(views[kind], this.showNextOpen, row);
  }
}
