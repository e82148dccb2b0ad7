import type { Pt_Tactics, Pt_TacticsPosInfo } from '#src/proto';

type Tactic = Tables['cfg_tactics'];

/** A tactic with all its levels. */
export class TacTicsInfo {
  /** What the server says; nothing while it is locked. */
  info_tac: Pt_Tactics | undefined;

  constructor(readonly cfg_tac: Tactic) {}

  get tacticsId(): number {
    return this.info_tac?.tactics_id ?? this.cfg_tac.id;
  }

  /** Its level now; the first one while it is locked. */
  get tacticsCfg(): Tactic {
    return m.st.getTacticsItem(this.tacticsId) ?? this.cfg_tac;
  }

  /** The level that can be reached next; the first one unlocks it. */
  get target(): Tactic | undefined {
    if (!this.info_tac) return this.cfg_tac;
    const { type, lv } = this.tacticsCfg;
    return m.st.getTacticsByLv(type, lv + 1);
  }

  posInfo(position: number): Pt_TacticsPosInfo | undefined {
    return this.info_tac?.pos_info.find(({ pos_id }) => pos_id === position);
  }

  /** The hero at `pos1` goes to `pos2`; one who stands there comes back. */
  changePos(pos1: number, pos2: number): void {
    const [leaving, staying] = [this.posInfo(pos1), this.posInfo(pos2)];
    if (!leaving) return;
    leaving.pos_id = pos2;
    if (staying) staying.pos_id = pos1;
  }
}
