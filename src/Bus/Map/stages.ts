export type StageRow = Tables['cfg_instanceplot'];
export type ChapterRow = Tables['cfg_worldmap'];

const FIRST_STAGE = 200001;

/** Returns the row of the player's current main-line stage. */
export const currentStage = (): StageRow | undefined => m.st.getBattleItem(m.battle_m.getCurBattleId() || FIRST_STAGE);

/** Returns whether the chapter's last stage is won and the next chapter has not begun. */
export const isChapterOver = (): boolean => Boolean(m.battle_m.chapterEnd);

export const chapterRows = (): ChapterRow[] => [...m.st.table.cfg_worldmap.rows.values()];

export const chapterOf = (stage: StageRow | undefined): ChapterRow | undefined =>
  chapterRows().find(({ id }) => id === stage?.chapter);

export const pictureOf = ({ chapter_src }: ChapterRow): string => `uiRes/imgs/map/${chapter_src}`;

export const chestRow = (id: number) => m.st.table.cfg_stageChest.row(id);

export enum StagePointState {
  LOCKED,
  CURRENT,
  PASSED,
}

/** Column `point` of a stage. */
enum PointKind {
  small = 1,
  big,
  boss,
  lastBoss,
}

const art = (name: string | number): string => `uiRes/battle/${name}.png`;

export function stageState(stageId: number, currentId: number): StagePointState {
  if (stageId === currentId) return isChapterOver() ? StagePointState.PASSED : StagePointState.CURRENT;
  return stageId < currentId ? StagePointState.PASSED : StagePointState.LOCKED;
}

export function point2Skin({ stage_chest, point }: Pick<StageRow, 'stage_chest' | 'point'>, state: StagePointState) {
  const reached = state === StagePointState.LOCKED ? '' : 2;
  if (stage_chest) return art(`icon_box_small_${state === StagePointState.PASSED ? 2 : 1}`);
  if (point === PointKind.boss || point === PointKind.lastBoss) return art('btn_checkpoint_big_boss');
  return art(`btn_checkpoint_${point === PointKind.big ? 'big' : 'small'}${reached}`);
}

export const lineSkinByStatus = (state: StagePointState): string =>
  art(`img_map_line_0${state === StagePointState.LOCKED ? 2 : 1}`);

const feet: Partial<Record<number, number>> = {
  [PointKind.big]: 0.6,
  [PointKind.boss]: 0.8,
  [PointKind.lastBoss]: 0.65,
};

/** Returns where a point's image touches the ground, as a fraction of its height. */
export const footOf = ({ point = PointKind.small }: Pick<StageRow, 'point'>): number => feet[point] ?? 0.5;
