import type { Pt_Tactics, Pt_TacticsPosInfo } from '#src/proto';

type Tactic = Tables['cfg_tactics'];

/** A tactic with all its levels. */
export class TacTicsInfo {
  /** The server's record; undefined while the tactic is locked. */
  info_tac: Pt_Tactics | undefined;

  constructor(readonly cfg_tac: Tactic) {}

  get tacticsId(): number {
    return this.info_tac?.tactics_id ?? this.cfg_tac.id;
  }

  /** The row of the current level, or of the first level while the tactic is locked. */
  get tacticsCfg(): Tactic {
    return m.st.getTacticsItem(this.tacticsId) ?? this.cfg_tac;
  }

  /** The row of the next level. Reaching the first level unlocks the tactic. */
  get target(): Tactic | undefined {
    if (!this.info_tac) return this.cfg_tac;
    const { type, lv } = this.tacticsCfg;
    return m.st.getTacticsByLv(type, lv + 1);
  }

  posInfo(position: number): Pt_TacticsPosInfo | undefined {
    return this.info_tac?.pos_info.find(({ pos_id }) => pos_id === position);
  }

  /** Moves the hero at `pos1` to `pos2`, swapping with any hero there. */
  changePos(pos1: number, pos2: number): void {
    const [leaving, staying] = [this.posInfo(pos1), this.posInfo(pos2)];
    if (!leaving) return;
    leaving.pos_id = pos2;
    if (staying) staying.pos_id = pos1;
  }
}
