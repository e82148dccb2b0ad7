import type { Id } from '../../proto';
import { EBattleCopyType } from '../battleTypes';
import type { BattleParts } from './BattleParts';

type OnBossHp = (shares: Readonly<Record<string, number>>) => void;

/** A fight against a boss that the player has for himself. */
export interface SingleBossFight {
  startFight(mapId: number, bossId: number, onHpUpdate?: OnBossHp): Promise<unknown>;
  onBossDead(): void;
  stopFight(delay?: number): unknown;
}

/** One against a boss that many players share. */
export interface SharedBossFight {
  readonly isReady: boolean;
  startFight(mapId: number, bossId: number, hpFromServer?: boolean): Promise<unknown>;
  onPlayerEnter(player: unknown): void;
  onPlayerExit(playerId: Id): void;
  onPlayerUpdate(self: unknown, others: unknown): void;
  onBossDead(): void;
  stopFight(delay?: number): unknown;
}

interface BossPlace {
  readonly map_boss_id: number;
  readonly boss_id: readonly number[];
}

/** Hands the boss modes' calls to the two boss fights. Every start waits for the field to end. */
export class BossFights {
  /** Both come with the boss modes. */
  mpBossBattle?: SharedBossFight;
  singleBossBattle?: SingleBossFight;

  constructor(private readonly parts: BattleParts) {}

  readonly startWorldBossFight = (copyId: number): Promise<void> =>
    this.startShared(m.st.table.cfg_instanceBossWorld?.row(copyId), EBattleCopyType.WORLD_BB, true);

  readonly startRadJunglBossFight = (copyId: number): Promise<void> =>
    this.startShared(m.st.table.cfg_instanceBossRadiation?.row(copyId), EBattleCopyType.RADJUNGLE_COPY, true);

  readonly startDpsBossFight = async (copyId: number, _onHpUpdate?: OnBossHp): Promise<void> => {
    await this.parts.road.hide();
    await this.startShared(m.st.table.cfg_instanceBossDps?.row(copyId), EBattleCopyType.WORLD_BB, false);
  };

  /** Answers when the field has ended, not when the boss stands there. */
  readonly startPersonBB = async (copyId: number, onHpUpdate?: OnBossHp): Promise<void> => {
    const { road, effects } = this.parts;
    const row = m.st.table.cfg_instanceBossPerson?.row(copyId);
    await road.hide();
    await road.stopAllFieldFight();
    if (!row) return;
    effects.checkAndSetSpecialEfShow(EBattleCopyType.PERSON_BB);
    void this.singleBossBattle?.startFight(row.map_boss_id, row.monster_id[0]!, onHpUpdate);
  };

  /** For modes that know map and boss themselves. */
  readonly startMutiPlayerBossFight = async (
    mapId: number,
    bossId: number,
    hpFromServer = true,
    _onHpUpdate?: OnBossHp,
  ): Promise<void> => {
    await this.parts.road.stopAllFieldFight();
    await this.mpBossBattle?.startFight(mapId, bossId, hpFromServer);
  };

  readonly onBossFightPlayersUpdate = (self: unknown, others: unknown): void => {
    if (this.mpBossBattle?.isReady) this.mpBossBattle.onPlayerUpdate(self, others);
  };
  readonly onBossFightPlayerEnter = (player: unknown): void => this.mpBossBattle?.onPlayerEnter(player);
  readonly onBossFightPlayerLeave = (playerId: Id): void => {
    if (this.mpBossBattle?.isReady) this.mpBossBattle.onPlayerExit(playerId);
  };
  readonly onMutiPlayerBossDead = (): void => this.mpBossBattle?.onBossDead();
  readonly stopMpBossFight = (delay?: number): unknown => this.mpBossBattle?.stopFight(delay);
  readonly onPersonBossDead = (): void => this.singleBossBattle?.onBossDead();
  readonly stopPBFight = (): unknown => this.singleBossBattle?.stopFight();

  private async startShared(place: BossPlace | undefined, kind: EBattleCopyType, hpFromServer: boolean): Promise<void> {
    await this.parts.road.stopAllFieldFight();
    if (!place) return;
    this.parts.effects.checkAndSetSpecialEfShow(kind);
    await this.mpBossBattle?.startFight(place.map_boss_id, place.boss_id[0]!, hpFromServer);
  }
}
