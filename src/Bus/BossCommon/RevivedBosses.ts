/*
 * Opens one notice for each respawned boss and gives it a position that no other open notice
 * holds. The map of shown notices is both the duplicate check and the record of taken positions.
 * An entry is made before the popup is created and removed through the onClose callback handed to
 * it.
 */
import { ECopy } from '#src/Bus/Main/playerTypes';
import { BossRelifePopUIView } from './BossRelifePopUIView';
import { UNNAMED_BOSS } from './bossCommonTypes';

interface Boss {
  readonly id?: number;
  /** Tier of a world boss. */
  readonly ser_num: number;
}

/** Looks up a copy's boss, by copy type. */
const bosses: Readonly<Partial<Record<ECopy, (copyId: number) => Boss>>> = {
  [ECopy.WorldBoss]: (copyId) => {
    const row = m.st.table.cfg_instanceBossWorld.row(copyId);
    return { id: row?.boss_id[0], ser_num: row?.sort ?? 0 };
  },
  [ECopy.NeutralBoss]: (copyId) => ({ id: m.st.table.cfg_instanceBossDps.row(copyId)?.boss_id[0], ser_num: 0 }),
  // Boss ids are nested one level deeper in this table than in the other two.
  [ECopy.GuildBoss]: (copyId) => ({ id: m.st.table.cfg_instanceBossSect.row(copyId)?.boss_id[0]?.[0], ser_num: 0 }),
};

/** Shows a respawn notice for bosses, one per copy. */
export class RevivedBosses {
  /** Each notice's position from the bottom, by copy key. */
  private readonly shown = new Map<string, number>();

  readonly addOneBossRelifeUI = async (copyId?: number, copyType?: number, goTo?: () => void): Promise<void> => {
    if (!copyId || !copyType) return;
    const key = `${copyType}_${copyId}`;
    const boss = bosses[copyType as ECopy]?.(copyId);
    const monster = boss?.id ? m.st.getMonster(boss.id) : undefined;
    if (this.shown.has(key) || !boss || !monster) return;
    const place = this.freePlace();
    // Reserved before the await: otherwise a second call meanwhile could open the same notice
    // twice or take the same position.
    this.shown.set(key, place);
    const pop = await m.uiMgr.createUIAsync(BossRelifePopUIView, false);
    if (!pop) {
      // Without this, the failed notice would block its copy and its position for good.
      this.freeBossRelifeUI(key);
      return;
    }
    m.main_m.setTipsUI(pop);
    pop.onUpdateUI({
      type: copyType,
      ser_num: boss.ser_num,
      copy_id: copyId,
      name: monster.monstername || UNNAMED_BOSS,
      skin: m.st.getMonsterHeadIcon(monster.id),
      place,
      onClose: () => this.freeBossRelifeUI(key),
      goTo,
    });
  };

  readonly freeBossRelifeUI = (key: string): void => {
    this.shown.delete(key);
  };

  private freePlace(): number {
    // Picks the lowest gap, so open notices need not move: with 0 and 2 taken, the next one gets
    // 1.
    const taken = new Set(this.shown.values());
    let place = 0;
    while (taken.has(place)) place++;
    return place;
  }
}
