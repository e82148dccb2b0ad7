import type { MainScreen } from './MainScreen';

/** Shows by how much the idle income has risen after a new stage of the main line was won. */
export class HandIncome {
  /** The main-line stage at which the incomes were last compared. */
  preBattleId = 0;

  constructor(private readonly screen: () => MainScreen | undefined) {}

  get isHandBossOver(): boolean {
    return m.battle_m.getCurBattleId() > this.preBattleId;
  }

  async start(): Promise<void> {
    await m.battle_m.GetBattleId();
    this.preBattleId = m.battle_m.getCurBattleId();
  }

  readonly isShowHandIncome = (): void => {
    if (!this.isHandBossOver) return;
    const current = m.battle_m.getCurBattleId();
    const old = m.st.getBattleItem(this.preBattleId);
    const now = m.st.getBattleItem(current);
    this.preBattleId = current;
    const screen = this.screen();
    if (!old || !now || !screen) return;
    screen.upDateIncome(old.drop_exp ?? 0, now.drop_exp ?? 0, old.drop_gold ?? 0, now.drop_gold ?? 0);
    screen.showHandIncome();
  };
}
