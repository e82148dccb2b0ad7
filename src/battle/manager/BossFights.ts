import type { Id } from '#src/proto';
import { EBattleCopyType, type HpShares } from '../battleTypes';
import { MutiPlayerBossBattle } from '../boss/MutiPlayerBossBattle';
import type { PlayerEntry, PlayerRecord } from '../boss/playerFighter';
import { SingleBossBattle } from '../boss/SingleBossBattle';
import type { BattleParts } from './BattleParts';

type OnBossHp = (shares: HpShares) => void;

interface BossPlace {
  readonly map_boss_id: number;
  readonly boss_id: readonly number[];
}

/** Forwards calls from the boss modes to the two boss fights. Every start waits for the field fight to end. */
export class BossFights {
  readonly mpBossBattle = new MutiPlayerBossBattle();
  readonly singleBossBattle = new SingleBossBattle();

  constructor(private readonly parts: BattleParts) {}

  readonly startWorldBossFight = (copyId: number): Promise<void> =>
    this.startShared(m.st.table.cfg_instanceBossWorld.row(copyId), EBattleCopyType.WORLD_BB, true);

  readonly startRadJunglBossFight = (copyId: number): Promise<void> =>
    this.startShared(m.st.table.cfg_instanceBossRadiation.row(copyId), EBattleCopyType.RADJUNGLE_COPY, true);

  readonly startDpsBossFight = async (copyId: number, _onHpUpdate?: OnBossHp): Promise<void> => {
    await this.parts.fieldFlow.hide();
    await this.startShared(m.st.table.cfg_instanceBossDps.row(copyId), EBattleCopyType.WORLD_BB, false);
  };

  /** Resolves when the field fight has ended, before the boss has spawned. */
  readonly startPersonBB = async (copyId: number, onHpUpdate?: OnBossHp): Promise<void> => {
    const { fieldFlow, effects } = this.parts;
    const row = m.st.table.cfg_instanceBossPerson.row(copyId);
    if (!row) return;
    // From here on, ending the fight waits for the start to finish.
    this.singleBossBattle.isStarting = true;
    await fieldFlow.hide();
    await fieldFlow.stopAllFieldFight();
    effects.checkAndSetSpecialEfShow(EBattleCopyType.PERSON_BB);
    void this.singleBossBattle.startFight(row.map_boss_id, row.monster_id[0]!, onHpUpdate);
  };

  /** Starts the fight for modes that supply the map and boss themselves. */
  readonly startMutiPlayerBossFight = async (
    mapId: number,
    bossId: number,
    hpFromServer = true,
    _onHpUpdate?: OnBossHp,
  ): Promise<void> => {
    this.mpBossBattle.isStarting = true;
    await this.parts.fieldFlow.stopAllFieldFight();
    await this.mpBossBattle.startFight(mapId, bossId, hpFromServer);
  };

  /** Takes the player's own record and those of all other players by id. */
  readonly onBossFightPlayersUpdate = (
    self: PlayerRecord | null | undefined,
    others: ReadonlyMap<Id, PlayerRecord>,
  ): void => {
    if (this.mpBossBattle.isReady) this.mpBossBattle.onPlayerUpdate(self, others);
  };
  readonly onBossFightPlayerEnter = (players: readonly PlayerEntry[]): void => this.mpBossBattle.onPlayerEnter(players);
  readonly onBossFightPlayerLeave = (playerId: Id): void => this.mpBossBattle.onPlayerExit(playerId);
  readonly onMutiPlayerBossDead = this.mpBossBattle.onBossDead;
  readonly stopMpBossFight = this.mpBossBattle.stopFight;
  readonly onPersonBossDead = this.singleBossBattle.onBossDead;
  readonly stopPBFight = (): Promise<void> => this.singleBossBattle.stopFight();

  private async startShared(place: BossPlace | undefined, kind: EBattleCopyType, hpFromServer: boolean): Promise<void> {
    if (!place) return;
    this.parts.effects.checkAndSetSpecialEfShow(kind);
    await this.startMutiPlayerBossFight(place.map_boss_id, place.boss_id[0]!, hpFromServer);
  }
}
