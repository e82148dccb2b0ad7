/*
 * Keeps one TacTicsInfo per tactic type and answers questions about its state, positions, skills
 * and cost. An id names a config row at one level, while the state belongs to the type, so infoOf
 * maps ids to their type's entry. The entries are built from the config on first use, and server
 * messages then change their contents. Red dots are a snapshot that checkTacticsRed renews, so it
 * has to run after a change of tactics or bag.
 */
import { LanguageId } from '#src/config/LanguageId';
import type { Id, Pt_Tactics, Pt_TacticsPosInfo } from '#src/proto';
import { TacTicsInfo } from './TacTicsInfo';
import { ETacTicsState } from './tacTicsState';
import { nextChange, positionSkill, showingRow, tacticSkill } from './tacticSkills';

type Tactic = Tables['cfg_tactics'];

/** The server's state of the tactics. */
export class TacTicsCache {
  /** The tactic in use. */
  tacAct: TacTicsInfo | undefined;
  isShowRed = false;
  /** The page sorts this list in place. */
  private list: TacTicsInfo[] | undefined;
  /**
   * Holds the same objects as the list, so sorting the list doesn't disturb the lookup.
   */
  private readonly byType = new Map<number, TacTicsInfo>();
  private readonly red = new Map<number, boolean>();

  initConfig(): TacTicsInfo[] {
    // The level 1 row stands for its type, so higher levels of a tactic don't add entries.
    const first = [...m.st.getAllTactics().values()].filter(({ lv }) => lv === 1);
    this.list = first.map((row) => new TacTicsInfo(row));
    for (const info of this.list) this.byType.set(info.cfg_tac.type, info);
    return this.list;
  }

  getAllType(): TacTicsInfo[] {
    return this.list ?? this.initConfig();
  }

  getTacticsByType(type: number): TacTicsInfo | undefined {
    // Called for its effect: it fills byType if the config hasn't been read yet.
    this.getAllType();
    return this.byType.get(type);
  }

  // ── Server messages ──

  updateInfo(tactics: readonly Pt_Tactics[] = [], tacticsId = 0): void {
    // Cleared first, so that no tactic is in use if tacticsId matches none of the records.
    this.tacAct = undefined;
    // An empty message resets all tactics. Any other changes only the tactics it lists and leaves
    // the remaining records as they were.
    if (tactics.length === 0) for (const info of this.getAllType()) info.info_tac = undefined;
    for (const record of tactics) {
      const info = this.infoOf(record.tactics_id);
      if (!info) continue;
      info.info_tac = record;
      if (record.tactics_id === tacticsId) this.tacAct = info;
    }
  }

  updateAct(tacticsId: number): void {
    this.tacAct = this.infoOf(tacticsId);
  }

  updateInfoById(tacticsId: number): void {
    const info = this.infoOf(tacticsId);
    if (!info) return;
    // A new tactic starts with no positions; a known one keeps its positions and only takes the
    // new id.
    info.info_tac ??= { tactics_id: tacticsId, pos_info: [] };
    info.info_tac.tactics_id = tacticsId;
  }

  changePos(tacticsId: number, pos1: number, pos2: number): void {
    this.infoOf(tacticsId)?.changePos(pos1, pos2);
  }

  // ── States ──

  isAct(type: number): boolean {
    return this.tacAct?.cfg_tac.type === type;
  }

  getState(type: number): ETacTicsState {
    const info = this.getTacticsByType(type);
    // A server record makes the tactic active whatever the bag holds; the materials decide only
    // without one.
    if (info?.info_tac) return ETacTicsState.ACT;
    return info && this.getStuffItemIsEnoughById(info.tacticsId) ? ETacTicsState.CAN_ACT : ETacTicsState.NO_ACT;
  }

  getStuffItemIsEnoughByItem({ stuff = [] }: Pick<Tactic, 'stuff'>): boolean {
    // A row without stuff counts as affordable, since every is true for an empty list.
    return stuff.every(([itemId, count]) => m.bag_m.getBagNumByItemId(itemId) >= count);
  }

  getStuffItemIsEnoughById(id: number): boolean {
    const row = m.st.getTacticsItem(id);
    return row !== undefined && this.getStuffItemIsEnoughByItem(row);
  }

  /** A tactic has a red dot while the player can pay for its next level. */
  checkTacticsRed(): void {
    for (const { cfg_tac, target } of this.getAllType()) {
      // Without a target there is no next level to pay for, so the dot is off.
      this.red.set(cfg_tac.type, target !== undefined && this.getStuffItemIsEnoughByItem(target));
    }
    this.isShowRed = [...this.red.values()].includes(true);
  }

  getTacticsRedState(type: number): boolean {
    return this.red.get(type) ?? false;
  }

  // ── Positions ──

  getPosName(position: number): string {
    // Positions count from 1: position 1 gives TACTICS_POS_1 itself, and position 3 the id two
    // above it.
    return m.st.getLanguage(LanguageId.TACTICS_POS_1 + position - 1);
  }

  getTacticsPosInfo(type: number): readonly Pt_TacticsPosInfo[] | undefined {
    return this.getTacticsByType(type)?.info_tac?.pos_info;
  }

  getPosInfo(tacticsId: number, position: number): Pt_TacticsPosInfo | undefined {
    return this.infoOf(tacticsId)?.posInfo(position);
  }

  /**
   * Returns 0 if the tactic is unknown or has no entry for the position.
   */
  getPosHero(tacticsId: number, position: number): Id {
    return this.getPosInfo(tacticsId, position)?.hero_id ?? 0;
  }

  // ── Skills: the row that shows one, and the next row that changes it ──

  getSkillTactics(id: number): Tactic | undefined {
    return showingRow(m.st.getTacticsItem(id), tacticSkill);
  }
  getSkillTacticsNext(row: Tactic): Tactic | undefined {
    return nextChange(row, tacticSkill);
  }
  getPosSkillTactics(id: number, position: number): Tactic | undefined {
    return showingRow(m.st.getTacticsItem(id), positionSkill(position));
  }
  getPosSkillTacticsNext(row: Tactic, position: number): Tactic | undefined {
    return nextChange(row, positionSkill(position));
  }
  getPosSkillId(row: Tactic, position: number): number {
    return positionSkill(position)(row)?.id ?? 0;
  }

  private infoOf(tacticsId: number): TacTicsInfo | undefined {
    // Ids of different levels of a tactic share a type and so lead to the same entry; an unknown
    // id gives undefined.
    const row = m.st.getTacticsItem(tacticsId);
    return row && this.getTacticsByType(row.type);
  }
}
