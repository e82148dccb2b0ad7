import { Signal } from '#engine';
import { ask } from '#src/framework/network/replies';
import { type Sc_10040001, StageMsg } from '#src/proto';

export type StageRow = Tables['cfg_instanceplot'];

/** The player's progress on the main line. */
export class CurrentStage {
  readonly curBattleIdChange = new Signal<[stageId: number]>();
  /** Current stage id, 0 until the server has sent it. It never decreases. */
  curBattleId = 0;
  /** Stage name including the map name. */
  curBattleName = '';
  /** True if the chapter is won and the next one has not started. */
  chapterEnd = false;
  /** True if there is no further stage. */
  battleEnd = false;

  get row(): StageRow | undefined {
    return m.st.getBattleItem(this.curBattleId);
  }

  readonly GetCurBattleIdProto = (): Promise<Sc_10040001 | undefined> => ask(StageMsg.GetCurBattleIdProto, { id: 1 });

  readonly GetBattleId = async (): Promise<void> => {
    const reply = await this.GetCurBattleIdProto();
    if (!reply) return;
    this.chapterEnd = Boolean(reply.state);
    this.setCurBattleId(reply.customs_id);
  };

  readonly setCurBattleId = (stageId: number): void => {
    if (!stageId || stageId <= this.curBattleId) return;
    this.curBattleId = stageId;
    const { row } = this;
    if (row) this.curBattleName = `${m.st.table.cfg_map.row(row.map_afk)?.explain ?? ''}${row.name}`;
    this.battleEnd = !m.st.table.cfg_instanceplot.row(stageId + 1);
    this.curBattleIdChange.dispatch(stageId);
  };
}
