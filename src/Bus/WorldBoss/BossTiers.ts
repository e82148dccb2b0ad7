import { ECopy } from '#src/Bus/Main/playerTypes';

export type WorldBossRow = Tables['cfg_instanceBossWorld'];

/** Each tier has a page. */
const TIERS = 3;
/** Kills that pay on each day, if the table says nothing. */
const DEFAULT_LIMIT = 2;

export const bossRow = (copyId: number | undefined): WorldBossRow | undefined => m.st.getBossWorldOneData(copyId);

export const isLevelMet = ({ lvl_limit }: WorldBossRow): boolean =>
  !lvl_limit || m.YMain.isLimit(lvl_limit[1], lvl_limit[0]);

/** The bosses by tier, read from the table on first use. */
export class BossTiers {
  worldBossMap: ReadonlyMap<string, WorldBossRow> | undefined;
  /** Rows by page index, which is the tier minus one. */
  wbData: readonly (readonly WorldBossRow[])[] = [];
  /** The tiers in table order, and the safe zone of each. */
  readonly worldSort: number[] = [];
  readonly safe_ids: number[] = [];

  get wbMaxPlVal(): number {
    return m.st.getCopyTiredLimit(ECopy.WorldBoss) ?? DEFAULT_LIMIT;
  }

  readonly initWbData = (): void => {
    if (this.worldBossMap) return;
    this.worldBossMap = m.st.getBossWorldData();
    const pages = Array.from({ length: TIERS }, (): WorldBossRow[] => []);
    for (const row of this.worldBossMap.values()) {
      const page = pages[row.sort - 1];
      if (!page) {
        ELog.w(row, '本条配置信息有误！');
        continue;
      }
      if (page.length === 0) {
        this.worldSort.push(row.sort);
        this.safe_ids.push(row.map_safety_id);
      }
      page.push(row);
    }
    this.wbData = pages;
  };

  rowsOf(page: number): readonly WorldBossRow[] {
    if (this.wbData.length === 0) this.initWbData();
    return this.wbData[page] ?? [];
  }

  /** Returns the index of the last boss before the first locked one. */
  readonly findFirstOpenInd = (page: number): number | undefined => {
    const closed = this.rowsOf(page).findIndex((row) => !isLevelMet(row));
    return closed > 0 ? closed - 1 : undefined;
  };

  readonly getCopyInd = (page: number, copyId: number): number | undefined => {
    const index = this.rowsOf(page).findIndex(({ id }) => id === copyId);
    return index < 0 ? undefined : index;
  };
}
