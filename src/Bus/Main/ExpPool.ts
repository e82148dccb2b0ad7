import { ExpPoolExpBabyView } from '#src/Bus/ExpPool/ExpPoolExpBabyView';
import { ExpPoolExpCardView } from '#src/Bus/ExpPool/ExpPoolExpCardView';
import { ExpPoolUIView } from '#src/Bus/ExpPool/ExpPoolUIView';
import { UILoadStateType } from '#src/ui/manager/ViewLoader';
import { showLoadFailure } from '#src/ui/tips/refusals';

const FULL_SHARE = 0.8;
/** Row of `cfg_general` that lists the sources of experience. */
const WAYS_TO_EXP = 28;

/** The experience pool from which the player's heroes level up. */
export class ExpPool {
  /** `amount` returns the experience in the pool. */
  constructor(private readonly amount: () => number) {}

  /** The page adds itself to its window when it is built. */
  readonly showExpPool = async (): Promise<void> => {
    const page = await m.uiMgr.loadUIAsync(ExpPoolUIView, true, null, undefined, false);
    if (page) await m.common_tab.showETabViewByType(ExpPoolUIView._name, ExpPoolUIView._name);
    // The page is also missing if the player has opened another window meanwhile.
    else if (m.uiMgr.isState(ExpPoolUIView, UILoadStateType.LOADERR)) showLoadFailure();
  };
  readonly showExpCard = (): void => void m.uiMgr.showUI(ExpPoolExpCardView);
  readonly showExpBaby = (): void => void m.uiMgr.showUI(ExpPoolExpBabyView);

  /** Shows where to get more experience. */
  readonly showExpPop = (): void => {
    const ways = m.st.generalCfgItem(WAYS_TO_EXP)?.value2 ?? [];
    m.common_popUp_m.showCommonGetWay(ways.flatMap((way) => (Array.isArray(way) ? Number(way[0]) : [])));
  };

  /** Returns the amount at which the pool is full, by the highest hero level. The highest level has no limit. */
  readonly getExpPoolMax = (): number => m.st.GetRoleRankLimit(m.role_m.tallestLevel) ?? Number.POSITIVE_INFINITY;

  readonly checkExpPoolisFull = (): boolean => this.amount() >= this.getExpPoolMax() * FULL_SHARE;
  readonly checkExpPoolisFull2 = (): boolean => this.amount() >= this.getExpPoolMax();

  readonly tipExpPoolisFull = (onGo?: () => void): void => {
    this.ask('经验池累计经验超过80%，请先提升英雄等级', () => onGo?.());
  };

  readonly tipExpPoolFull = (onGo?: () => void): void => {
    this.ask('经验池已满，无法领取', () => {
      onGo?.();
      m.uiMgr.hideUI('OuntLineDropUIView');
    });
  };

  private ask(content: string, onGo: () => void): void {
    const cb = (): void => {
      onGo();
      this.showExpPool();
    };
    m.common_tips.showTipsDialog({ content, sureBtn: { btnName: '前往', cb }, cancelBtn: {} });
  }
}
